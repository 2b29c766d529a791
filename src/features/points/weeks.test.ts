/*
 * Checks week titles in two languages around the tens, where Chinese numerals change form.
 */
import { expect, test } from 'vitest'
import { setLanguage } from '@/core'
import { weekTitle } from './weeks'

test.each([
  ['zh-Hans', ['第一周', '第十周', '第十一周', '第二十周', '第二十一周', '第周']],
  ['en', ['Week 1', 'Week 10', 'Week 11', 'Week 20', 'Week 21', 'Week ']],
])('weeks are counted in %s', async (language, titles) => {
  await setLanguage(language)
  // Week 54 lies past the last week and loses its number.
  expect([1, 10, 11, 20, 21, 54].map(weekTitle)).toEqual(titles)
})
