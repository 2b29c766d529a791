/*
 * Checks that amounts show two decimals and that floating-point products round to the cent.
 */
import { expect, test } from 'vitest'
import { moneyText } from './money'

test.each([
  [0, '¥0.00'],
  [12.5, '¥12.50'],
  [9.999, '¥10.00'],
  [1.15 * 20, '¥23.00'],
  [4.1 * 30, '¥123.00'],
  [19.9 * 3, '¥59.70'],
])('%d shows as %s', (amount, text) => {
  expect(moneyText(amount)).toBe(text)
})
