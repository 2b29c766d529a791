/*
 * Counts a bank card's questions, leaving out types that are not judged automatically. Each
 * statistic's type is looked up first, then the remaining ones are summed.
 */
import type { QuestionBankEntry, QuestionStatistic } from '@/api/banks'
import { isRefusal, useLookup } from '@/core'
import { getQuestionType } from '@/features/answering'
import { countQuestions, isAutoJudgedBaseType } from './counts'

function noneIfRefused(error: unknown) {
  // A refusal yields undefined, so that type is left out; another error is thrown on and fails the
  // whole lookup.
  if (!isRefusal(error)) throw error
}

async function isCounted({ QuestionType: Id }: QuestionStatistic) {
  const type = Id ? await getQuestionType({ Id }).catch(noneIfRefused) : null
  return isAutoJudgedBaseType(type?.BaseType)
}

/** A card's counts; undefined unless the question types are known. */
export function useBankCounts(info: () => QuestionBankEntry) {
  return useLookup(
    () => [...(info().Statistics ?? [])],
    async (statistics) => {
      // `Promise.all` keeps the order, so each index matches its statistic.
      const counted = await Promise.all(statistics.map(isCounted))
      return countQuestions(statistics.filter((_, index) => counted[index]))
    },
  )
}
