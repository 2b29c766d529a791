/*
 * Tests names, numbers, numeric strings and null; only an unknown number goes without a tag.
 */
import { expect, it } from 'vitest'
import { t } from '@/core'
import { studyStateTag } from './studyState'

it.each([
  ['Warning', '即将过期'],
  ['4', '即将过期'],
  [4, '即将过期'],
  [null, '未学习'],
  ['Unheard of', '未学习'],
  [7, undefined],
])('tags the state %j as %s', (state, text) => {
  const tag = studyStateTag(state)
  expect(tag && t(tag.key)).toBe(text)
})
