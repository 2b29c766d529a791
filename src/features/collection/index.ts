export { default as SwipeList } from './components/SwipeList.vue'
export { default as CollectionPage } from './pages/CollectionPage.vue'
export { courseTab, questionTab, type CollectionTab } from './tabs'
