/*
 * Describes the kinds of identity photo that a person can upload, and reads or writes the picture
 * behind each slot. A slot's `place` links the two halves: `pictureAt` looks up the current
 * picture by it, and `withPictures` puts new ones there.
 */
import { PersonPictureType, type PersonalInfo } from '@/api/account'

/** Where a picture stands in the person's form: in `Photo`, or under a type of `PictureList`. */
export type Place = 'Photo' | number

export interface PhotoSlot {
  place: Place
  title: string
  sample: string
}

/**
 * `as const` keeps the keys and places as literal types, from which `PhotoKind` is derived. The
 * routes name these keys as `kind` and repeat each `path`, so change both together.
 */
export const identityPhotos = {
  photo: {
    label: '人员证件照',
    path: '/pages/personal/face-photo/index',
    title: '上传证件照',
    hints: ['请上传一寸半身免冠正面证件照'],
    slots: [{ place: 'Photo', title: '证件照', sample: '/static/personal/pic-yicunzhao.png' }],
  },
  identityCard: {
    label: '身份证照片',
    path: '/pages/personal/photo-camera/index',
    title: '上传身份证照片',
    hints: ['请上传身份证的正反面', '正面为国徽面 反面为人像面'],
    slots: [
      {
        place: PersonPictureType.CardPortrait,
        title: '人像面',
        sample: '/static/personal/pic_renxiangmian.png',
      },
      { place: PersonPictureType.CardEmblem, title: '国徽面', sample: '/static/personal/pic_guohuimian.png' },
    ],
  },
  graduation: {
    label: '毕业证',
    path: '/pages/personal/face-graduation/index',
    title: '上传毕业证照片',
    hints: ['请上传毕业证照片'],
    slots: [
      { place: PersonPictureType.Graduation, title: '毕业证', sample: '/static/personal/pic_biyezheng.png' },
    ],
  },
} as const

export type PhotoKind = keyof typeof identityPhotos

/**
 * Gives `undefined` alike for a missing person, a missing list and a type without an entry.
 */
export function pictureAt(person: PersonalInfo | undefined, place: Place): string | undefined {
  if (place === 'Photo') return person?.Photo
  return person?.PictureList?.find(({ PictureType }) => PictureType === place)?.PictureId
}

/**
 * Works on a deep copy, so the given person stays as it was. `structuredClone` throws on a
 * reactive proxy, so pass a plain object.
 */
export function withPictures(person: PersonalInfo, pictures: Iterable<[Place, string]>): PersonalInfo {
  const changed = structuredClone(person)
  for (const [place, PictureId] of pictures) {
    if (place === 'Photo') {
      changed.Photo = PictureId
      continue
    }
    const list = (changed.PictureList ??= [])
    const entry = list.find(({ PictureType }) => PictureType === place)
    if (entry) entry.PictureId = PictureId
    else list.push({ UserId: person.UserId, PictureType: place, PictureId })
  }
  return changed
}
