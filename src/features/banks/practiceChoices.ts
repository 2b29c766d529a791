import type { QuestionTypeInfo } from '@/api/answering'
import type { DifficultyStatistic, PracticeSelection } from '@/api/banks'
import { t } from '@/core'
import { totalOf } from './counts'

export const TRAITS = ['LastState', 'QuestionType', 'Difficult'] as const
export type Trait = (typeof TRAITS)[number]

/** What the questions of a practice must be like. Null is "all". */
export type Filter = Pick<PracticeSelection, Trait>

export interface Choice {
  value: Filter[Trait]
  label: string
  count: number
}

/** How many questions: as typed, a round number, or all that match. */
export type Amount = 'user' | number | 'all'

const STATES = ['NoAnswer', 'Wrong', 'Right', 'NoNeed'] as const
const DIFFICULTIES = ['Easy', 'LessEasy', 'Normal', 'LessHard', 'Hard'] as const
const ROUND_AMOUNTS = [10, 30, 50, 100]

export function matchingOf(statistics: DifficultyStatistic[], types: QuestionTypeInfo[], filter: Filter) {
  return statistics
    .filter((entry) => types.some((type) => type.QuestionTypeId === entry.QuestionType))
    .filter((entry) => TRAITS.every((trait) => filter[trait] === null || filter[trait] === entry[trait]))
}

/** "All", and each value of the trait that some of the matching questions have. */
export function choicesOf(
  trait: Trait,
  matching: DifficultyStatistic[],
  types: QuestionTypeInfo[],
): Choice[] {
  const values =
    trait === 'QuestionType'
      ? types.map((type) => ({ value: type.QuestionTypeId, label: type.Name }))
      : (trait === 'LastState' ? STATES : DIFFICULTIES).map((value) => ({
          value,
          label: t(`pages.questionBank.components.questionSelectPopup.${value}`),
        }))
  const counted = values.map((choice) => ({
    ...choice,
    count: totalOf(matching.filter((entry) => entry[trait] === choice.value)),
  }))
  return [
    { value: null, label: t('global.all'), count: totalOf(matching) },
    ...counted.filter(({ count }) => count),
  ]
}

/** The first is the one to fall back to. */
export function amountsOf(total: number): Amount[] {
  if (total <= 1) return total ? ['all'] : []
  return ['user', ...ROUND_AMOUNTS.filter((amount) => amount < total), 'all']
}

export const isInRange = (amount: number | string, total: number) =>
  /^\s*\d+\s*$/.test(String(amount)) && Number(amount) >= 1 && Number(amount) <= total
