/*
 * Pins down the date arithmetic behind the week and month choices. The present is passed in as a
 * string, so the results do not depend on the day of the run. The wheel tests give row numbers and
 * read back the columns and the month they rest on, including rows that lie beyond a column.
 */
import { expect, test } from 'vitest'
import type { TimeSpan } from '@/api/points'
import {
  currentFirst,
  defaultRows,
  holds,
  lastWeek,
  milestoneWheels,
  rangeWheels,
  weekRange,
  withEnds,
} from './calendar'

const span = (BeginTime: string, EndTime: string) => ({ BeginTime, EndTime })
const NOW = '2025-05-14T10:00:00'

// A Sunday closes its own week, so from 18 May the week before ends seven days earlier, on the
// 11th; from Monday the 12th it is one day.
test.each([
  ['a Monday', '2025-05-12', '05-05', '05-11'],
  ['a Sunday', '2025-05-18', '05-05', '05-11'],
  ['New Year', '2025-01-01', '12-23', '12-29'],
])('last week, seen from %s', (_, now, monday, sunday) => {
  expect(lastWeek(now).map((day) => day.format('MM-DD'))).toEqual([monday, sunday])
})

test('the milestone around the present comes first, and its ends do not count', () => {
  const spans = [span('2024-01-01', '2025-01-01'), span('2025-01-01', '2026-01-01')]
  expect(currentFirst(spans, NOW)).toEqual([spans[1], spans[0]])
  // At this instant one span ends and the other begins, so neither holds it and the order stays.
  expect(currentFirst(spans, '2025-01-01')).toEqual(spans)
})

// A year or month that the milestone lacks gives way to its last: 2025 becomes 2024 in the third
// row, and May becomes October in the fourth.
test.each([
  ['begins this month', span('2025-05-01', '2025-08-31'), 2025, 5],
  ['has this year in its middle', span('2024-09-01', '2026-02-28'), 2025, 5],
  ['ended last year', span('2023-01-01', '2024-12-31'), 2024, 5],
  ['lacks the month', span('2024-07-01', '2024-10-31'), 2024, 10],
])('the first choice in a milestone that %s', (_, milestone, Year, Month) => {
  expect(milestoneWheels(milestone, defaultRows(milestone, NOW)).chosen).toEqual({ Year, Month })
})

test.each([
  ['without an end goes on', '2025-03-01', null, [3, 4, 5], true],
  ['without an end that lies ahead has its first month', '2025-07-01', null, [7], false],
  ['without a beginning has its last month', null, '2024-10-31', [10], false],
])('a milestone %s', (_, BeginTime, EndTime, months, current) => {
  const milestone = withEnds({ BeginTime, EndTime } as TimeSpan, NOW)
  expect(milestoneWheels(milestone, [0]).months).toEqual(months)
  expect(holds(milestone, NOW)).toBe(current)
})

test('the months never leave the milestone', () => {
  const milestone = span('2024-10-01', '2026-02-28')
  expect(milestoneWheels(milestone, [0]).months).toEqual([10, 11, 12])
  expect(milestoneWheels(milestone, [1]).months).toHaveLength(12)
  // 2026 has only January and February here, so row 7 falls back to the last, February.
  expect(milestoneWheels(milestone, [2, 7])).toMatchObject({ months: [1, 2], chosen: { Month: 2 } })
})

test('a range ends between its start and this month', () => {
  // Years run backwards, so row 0 is 2025 and row 2 is March. The end then has one year and three
  // months to offer, and its rows 4 and 11 shrink to 2025 and May.
  const { start, end } = rangeWheels(
    [
      [0, 2],
      [4, 11],
    ],
    NOW,
  )
  expect(start).toMatchObject({ years: [2025, 2024, 2023, 2022, 2021, 2020], months: [1, 2, 3, 4, 5] })
  expect(end).toMatchObject({ years: [2025], months: [3, 4, 5] })
  expect(weekRange(start.chosen, end.chosen)).toEqual({
    StartDate: '2025-03-01 00:00:00',
    EndDate: '2025-05-31 23:59:59',
  })
})
