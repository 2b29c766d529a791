/*
 * Checks that pictures are merged into a person's form by type, whether or not the form already
 * has a list.
 */
import { expect, test } from 'vitest'
import { withPictures } from './identityPhotos'

const person = { UserId: 7, Username: 'sunli', Realname: '孙丽', CompanyId: 1 }
const picture = (PictureType: number, PictureId: string) => ({ UserId: 7, PictureType, PictureId })

test('a picture replaces the one of its type or is added, and the others stay', () => {
  const before = { ...person, Photo: 'photo', PictureList: [picture(1, 'old'), picture(3, 'diploma')] }

  // Type 2 comes first in the input but lands last, because new types are appended while type 1
  // keeps its position.
  expect(
    withPictures(before, [
      [2, 'portrait'],
      [1, 'emblem'],
    ]),
  ).toEqual({
    ...before,
    PictureList: [picture(1, 'emblem'), picture(3, 'diploma'), picture(2, 'portrait')],
  })
})

test('a form that came without a list gets one', () => {
  expect(withPictures({ ...person, PictureList: null }, [[3, 'diploma']]).PictureList).toEqual([
    picture(3, 'diploma'),
  ])
})
