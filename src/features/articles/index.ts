export { default as ArticleCard } from './components/ArticleCard.vue'
export { default as CollectedArticleCard } from './components/CollectedArticleCard.vue'
export { getArticleList } from './requests'
