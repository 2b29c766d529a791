/*
 * Checks how a share's draft is validated, prepared for saving and compared with what the server
 * holds. Contents pass through `draftsOf` first, since the functions under test take drafts.
 */
import { expect, test } from 'vitest'
import { ExperienceState as State, type ExperienceDetail } from '@/api/experience'
import { contentsToSave, draftsOf, firstGap, hasText, isSaved } from './draft'

const paragraph = (Title: string, Content: string, OrderIndex = 0) => ({ Title, Content, OrderIndex })
const whole = paragraph('题', '文')

// Titles of 4 and 31 characters fall just outside the limits, and 30 still passes. In the last row
// both paragraphs have gaps, but only the first one is told.
test.each([
  ['四个字的', [whole], '请确保标题在5-30字符之间'],
  ['字'.repeat(31), [whole], '请确保标题在5-30字符之间'],
  ['字'.repeat(30), [whole], undefined],
  ['正好五个字', [whole, paragraph('', '')], '请输入段落2标题'],
  ['正好五个字', [paragraph('题', ''), paragraph('', '')], '请输入段落1内容'],
])('the first gap under the title %s', (title, contents, warning) => {
  expect(firstGap(title, draftsOf(contents))).toBe(warning)
})

test('an edit keeps the reading order, the pictures and unknown fields', () => {
  // Given first with index 7, it is read after `whole` with 0, and so is saved second with index
  // 1.
  const second = { ...paragraph('二', '文', 7), Picture: '["a"]', ContentId: 'x' }
  expect(contentsToSave(draftsOf([second, whole]))).toEqual([
    { ...whole, Picture: '[]' },
    { ...second, OrderIndex: 1 },
  ])
})

test.each([
  [State.Published, {}, State.Audit, true],
  [State.Published, {}, State.Unpublished, false],
  [State.Unpublished, {}, State.Unpublished, true],
  [State.Published, { Picture: '["a"]' }, State.Published, false],
])('a share sent with state %i is on the server as %o in state %i: %j', (sent, change, held, saved) => {
  const info = { Title: '四个字的', CoverId: 'c', State: sent, AuthorId: 1, CompanyId: 1 }
  // `ContentId` exists on the stored side only and must not count as a difference.
  const Contents = [{ ...whole, ...change, ContentId: 'x' }]
  const detail = { Info: { ...info, State: held }, Contents } as unknown as ExperienceDetail
  expect(hasText(draftsOf([whole]), detail) && isSaved(info, sent, detail)).toBe(saved)
})
