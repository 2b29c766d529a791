export { default as ClassCard } from './list/ClassCard.vue'
export { searchClasses } from './list/classLists'
export { default as MaterialsPage } from './materials/MaterialsPage.vue'
export { default as StageCard } from './study/StageCard.vue'
