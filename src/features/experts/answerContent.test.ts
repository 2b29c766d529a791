/*
 * Checks that answers can be read back as rich text, whether stored by `writeAnswer` or as plain
 * text.
 */
import { expect, test } from 'vitest'
import { paragraph } from '@/api/richText'
import { readAnswer, writeAnswer } from './answerContent'

// In the first row the backslash and n stay, while the real line break after them goes. `30` and
// `[1]` parse as JSON but must still be read as text.
test.each([
  ['quotes and backslashes', writeAnswer('关"出口"阀\\n\n再停泵', []), '关"出口"阀\\n再停泵'],
  ['an old plain answer', '先"断电"\n再灭火', '先"断电"再灭火'],
  ['a plain answer that happens to be JSON', '30', '30'],
  ['a plain answer that looks like a list', '[1]', '[1]'],
])('reads %s', (_, stored, text) => {
  expect(JSON.parse(readAnswer(stored))).toEqual([paragraph(text)])
})

test('pictures follow the text, even an empty one', () => {
  const [document, attachments] = JSON.parse(writeAnswer('', ['a']))
  expect(attachments).toEqual([])
  expect(document).toBe(
    '[{"type":"paragraph","children":[{"text":""}]},{"type":"paragraph","children":[{"text":""},' +
      '{"type":"image","src":"a","href":"","alt":"image","style":{},"children":[{"text":""}]},{"text":""}]}]',
  )
})
