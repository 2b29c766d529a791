/*
 * Checks how a calendar day is described, with 20 March 2024, half past midnight, as the present.
 */
import { expect, test } from 'vitest'
import type { DayAnswerInfo } from '@/api/daily-answer'
import { dayjs } from '@/core'
import { describeDay } from './days'

const record = (date: number, State: number, more?: Partial<DayAnswerInfo>): DayAnswerInfo => ({
  AnswerDate: `2024/03/${date} 08:30:00`,
  AnswerTimes: 1,
  TotalTimes: 3,
  State,
  ...more,
})
const march = (date: number, records: DayAnswerInfo[]) =>
  describeDay(dayjs('2024-03-01').date(date), records, dayjs('2024-03-20 00:30'))

// The 14th has two records and the first, state 0, decides. The 18th has the unknown state 7 and
// gets no look. The 20th has no record and is already missed half an hour into the day, while the
// 21st is still 'later'.
test('a day looks like its first record; without one it is missed, until today', () => {
  const records = [record(14, 0), record(14, 2), record(15, 1), record(16, 2), record(17, -1), record(18, 7)]
  expect([14, 15, 16, 17, 18, 20, 21].map((date) => march(date, records).look)).toEqual([
    'passed',
    'rewarded',
    'failed',
    'missed',
    undefined,
    'missed',
    'later',
  ])
})

// The 11th is a Monday and the 17th a Sunday, so a record on either shades both, but not the 10th
// or the 18th.
test.each([11, 17])('a missed week told on the %ith is shaded from its Monday to its Sunday', (date) => {
  const records = [record(date, -1, { WeeklyNotParticipating: true })]
  expect([10, 11, 17, 18].map((day) => march(day, records).inMissedWeek)).toEqual([false, true, true, false])
})
