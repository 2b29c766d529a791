/*
 * Pins the boundaries of both helpers: a preset must stay below the count of questions, while a
 * typed count may equal it, as 13 of 13 does.
 */
import { expect, it } from 'vitest'
import { countProblem, presetCounts } from './practiceCounts'

it('offers the tens below the count, up to 70', () => {
  expect([10, 11, 95].map(presetCounts)).toEqual([[], [10], [10, 20, 30, 40, 50, 60, 70]])
})

it.each<readonly [string, string | undefined]>([
  ...['', '0', '-5', '2.5', 'abc'].map((typed) => [typed, 'pleaseInputNum'] as const),
  ['14', 'numOverLimit'],
  ['1', undefined],
  ['13', undefined],
])('of 13 questions, %j has the problem %s', (typed, problem) => {
  expect(countProblem(typed, 13)).toBe(problem)
})
