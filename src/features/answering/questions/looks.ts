import type { QuestionAnswerState } from '@/api/answering'
import { isAnswered, isCombo } from './answers'
import type { PreparedQuestion } from './questionList'

/**
 * Doing: answered now, judged later. Practice: each final answer reveals the solution. Show: a judged
 * work. View: browsing with the right answers. Custom: like Show, but the page brings its own solution.
 */
export type WorkType = 'Doing' | 'Practice' | 'Show' | 'View' | 'Custom'

export const isReadOnly = (mode: WorkType, { AnswerState }: PreparedQuestion) =>
  mode === 'Practice' ? !!AnswerState : mode !== 'Doing'

export const showsSolution = (mode: WorkType, question: PreparedQuestion) =>
  mode !== 'Custom' && isReadOnly(mode, question)

export function optionMark(mode: WorkType, question: PreparedQuestion, answer: string, letter: string) {
  const selected = answer.includes(letter)
  if (isReadOnly(mode, question)) {
    if (question.RightAnswer?.Answer.includes(letter)) return 'right'
    if (selected && mode !== 'View') return 'error'
  }
  return selected ? 'selected' : undefined
}

export type BubbleLook = 'answered' | 'unanswered' | 'right' | 'wrong' | 'combo' | 'pending'

const JUDGED_LOOKS: Record<QuestionAnswerState, BubbleLook> = {
  Right: 'right',
  Wrong: 'wrong',
  NoAnswer: 'unanswered',
  OnJudge: 'pending',
  NoNeed: 'pending',
}

export function bubbleLook(question: PreparedQuestion, doing: boolean): BubbleLook {
  if (doing) return isAnswered(question) ? 'answered' : 'unanswered'
  if (isCombo(question)) return 'combo'
  // Browsing brings no judged states, only right answers.
  return JUDGED_LOOKS[question.AnswerState?.AnswerState ?? 'Right']
}

export const countJudged = (list: PreparedQuestion[], state: QuestionAnswerState) =>
  list.filter((question) => !isCombo(question) && question.AnswerState?.AnswerState === state).length
