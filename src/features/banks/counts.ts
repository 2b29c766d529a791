import type { QuestionAnswerState, QuestionBaseType } from '@/api/answering'
import type { QuestionStatistic } from '@/api/banks'
import { sum } from '@/core'

/** Only questions that the server can judge by itself are practised, and counted. */
export const isAutoJudgedBaseType = (baseType?: QuestionBaseType) =>
  ['Judgment', 'SingleChoose', 'MultipleChoose', 'Combo'].includes(baseType ?? '')

export const totalOf = (statistics: QuestionStatistic[]) => sum(statistics, (entry) => entry.Number)

export interface BankCounts {
  total: number
  /** Whatever was answered and is not known to be right, so also what waits for its judging. */
  wrong: number
  /** The answered share, in whole per cent. */
  progress: number
}

export function countQuestions(statistics: QuestionStatistic[]): BankCounts {
  const without = (...states: QuestionAnswerState[]) =>
    totalOf(statistics.filter(({ LastState }) => !states.includes(LastState)))
  const total = totalOf(statistics)
  return {
    total,
    wrong: without('NoAnswer', 'Right', 'NoNeed'),
    progress: total && Math.round((100 * without('NoAnswer')) / total),
  }
}
