import { AnswerType, type EvaluationQuestion, type EvaluationSection } from '@/api/evaluations'

export const questionsOf = (section: EvaluationSection) => section.QuestionModel ?? []

export const takesScore = (question: EvaluationQuestion) => question.AnswerType !== AnswerType.onlyInput
export const takesText = (question: EvaluationQuestion) => question.AnswerType !== AnswerType.onlyScore

export function isAnswered({ AnswerType: type, AnswerScore, Answer }: EvaluationQuestion) {
  if (type === AnswerType.onlyInput) return !!Answer
  if (type === AnswerType.onlyScore) return !!AnswerScore
  return type === AnswerType.both && !!Answer && !!AnswerScore
}
