import { AnswerType, type EvaluationQuestion, type EvaluationSection } from '@/api/evaluations'

export const questionsOf = (section: EvaluationSection) => section.QuestionModel ?? []

/** Without a highest value there is nothing to choose. */
export const takesScore = ({ AnswerType: type, Score }: EvaluationQuestion) =>
  type !== AnswerType.onlyInput && Score > 0
export const takesText = (question: EvaluationQuestion) => question.AnswerType !== AnswerType.onlyScore

/** What cannot be answered, or is of a type that the app does not know, must not bar the submission. */
export const isRequired = (question: EvaluationQuestion) =>
  Object.values<number>(AnswerType).includes(question.AnswerType) &&
  (takesScore(question) || takesText(question))

export const isAnswered = (question: EvaluationQuestion) =>
  (!takesScore(question) || !!question.AnswerScore) && (!takesText(question) || !!question.Answer)

export const questionsToAnswer = (sections: EvaluationSection[]) =>
  sections.flatMap(questionsOf).filter(isRequired)
