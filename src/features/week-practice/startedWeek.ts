import type { WeekPracticeStart } from '@/api/week-practice'
import { getValue, storeValue } from '@/core'

const KEY = 'kv-week-practice-question-list'

/** The board leaves the start's reply here for the answering page. */
export const storeWeekPracticeStart = (start: WeekPracticeStart) => storeValue(KEY, start)

/** It can be taken once. */
export function takeWeekPracticeStart() {
  const start = getValue<WeekPracticeStart>(KEY)
  storeValue(KEY, undefined)
  return start
}
