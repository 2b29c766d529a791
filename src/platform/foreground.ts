import { ref } from 'vue'
import { emitEvent } from './events'

export const appInForeground = ref(true)

function setForeground(foreground: boolean) {
  if (appInForeground.value === foreground) return
  appInForeground.value = foreground
  emitEvent(foreground ? 'appShow' : 'appHide')
}

/** Announces the app's coming and going. Closing or reloading the tab counts as going. */
export function watchForeground(): void {
  const follow = () => setForeground(document.visibilityState === 'visible')
  document.addEventListener('visibilitychange', follow)
  window.addEventListener('pageshow', follow)
  window.addEventListener('pagehide', () => setForeground(false))
  emitEvent('appShow')
  // A tab may be opened or restored in the background.
  follow()
}
