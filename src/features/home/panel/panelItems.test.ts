/*
 * Tests which items are chosen and which caption they get.
 */
import { expect, it } from 'vitest'
import { panelItems } from './panelItems'

const shown = (nameData: string, name = {}) => ({ nameData, show: true, name })

it('takes the first eight known and shown items of the layout, else the nine defaults', () => {
  // 'toString' is inherited by objects but no item of its own; ten items pass, and eight are kept.
  const settings = [
    { ...shown('shop'), show: false },
    shown('toString'),
    shown('island'),
    ...Array.from({ length: 9 }, () => shown('myExam')),
  ]
  expect(panelItems({ settings }, 'en').map(({ name }) => name)).toEqual([
    'island',
    ...Array(7).fill('myExam'),
  ])
  expect(panelItems(settings.slice(0, 2), 'en')).toHaveLength(9)
  expect(panelItems(undefined, 'en')).toHaveLength(9)
})

// In the last row the search for 'zh' meets the empty 'zh-Hans' first, so '商場' is not reached.
it.each([
  ['en', { 'en-US': 'US', en: 'Exact' }, 'Exact'],
  ['en', { 'zh-Hans': '商城', 'en-US': 'US' }, 'US'],
  ['zh-Hans', { 'zh-Hans': '', 'zh-Hant': '商場' }, ''],
])('in %s, the captions %o give "%s"', (locale, names, title) => {
  expect(panelItems([shown('shop', names)], locale)[0]?.title).toBe(title)
})
