/*
 * Codes match whole: '12' is not '2', and the space in '1, 2' belongs to its code.
 */
import { expect, test } from 'vitest'
import { usableHere } from './terminals'

test('the app is terminal 2, and an empty list allows it too', () => {
  expect(['2', '1,2', '2|3', '', null].filter((terminals) => !usableHere(terminals))).toEqual([])
  expect(['1|3', '12', '1, 2'].filter(usableHere)).toEqual([])
})
