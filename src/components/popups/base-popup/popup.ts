import type { Ref } from 'vue'

export type PopupType = 'center' | 'dialog' | 'bottom' | 'top' | 'right'

export interface PopupChange {
  show: boolean
  type: PopupType
}

/** How a popup was closed from outside its content. */
export type Dismissal = 'mask' | 'back'

declare global {
  interface AppEvents {
    'popup-open': PopupType
    'popup-close': void
  }
}

/** The methods that every popup offers beside `v-model:open`. */
export function popupMethods(shown: Ref<boolean>) {
  return {
    open: () => void (shown.value = true),
    close: () => void (shown.value = false),
  }
}
