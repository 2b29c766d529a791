import type { UserAnswer } from '@/api/answering'
import { idOf, type PreparedQuestion } from './questionList'

export type AnswerFields = Omit<UserAnswer, 'QuestionRecordId' | 'Done'>

/** The pieces of a title around its blanks: one more than there are blanks. */
export const splitAtBlanks = (title?: string | null) => (title ?? '').split('___')

/** The encoding has no escape, so a typed ";" becomes its full-width twin rather than shift the other blanks. */
export const joinBlanks = (texts: string[]) =>
  texts.some(Boolean) ? texts.map((text) => text.replaceAll(';', '；')).join(';') : ''

export function toggleLetter(answer: string, letter: string) {
  const letters = new Set(answer.toUpperCase().split(';').filter(Boolean))
  if (!letters.delete(letter)) letters.add(letter)
  return [...letters].sort().join(';')
}

export function isDone({ Question }: PreparedQuestion, answer?: string) {
  if (!answer?.trim()) return false
  if (Question.BaseType !== 'FillInTheBlanks') return true
  return answer.split(';').filter(Boolean).length === splitAtBlanks(Question.Title).length - 1
}

/** Gives the question a new answer object, so that whoever holds the old one sees a change. */
export function setQuestionUserAnswer(list: PreparedQuestion[], id: string, fields: AnswerFields) {
  const question = list.find((entry) => idOf(entry) === id)
  if (!question) return
  const answer = { ...question.UserAnswer, ...fields, QuestionRecordId: id }
  question.UserAnswer = { ...answer, Done: isDone(question, answer.Answer) }
}

export const collectUserAnswers = (list: PreparedQuestion[]): UserAnswer[] =>
  list.flatMap((question) => question.UserAnswer ?? [])

export const isCombo = (question: PreparedQuestion) => question.Children.length > 0

export const isChoice = ({ Question }: PreparedQuestion) =>
  ['Judgment', 'SingleChoose', 'MultipleChoose'].includes(Question.BaseType)

/** A combo has no answer of its own: it is answered once all its sub-questions are. */
export const isAnswered = (question: PreparedQuestion): boolean =>
  isCombo(question) ? question.Children.every(isAnswered) : !!question.UserAnswer?.Answer

export const countUnanswered = (list: PreparedQuestion[]) =>
  list.filter((question) => !isCombo(question) && !isAnswered(question)).length

export const isAnsweredRight = ({ UserAnswer, RightAnswer }: PreparedQuestion) =>
  !!UserAnswer?.Answer && UserAnswer.Answer === RightAnswer?.Answer
