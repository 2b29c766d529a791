/*
 * Checks how stored texts are read and drawn: plain text, numbering, broken nodes, tables, links
 * and styles. Numbering is checked on the result of `readDocument`, the rest on the mounted
 * component. `show` turns blocks into the JSON text that the component expects.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import KvRichText from './KvRichText.vue'
import { readDocument } from './richTextDocument'

const show = (blocks: unknown[]) => mount(KvRichText, { props: { text: JSON.stringify(blocks) } })

// '123' and 'null' parse but are no lists, and '[1]' is a list without a single record, so each
// falls back to one paragraph. That paragraph takes the untouched text, so the line break
// survives.
test.each(['two\nlines', '123', 'null', '[1]', '<b>bold</b>'])('%j is plain text', (text) => {
  expect(mount(KvRichText, { props: { text } }).get('p').element.textContent).toBe(text)
})

test('numbers restart after any other block, whatever the writer stored', () => {
  const numbered = { type: 'list-item', ordered: true, order: 7 }
  // The count runs 1, 2, falls to 0 at the block that is no list item, starts again at 1, falls to
  // 0 at the unnumbered item and starts again. The stored 7 and 5 are overwritten.
  const text = JSON.stringify([numbered, numbered, { order: 5 }, numbered, { type: 'list-item' }, numbered])
  expect(readDocument(text).map((block) => block.order ?? 0)).toEqual([1, 2, 0, 1, 0, 1])
})

test('reads around line breaks and broken blocks', () => {
  // A raw line break inside a JSON string is a syntax error, so breaks are removed before parsing
  // and "a\nb" reads as "ab". The null nodes are dropped, and `children: 7` counts as an empty
  // list.
  const text = '[null,\r\n{"children":7},{"children":[null,{"text":"a\nb"}]}]'
  expect(mount(KvRichText, { props: { text } }).text()).toBe('ab')
})

test('a table has its first row as header, and joins the leaves of a cell', () => {
  // One row with one cell, whose two leaves must come out as one text.
  const row = (text: string) => ({ children: [{ children: [{ text }, { text: '!' }] }] })
  const table = show([{ type: 'table', children: ['a', 'b', 'c'].map(row) }])
  const texts = (cells: string) => table.findAll(cells).map((cell) => cell.text())
  expect([texts('th'), texts('td')]).toEqual([['a!'], ['b!', 'c!']])
})

test('only safe addresses become links, and a stored style sets nothing but its own property', () => {
  const link = (url: string) => ({ type: 'link', url, children: [{ text: 'go', underline: true }] })
  const links = ['javascript:alert(1)', 'data:text/html,x', 'https://example.com/', 'tel:119'].map(link)
  // All four links keep their text, but only two get an `a` element. The colour is set as a single
  // property, so its second declaration has no effect.
  const shown = show([{ children: [...links, { text: '!', color: 'red; position: fixed' }] }])
  expect(shown.findAll('a').map((a) => a.attributes('href'))).toEqual(['https://example.com/', 'tel:119'])
  expect(shown.text()).toBe('gogogogo!')
  expect(shown.html()).not.toMatch(/position|line-through/)
})

test('a crafted document neither breaks the page nor holds it up', () => {
  // `String()` throws on such an object, because its `toString` cannot be called. Reading the
  // document must drop these values before a style is made of them.
  const odd = { toString: 0 }
  const oddNode = { type: odd, text: odd, color: odd, fontSize: odd, url: odd, src: odd }
  // Both values are over the limit of 300 signs, so they are left out before any conversion to a
  // size.
  const long = { fontSize: '1'.repeat(6000), color: ' '.repeat(1e5) }
  // Of the processor's time, which a busy machine does not stretch.
  const begin = process.cpuUsage()
  const shown = show([
    { type: odd, lineHeight: odd, indent: '9'.repeat(6000), children: [oddNode, { ...long, text: 'a' }] },
    {
      children: [
        { ...oddNode, type: 'link', children: [oddNode] },
        { text: 'b', fontSize: '28rpx' },
      ],
    },
  ])
  expect(shown.text()).toBe('ab')
  expect(shown.html()).toContain('calc(28 * var(--kv-rpx))')
  // `cpuUsage` counts microseconds, so the limit is one second.
  expect(process.cpuUsage(begin).user).toBeLessThan(1_000_000)
})
