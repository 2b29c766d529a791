/*
 * Checks which tasks each tab shows, in what order, and how the time left until a deadline is
 * worded.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { setLanguage } from '@/core'
import { tasksOn, timeToEnd, type TaskTab } from './taskTabs'

afterEach(() => void vi.useRealTimers())

test('each tab picks its tasks and sorts them by its own time', () => {
  // 'second' was handed in later but ends earlier than 'first', so its place on top shows that
  // completed tasks go by hand-in time.
  const task = (Title: string, EndTime: string, Writeable: boolean, StudentTaskCreateTime?: string) => ({
    ...{ ClassTaskId: Title, Title, EndTime, Writeable, StudentTaskCreateTime },
    IsWrite: !!StudentTaskCreateTime,
  })
  const tasks = [
    task('late', '2020-01-01', true),
    task('open', '2999-01-01', true),
    task('closed', '2999-01-01', false),
    task('first', '2020-09-01', true, '2020-01-01'),
    task('second', '2020-03-01', true, '2020-02-01'),
  ]
  const titles = (tab: TaskTab) => tasksOn(tab, tasks, 'DESC').map(({ Title }) => Title)
  expect([titles('underway'), titles('completed'), titles('pastdue')]).toEqual([
    ['open', 'late'],
    ['second', 'first'],
    ['late'],
  ])
})

test('the time to a deadline leaves out empty days and hours, and stops at zero', async () => {
  await setLanguage('zh-Hans')
  vi.setSystemTime('2025-03-01T08:00:00')
  // From 08:00 on March 1 to 10:05:59 the next day is 1 day, 2 hours and 5 minutes; the seconds
  // are dropped.
  const ends = ['2025-03-02T10:05:59', '2025-03-03T08:00:00', '2025-02-27T06:30:00', null]
  expect(ends.map(timeToEnd)).toEqual(['1天2小时5分钟', '2天0分钟', '0分钟', '- -'])
})
