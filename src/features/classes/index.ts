export { default as MaterialsPage } from './materials/MaterialsPage.vue'
export { getAssess, getClassDetailBaseInfo, getMyTrainingClass } from './requests'
export { default as StageCard } from './study/StageCard.vue'
