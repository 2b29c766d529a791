import type { MessageKey } from '@/core'

export type DialogName =
  'close' | 'photo' | 'error' | 'time-out' | 'camera' | 'permission' | 'refused' | 'settings'

/** "settings" explains how to allow the camera: a web app cannot open the system's settings. */
export type DialogAction = 'retry' | 'back' | 'register' | 'settings'

/** A message key, or a text that is the same in every language. */
type Text = MessageKey | (string & {})

interface Dialog {
  title?: Text
  lines: Text[]
  confirmText?: Text
  cancel: DialogAction
  confirm: DialogAction
}

const tryAgain = { confirmText: 'components.kvFacePopup.tryAgain', cancel: 'back', confirm: 'retry' } as const

export const dialogs: Record<Exclude<DialogName, 'settings'>, Dialog> = {
  close: {
    lines: ['components.kvFacePopup.cancel', 'components.kvFacePopup.cancelTip'],
    cancel: 'retry',
    confirm: 'back',
  },
  photo: {
    title: 'components.kvFacePopup.noPhotoTitle',
    lines: ['components.kvFacePopup.noPhoto', 'components.kvFacePopup.noPhotoTip'],
    cancel: 'back',
    confirm: 'register',
  },
  error: {
    title: 'components.kvFacePopup.errorTitle',
    lines: ['components.kvFacePopup.failedRetry'],
    ...tryAgain,
  },
  'time-out': {
    title: 'components.kvFacePopup.CrashTitle',
    lines: ['components.kvFacePopup.Crash'],
    ...tryAgain,
  },
  camera: {
    title: 'components.kvFacePopup.cannotStart',
    lines: ['pages.exam.components.examFaceCompare.errorTip'],
    ...tryAgain,
  },
  permission: {
    title: '权限受限',
    lines: ['您拒绝了一些权限，可能导致该服务无法正常使用，请授予！'],
    confirmText: '确认',
    cancel: 'back',
    confirm: 'retry',
  },
  refused: {
    title: '权限受限',
    lines: ['您拒绝了一些权限，可能导致该服务无法正常使用，请前往设置！'],
    confirmText: '前往设置',
    cancel: 'back',
    confirm: 'settings',
  },
}
