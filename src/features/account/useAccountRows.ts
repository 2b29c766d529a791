import { computed } from 'vue'
import type { PersonalInfo } from '@/api/account'
import { getSecurityInfo, navigateTo, t, translate, useLoad, useModule } from '@/core'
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
  const { data: security, loading, reload } = useLoad(getSecurityInfo)
  onEvent('personalAccountSecurityUpdate', reload)
  const ways = Object.values(targets).map((target) => ({ ...target, allowed: useModule(target.module) }))

  return computed(() =>
    ways.map(({ label, field, allowed, changePage, bindPage }): AccountRow => {
      const bound = security.value?.[field]
      return {
        title: t(label),
        value: bound || (loading.value ? '' : t('pages.personal.account.security.unbound')),
        highlighted: !!bound,
        shown: !!allowed.value,
        open: () => (bound ? navigateTo(changePage) : navigateTo(bindPage, { change: false })),
      }
    }),
  )
}

export function usePhotoRows(person: () => PersonalInfo | undefined) {
  const hasFaceModule = useModule('ServiceFacecompareModule')
  const { data: face, reload } = useLoad(getMyFacePhoto)
  onReturn(reload)

  return computed((): AccountRow[] => [
    {
      title: t('pages.personal.account.face.photo'),
      value: uploadState(!!face.value?.FacePhotoId),
      shown: !!hasFaceModule.value,
      open: () =>
        navigateTo(
          face.value?.FacePhotoId ? '/pages/personal/face/index' : '/pages/personal/face-camera/face-camera',
        ),
    },
    ...Object.values(identityPhotos).map(({ label, slots, path }) => {
      const complete = slots.every(({ place }) => pictureAt(person(), place))
      return {
        title: translate(label),
        value: uploadState(complete),
        highlighted: complete,
        open: () => navigateTo(path),
      }
    }),
  ])
}
