/*
 * Checks which button an exam's card offers before, at and after the limits of a one-hour exam,
 * and what it counts down to: half a minute early it is the 30 seconds to the start, from the
 * start on the 3600 to the end.
 */
import { expect, test } from 'vitest'
import { examStanding } from './examStanding'

const range = { StartTime: '2025-03-01T09:00:00', EndTime: '2025-03-01T10:00:00' }

test.each([
  ['08:59:30', '未到开考时间', { button: 'notStarted', begun: false, secondsLeft: 30, refused: false }],
  ['09:00:00', '未到开考时间', { button: 'start', begun: true, secondsLeft: 3600 }],
  ['08:00:00', '', { button: undefined, refused: false }],
  ['09:59:59', '', { button: 'start', secondsLeft: 1 }],
  ['10:00:00', '', { button: 'pastDue', secondsLeft: 0 }],
  ['11:00:00', '未到开考时间', { button: 'pastDue', secondsLeft: 0 }],
  ['09:30:00', 'Not Time', { button: undefined, refused: true }],
])('at %s, with the obstacle "%s"', (time, NotAllowReason, expected) => {
  const exam = { ...range, IsAllowJoin: !NotAllowReason, NotAllowReason }
  expect(examStanding(exam, new Date(`2025-03-01T${time}`).getTime())).toMatchObject(expected)
})

test('an exam without an end stays open', () => {
  const exam = { ...range, EndTime: null, IsAllowJoin: true }
  // There is no end to count down to, so the difference is NaN, and `Math.max` passes it on.
  expect(examStanding(exam, Date.now())).toMatchObject({ button: 'start', secondsLeft: NaN })
})
