export { default as QuestionnaireCard } from './list/QuestionnaireCard.vue'
export { getSurveyList } from './requests'
