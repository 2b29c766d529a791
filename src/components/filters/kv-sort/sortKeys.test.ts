/*
 * Checks the reordering done by `sortBy` through one instance, so each expectation builds on the
 * calls before it.
 */
import { expect, test } from 'vitest'
import { useSortKeys } from './sortKeys'

test('the key changed last leads, and the others keep their order and direction', () => {
  const { page, sortBy } = useSortKeys(['Time', 'Times', 'Rate'])
  const order = () => Object.values(page.value).join(' ')

  sortBy('Rate', 'ASC')
  expect(order()).toBe('Rate ASC Time DESC Times DESC')
  sortBy('Times', 'ASC')
  expect(order()).toBe('Times ASC Rate ASC Time DESC')
  // Changing the key that already leads flips its direction without adding a second entry.
  sortBy('Times', 'DESC')
  expect(order()).toBe('Times DESC Rate ASC Time DESC')
  sortBy('Rate', 'DESC')
  expect(page.value).toMatchObject({ SortField1: 'Rate', SortField2: 'Times', SortField3: 'Time' })
})
