/*
 * Checks how comments are threaded and which paragraphs and pictures a share shows. `outline`
 * turns a comment tree into a short string, each root followed by its replies, so 'A Bb' means A
 * alone and B with the reply b.
 */
import { expect, test } from 'vitest'
import type { ExperienceComment } from '@/api/experience'
import { rootComments, withComment } from './comments'
import { paragraphsToShow, picturesOf } from './paragraphs'

const comment = (CommentId: string, more?: Partial<ExperienceComment>) =>
  ({ CommentId, ...more }) as ExperienceComment
const outline = (roots: ExperienceComment[]) =>
  roots.map((root) => [root, ...(root.ReplyList ?? [])].map(({ CommentId }) => CommentId).join('')).join(' ')

const roots = [comment('A'), comment('B', { ReplyList: [comment('b')] })]

test('a reply that is listed twice shows only under its root', () => {
  expect(outline(rootComments([comment('b'), ...roots]))).toBe('A Bb')
})

// An answer to the reply b joins the end of B's thread. With an unknown id the roots stay as they
// were and x appears nowhere.
test.each([
  [undefined, 'x A Bb'],
  ['A', 'Ax Bb'],
  ['b', 'A Bbx'],
  ['gone', 'A Bb'],
])('a new comment that answers %s', (AnswerId, expected) => {
  expect(outline(withComment(roots, comment('x', { AnswerId })))).toBe(expected)
})

const paragraph = (OrderIndex: number, Picture?: string) => ({ Title: '', Content: '', OrderIndex, Picture })

// Positions run only up to the number of paragraphs, so with two of them index 2 is never shown.
// Of two that claim 0, one shows.
test.each([
  [
    [1, 0],
    [0, 1],
  ],
  [[0, 2], [0]],
  [
    [0, 0, 1],
    [0, 1],
  ],
])('paragraphs numbered %j show as %j', (stored, shown) => {
  expect(paragraphsToShow(stored.map((index) => paragraph(index)))).toEqual(
    shown.map((index) => paragraph(index)),
  )
})

test('only a JSON list gives pictures', () => {
  const stored = ['["a","b"]', '"a"', 'a,b', undefined]
  expect(stored.map((text) => picturesOf(paragraph(0, text)))).toEqual([['a', 'b'], [], [], []])
})
