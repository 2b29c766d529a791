export { default as StudyStateTag } from './courses/StudyStateTag.vue'
export { default as MatrixCard } from './matrices/MatrixCard.vue'
export { findMatrices } from './matrices/findMatrices'
export { default as PracticeSelectPopup } from './practice/PracticeSelectPopup.vue'
