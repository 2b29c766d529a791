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
  // A number is tried from its start only: a stored document may hold one of thousands of digits.
  return text.replace(/(?<![\d.])(-?[\d.]+)rpx\b/g, 'calc($1 * var(--kv-rpx))')
}

/** How far in px a pressed mouse may stray and still click. */
export const MOUSE_SLOP = 8

/** Lets a mouse do what a finger does. */
export function enableMouseGestures(): void {
  // Vant's gestures listen to touches only.
  if (!('ontouchstart' in window)) void import('@vant/touch-emulator')

  // Unlike a finger, a mouse ends its drag with a click on whatever it had grabbed.
  let press: PointerEvent | undefined
  function dropClickAfterDrag(click: MouseEvent) {
    if (press?.pointerType !== 'mouse' || !click.detail) return
    if (Math.hypot(click.clientX - press.clientX, click.clientY - press.clientY) <= MOUSE_SLOP) return
    click.stopPropagation()
    click.preventDefault()
  }
  window.addEventListener('pointerdown', (event) => (press = event), { capture: true })
  window.addEventListener('click', dropClickAfterDrag, { capture: true })
}
