/*
 * Looks at one exam, open from March 1 to 31, on different days with and without attempts, and
 * checks the tabs it lands on. The day is passed in, so the clock plays no part.
 */
import { expect, test } from 'vitest'
import type { ClassExamItem } from '@/api/classes'
import { dayjs } from '@/core'
import { examTabs } from './examTabs'

test.each([
  ['2025-03-15', 0, ['underway']],
  ['2025-03-15', 1, ['underway', 'completed']],
  ['2025-04-15', 1, ['completed']],
  ['2025-04-15', 0, ['pastdue']],
  ['2025-02-15', 0, []],
])('on %s, an exam of March with %i attempts is on the tabs %j', (today, Times, expected) => {
  const entry = { Exam: { StartTime: '2025-03-01', EndTime: '2025-03-31' }, Results: { Times } }
  const tabs = Object.entries(examTabs([entry as ClassExamItem], dayjs(today)))
  expect(tabs.filter(([, list]) => list.length).map(([tab]) => tab)).toEqual(expected)
})
