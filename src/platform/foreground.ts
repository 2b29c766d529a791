import { nextTick, ref } from 'vue'
import { emitEvent } from './events'

export const appInForeground = ref(true)

function setForeground(foreground: boolean) {
  if (appInForeground.value === foreground) return
  appInForeground.value = foreground
  emitEvent(foreground ? 'appShow' : 'appHide')
}

/** The system's camera, opened by the app, may send it to the background. The user has not left it by that. */
export const atCamera = ref(false)

function follow() {
  const visible = document.visibilityState === 'visible'
  setForeground(visible)
  // Not every phone tells of a camera that was closed without a picture.
  if (visible) atCamera.value = false
}

/** For what takes the user out of the open pages as surely as leaving the app does: they are told the same. */
export async function asIfLeft(closePages: () => Promise<unknown>): Promise<void> {
  setForeground(false)
  await closePages()
  await nextTick()
  follow()
}

/** Announces the app's coming and going. Closing or reloading the tab counts as going. */
export function watchForeground(): void {
  document.addEventListener('visibilitychange', follow)
  window.addEventListener('pageshow', follow)
  window.addEventListener('pagehide', () => setForeground(false))
  emitEvent('appShow')
  // A tab may be opened or restored in the background.
  follow()
}
