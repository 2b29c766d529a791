/*
 * Checks the thresholds and limits of the two rating functions.
 */
import { expect, it } from 'vitest'
import { ratingAt, starFill } from './rating'

it('rates in half steps within the row', () => {
  expect([-1, 2.1, 2.3, 2.5, 2.7, 6].map((position) => ratingAt(position, 5))).toEqual([0, 2, 2.5, 2.5, 3, 5])
})

it('draws a half star for up to half a point', () => {
  // For a rating of 3.5, star 4 scores 0.5 and is half; at 3.6 it scores 0.6 and is full.
  expect([3, 4, 5].map((star) => starFill(3.5, star))).toEqual(['full', 'half', 'empty'])
  expect(starFill(3.6, 4)).toBe('full')
})
