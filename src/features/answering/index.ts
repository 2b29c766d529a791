export { default as FeedbackForm } from './FeedbackForm.vue'
export { countFigures, correctRate, practiceFigures, workFigures } from './judge/figures'
export { default as JudgeScreen } from './judge/JudgeScreen.vue'
export { default as JudgeStatus } from './judge/JudgeStatus.vue'
export { default as JudgeTiles } from './judge/JudgeTiles.vue'
export { useJudging, type Judging } from './judge/useJudging'
export { plainText } from './questions/markup'
export {
  buildQuestionOptions,
  idOf,
  prepareQuestionList,
  type PreparedQuestion,
} from './questions/questionList'
export { default as QuestionText } from './questions/QuestionText.vue'
export { default as QuestionTypeText } from './questions/QuestionTypeText.vue'
export { answerPage, judgePage, reviewPage } from './recordPages'
export { getEnabledTaskType, getQuestionType, getRecordIntegral } from './requests'
export { default as AnswerShell } from './road/AnswerShell.vue'
export { default as QuestionPopup } from './road/QuestionPopup.vue'
export { useAnswering, useReview, type Answering } from './road/useAnswering'
