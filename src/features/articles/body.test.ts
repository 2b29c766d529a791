/*
 * Checks how `plainBody` tells an editable body from a rich one, and how `contentToSave` decides
 * between the typed text and the original.
 */
import { expect, test } from 'vitest'
import { paragraph, pictureParagraph } from '@/api/richText'
import { contentToSave, plainBody } from './body'

const json = (...blocks: object[]) => JSON.stringify(blocks)

// The empty string and undefined are different answers: the first is a body without text, the
// second one that cannot be shown as plain text.
test.each([
  ['one paragraph', json(paragraph('先通风')), '先通风'],
  ['no content', null, ''],
  ['an empty document', '[]', ''],
  ['two paragraphs', json(paragraph('一'), paragraph('二')), undefined],
  ['a bold run', json({ children: [{ text: '一', bold: true }] }), undefined],
  ['a picture', json(pictureParagraph('file')), undefined],
  ['no document at all', '<p>一</p>', undefined],
])('the plain text of %s', (_, content, text) => {
  expect(plainBody(content)).toBe(text)
})

test('quotes, backslashes and line breaks survive a save', () => {
  const text = '"泵"\\出口\n阀'
  expect(plainBody(contentToSave(text))).toBe(text)
})

test('a rich body is kept until another is typed, while a plain one can be emptied', () => {
  // Two paragraphs make `plainBody` return undefined, and only then does an empty text give back
  // the original.
  const rich = json(paragraph('一'), paragraph('二'))
  expect(contentToSave('', rich)).toBe(rich)
  expect(contentToSave('三', rich)).toBe(json(paragraph('三')))
  expect(contentToSave('', json(paragraph('一')))).toBe(json(paragraph('')))
})
