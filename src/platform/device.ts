import { useEventListener } from '@vueuse/core'
import { ref } from 'vue'

function detectPlatform() {
  const agent = navigator.userAgent
  if (/Android/i.test(agent)) return 'android'
  // An iPad calls itself a Macintosh.
  if (/iPhone|iPad|iPod/.test(agent) || (/Macintosh/.test(agent) && navigator.maxTouchPoints > 1))
    return 'ios'
  return 'other'
}

export const platformName = detectPlatform()

/** "none" without a network; otherwise what the browser knows ("wifi", "cellular"), or "unknown". */
export function getNetworkType(): string {
  if (!navigator.onLine) return 'none'
  return (navigator as { connection?: { type?: string } }).connection?.type ?? 'unknown'
}

/** The height in px that the soft keyboard covers. */
export function useKeyboardHeight() {
  const height = ref(0)
  const viewport = window.visualViewport
  useEventListener(viewport, 'resize', () => {
    if (viewport)
      height.value = Math.max(0, Math.round(window.innerHeight - viewport.height * viewport.scale))
  })
  return height
}

/** A CSS length for a number of rpx, or for a text that holds rpx lengths. */
export function rpx(size: number | string): string {
  const text = typeof size === 'number' ? `${size}rpx` : size
  return text.replace(/(-?\d*\.?\d+)rpx\b/g, 'calc($1 * var(--kv-rpx))')
}

/** Vant's gestures listen to touches only; a mouse gets them translated. */
export function enableMouseGestures(): void {
  if (!('ontouchstart' in window)) void import('@vant/touch-emulator')
}
