import { reactive, ref } from 'vue'
import type { QuestionTypeInfo } from '@/api/answering'
import type { PracticeSelection } from '@/api/banks'
import { useLoad } from '@/core'
import { isAutoJudgedBaseType, totalOf } from './counts'
import {
  amountsOf,
  choicesOf,
  isInRange,
  matchingOf,
  TRAITS,
  type Amount,
  type Choice,
  type Filter,
  type Trait,
} from './practiceChoices'
import { getAllCanUsedType, getQuestionStatistics, toastIfForbidden } from './requests'

/** The choice of a practice's questions. The counts are asked again after every change. */
export function usePracticeChoice(bankId: () => string) {
  const filter = reactive<Filter>({ LastState: null, QuestionType: null, Difficult: null })
  const choices = ref<Partial<Record<Trait, Choice[]>>>({})
  const total = ref(0)
  const amount = ref<Amount>('user')
  const typed = ref('')

  let types: QuestionTypeInfo[] | undefined
  let changed: Trait | 'Number' | undefined
  let counting: Promise<void> | undefined

  async function fetchStatistics() {
    types ??= (await getAllCanUsedType()).List.filter((type) => isAutoJudgedBaseType(type.BaseType))
    const known = types
    const { List } = await getQuestionStatistics({ Id: bankId() })
    return { known, matching: matchingOf(List, known, filter) }
  }

  const { reload, loading, failed } = useLoad(fetchStatistics, {
    immediate: false,
    onData({ known, matching }) {
      // The group just narrowed keeps its other choices, so that the learner can switch between them.
      const rebuilt = TRAITS.filter((trait) => trait !== changed || filter[trait] === null)
      for (const trait of rebuilt) choices.value[trait] = choicesOf(trait, matching, known)
      total.value = totalOf(matching)
      // A tap into the field asks too, and the reply must not wipe what has been typed since.
      if (changed !== 'Number' || amount.value !== 'user') typed.value = String(total.value)
      const offered = amountsOf(total.value)
      if (!offered.includes(amount.value)) amount.value = offered[0] ?? 'all'
    },
    onError: toastIfForbidden,
  })
  function recount(group?: typeof changed) {
    changed = group
    return (counting = reload())
  }

  function start(LastState: Filter['LastState']) {
    Object.assign(filter, { LastState, QuestionType: null, Difficult: null })
    types = undefined
    choices.value = {}
    total.value = 0
    amount.value = 'user'
    recount()
  }

  function choose(trait: Trait, value: Choice['value']) {
    if (filter[trait] === value) return
    Object.assign(filter, { [trait]: value })
    recount(trait)
  }

  function chooseAmount(chosen: Amount) {
    if (amount.value === chosen) return
    amount.value = chosen
    if (!loading.value) recount('Number')
  }

  /** Waits for the counts; undefined when they `failed`, twice, or the number is not one of 1 to `total`. */
  async function selection(): Promise<PracticeSelection | undefined> {
    await counting
    if (failed.value) await recount()
    if (failed.value) return undefined
    const wanted = amount.value === 'user' ? typed.value : amount.value === 'all' ? total.value : amount.value
    if (!isInRange(wanted, total.value)) return undefined
    const { QuestionType, Difficult, LastState } = filter
    return { QuestionBankId: bankId(), Number: wanted, QuestionType, Difficult, LastState, Keyword: [] }
  }

  return {
    filter,
    choices,
    total,
    amount,
    typed,
    loading,
    failed,
    start,
    recount,
    choose,
    chooseAmount,
    selection,
  }
}
