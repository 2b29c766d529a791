import { useEventListener, useWakeLock } from '@vueuse/core'
import { onScopeDispose, watch, type Ref } from 'vue'

const ignore = () => {}

/** Keeps the screen on while `wanted`, where the phone allows it. */
export function useScreenAwake(wanted: () => boolean): void {
  const lock = useWakeLock()
  let alive = true
  async function follow() {
    if (alive && wanted()) await lock.request('screen')
    // The wish may have ended while the lock was being granted.
    if (!alive || !wanted()) await lock.release()
  }
  watch(wanted, () => follow().catch(ignore), { immediate: true })
  onScopeDispose(() => {
    alive = false
    follow().catch(ignore)
  })
}

/**
 * Shows the element on the whole screen while `active`, and clears `active` when the phone ends that.
 * An iPhone has no such mode, so the element must also fill its page by itself.
 */
export function useFullScreen(
  element: Readonly<Ref<HTMLElement | null>>,
  active: Ref<boolean>,
  orientation: 'landscape' | 'portrait-primary',
): void {
  const owned = () => !!element.value && document.fullscreenElement === element.value

  async function follow() {
    if (active.value) {
      await element.value?.requestFullscreen()
      await (screen.orientation as ScreenOrientation & { lock(to: string): Promise<void> }).lock(orientation)
    } else if (owned()) {
      // This also frees the orientation.
      await document.exitFullscreen()
    }
  }

  watch(active, () => follow().catch(ignore), { flush: 'post' })
  useEventListener(element, 'fullscreenchange', () => {
    if (!document.fullscreenElement) active.value = false
    else if (!active.value) follow().catch(ignore)
  })
}
