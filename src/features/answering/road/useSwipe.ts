import { useEventListener } from '@vueuse/core'
import { ref, type Ref } from 'vue'

/** In px: how far a finger goes before it counts as dragging, and before a quick flick turns the page. */
const SLOP = 10
const FLICK = 30
const FLICK_MS = 300

/** Follows a sideways drag over `area`. Returns its offset, and calls `turn` when it went far or fast enough. */
export function useSwipe(
  area: Readonly<Ref<HTMLElement | null>>,
  turn: (step: 1 | -1) => void,
  enabled = () => true,
) {
  const offset = ref<number>()
  let down: PointerEvent | undefined

  useEventListener(area, 'pointerdown', (event) => {
    // A mouse drags over a field to select its text, and anything drags over a player to seek.
    const reserved = event.pointerType === 'mouse' ? 'video, audio, input, textarea' : 'video, audio'
    if (enabled() && event.isPrimary && !(event.target as Element).closest(reserved)) down = event
  })

  useEventListener('pointermove', (event) => {
    if (event.pointerId !== down?.pointerId) return
    const dx = event.clientX - down.clientX
    const sideways = Math.abs(dx) > Math.max(SLOP, Math.abs(event.clientY - down.clientY))
    if (offset.value === undefined && !sideways) return
    // With the pointer captured, letting go is no tap on the option under it.
    area.value?.setPointerCapture(event.pointerId)
    offset.value = dx
  })

  useEventListener(['pointerup', 'pointercancel'], (event) => {
    if (event.pointerId !== down?.pointerId) return
    const dx = offset.value ?? 0
    const enough = event.timeStamp - down.timeStamp < FLICK_MS ? FLICK : (area.value?.clientWidth ?? 0) / 4
    down = offset.value = undefined
    if (event.type === 'pointerup' && Math.abs(dx) > enough) turn(dx < 0 ? 1 : -1)
  })

  return offset
}
