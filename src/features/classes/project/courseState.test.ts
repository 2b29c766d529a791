/*
 * Checks the state for combinations of course flags, including some that give none.
 */
import { expect, test } from 'vitest'
import { courseState } from './courseState'

test.each([
  ['offline study pass', 'passed'],
  ['offline study promised', 'failed'],
  ['offline pass', undefined],
  ['', 'unLearned'],
  ['study', 'learning'],
  ['study pass', 'toPromise'],
  ['pass promised', 'finished'],
  ['study promised', undefined],
  ['pass', undefined],
])('a course with "%s" is %s', (flags, state) => {
  // A word found in the string sets its flag: 'study pass' gives false, true, true, false.
  const [IsOffline, IsStudy, IsPass, IsPromised] = ['offline', 'study', 'pass', 'promised'].map((flag) =>
    flags.includes(flag),
  )
  expect(courseState({ IsOffline, IsStudy, IsPass, IsPromised })).toBe(state)
})
