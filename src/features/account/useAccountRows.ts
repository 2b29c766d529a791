/*
 * Builds two computed lists of account rows, one for the bound phone and e-mail address and one
 * for the face and identity photos. Their state comes from requests, repeated on an event or on
 * return, and from the person the caller passes in; while it is missing, a row shows a placeholder
 * value. A row carries its own action, which follows the same state.
 */
import { computed } from 'vue'
import type { PersonalInfo } from '@/api/account'
import { getSecurityInfo, MISSING, navigateTo, t, translate, useLoad, useModule } from '@/core'
import { getMyFacePhoto } from '@/features/face'
import { onEvent, onReturn } from '@/platform'
import { identityPhotos, pictureAt } from './identityPhotos'
import { targets } from './targets'

export interface AccountRow {
  title: string
  value?: string
  highlighted?: boolean
  shown?: boolean
  open: () => unknown
}

const uploadState = (exists: boolean) =>
  t(exists ? 'pages.personal.account.face.uploaded' : 'pages.personal.account.face.unupload')

export function useSecurityRows() {
  const { data: security, reload } = useLoad(getSecurityInfo)
  onEvent('personalAccountSecurityUpdate', reload)
  // Asked once at set-up rather than inside the computed, which runs again with each change and
  // only reads the resulting ref.
  const ways = Object.values(targets).map((target) => ({ ...target, allowed: useModule(target.module) }))

  return computed(() =>
    ways.map(({ label, field, allowed, changePage, bindPage }): AccountRow => {
      const row = { title: t(label), shown: !!allowed.value }
      // Without a reply it is unknown whether anything is bound, so opening the row loads again
      // instead of guessing a page.
      if (!security.value) return { ...row, value: MISSING, open: reload }
      const bound = security.value[field]
      return {
        ...row,
        value: bound || t('pages.personal.account.security.unbound'),
        highlighted: !!bound,
        open: () => (bound ? navigateTo(changePage) : navigateTo(bindPage, { change: false })),
      }
    }),
  )
}

/**
 * Takes a getter, so that the computed rows follow a person who arrives later.
 */
export function usePhotoRows(person: () => PersonalInfo | undefined) {
  const hasFaceModule = useModule('ServiceFacecompareModule')
  // No photo becomes false, which leaves undefined to mean that no answer has come.
  const { data: hasFace, reload } = useLoad(async () => !!(await getMyFacePhoto())?.FacePhotoId)
  onReturn(reload)

  function openFace() {
    if (hasFace.value === undefined) return reload()
    return navigateTo(
      hasFace.value ? '/pages/personal/face/index' : '/pages/personal/face-camera/face-camera',
    )
  }

  return computed((): AccountRow[] => [
    {
      title: t('pages.personal.account.face.photo'),
      value: hasFace.value === undefined ? MISSING : uploadState(hasFace.value),
      shown: !!hasFaceModule.value,
      open: openFace,
    },
    ...Object.values(identityPhotos).map(({ label, slots, path }) => {
      const complete = slots.every(({ place }) => pictureAt(person(), place))
      return {
        title: translate(label),
        value: person() ? uploadState(complete) : MISSING,
        highlighted: complete,
        open: () => navigateTo(path),
      }
    }),
  ])
}
