/*
 * Pins down which phone numbers and email addresses the forms accept, and which code ways are read
 * from the server's names.
 */
import { expect, test } from 'vitest'
import { codeWays, isApplicantEmail, isValidTarget } from './ways'

test.each([
  ['phone', '13800001001', true],
  ['phone', '1380000100', false],
  ['phone', '138000010011', false],
  ['phone', '23800001001', false],
  ['phone', '138 0000100', false],
  ['email', 'li_si-yu@my-plant.com.cn', true],
  ['email', 'li@plant', false],
  ['email', 'li.siyu+work@plant.com', true],
  ['email', 'li siyu@plant.com', false],
] as const)('%s %s is valid: %s', (way, target, valid) => {
  expect(isValidTarget(way, target)).toBe(valid)
})

// 'li@abc' just reaches the three characters a domain needs. The last case ends in a sign with
// nothing after it, and its long run of letters would expose a pattern that backtracks heavily.
test.each([
  ['li.siyu+work@plant.com', true],
  ['li@abc', true],
  ['li@ab', false],
  [`li@${'a'.repeat(56)}.`, false],
])('%s passes for a registration: %s', (text, valid) => {
  expect(isApplicantEmail(text)).toBe(valid)
})

// 'SMS' and 'Phone' both stand for the phone; a name without a code way simply drops out.
test('only ways that send a code are offered, in the order of the server', () => {
  expect(codeWays(['Password', 'Wechat', 'Email', 'Phone'])).toEqual(['email', 'phone'])
  expect(codeWays(['Wechat', 'SMS'])).toEqual(['phone'])
  expect(codeWays(null)).toEqual([])
})
