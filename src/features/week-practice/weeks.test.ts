/*
 * Tests which months a board page asks for, how points are matched to a week, and where a week
 * begins and ends.
 */
import { expect, test } from 'vitest'
import type { PointsDetailEntry } from '@/api/points'
import type { WeekPracticeWeek } from '@/api/week-practice'
import { dayjs } from '@/core'
import { monthsOfPage, weekHolding, withPoints } from './weeks'

const week: WeekPracticeWeek = {
  WeekInfo: {
    Year: 2024,
    MonthOfYear: 3,
    WeekOfMonth: 1,
    Start: '2024-03-04T00:00:00',
    End: '2024-03-10T00:00:00',
    DateStartDayNumber: 20240304,
  },
  JoinState: 'Doing',
  ErrorCount: -1,
}

// 2 January 2022 is a Sunday whose Monday is 27 December 2021, so the newest month is December; a
// day later it is January. Page 1 on 31 March 2024 counts five months back from March and keeps
// the last two, December and November.
test.each([
  ['2024-03-15', 0, '2024: 3,2,1'],
  ['2024-02-10', 0, '2024: 2,1 | 2023: 12'],
  ['2022-01-02', 0, '2021: 12,11,10'],
  ['2022-01-03', 0, '2022: 1 | 2021: 12,11'],
  ['2024-03-31', 1, '2023: 12,11'],
  ['2024-06-12', 2, '2024: 1 | 2023: 12'],
])('on %s page %i asks for %s', (today, page, months) => {
  const asked = monthsOfPage(dayjs(today), page).map(({ Year, Months }) => `${Year}: ${Months}`)
  expect(asked.join(' | ')).toBe(months)
})

test("a week's points are those of its day number, also when that comes as text", () => {
  const entries = [
    { DateNumber: 20240304, Integral: 2 },
    { DateNumber: '20240304', Integral: 0.5 },
    { DateNumber: 20240311, Integral: 7 },
  ] as PointsDetailEntry[]
  expect(withPoints(week, entries).Integral).toBe(2.5)
})

test('a week lasts to the end of its last day', () => {
  // `End` is the midnight that opens 10 March, yet 23:59 that day must still belong to the week.
  const times = ['2024-03-03 23:59', '2024-03-04 00:01', '2024-03-10 23:59', '2024-03-11 00:00']
  expect(times.map((time) => !!weekHolding([week], dayjs(time)))).toEqual([false, true, true, false])
})
