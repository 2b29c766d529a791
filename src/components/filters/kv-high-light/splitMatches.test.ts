/*
 * Puts marked pieces in brackets and joins everything, so one string shows both what was marked
 * and that no letter was lost or changed.
 */
import { expect, it } from 'vitest'
import { splitMatches } from './splitMatches'

it.each([
  ['Pump and PUMP', 'pump', '[Pump] and [PUMP]'],
  ['离心泵(一)', '(', '离心泵[(]一)'],
  ['a<b>.c', '<b>.', 'a[<b>.]c'],
  ['abc', '.', 'abc'],
  ['İİ pump', 'pump', 'İİ [pump]'],
  ['plain', '', 'plain'],
])('marks in %j every %j', (text, searchText, expected) => {
  const drawn = splitMatches(text, searchText).map((piece) => (piece.marked ? `[${piece.text}]` : piece.text))
  expect(drawn.join('')).toBe(expected)
})
