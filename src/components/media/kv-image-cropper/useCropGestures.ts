/*
 * Turns pointer and wheel events into new crops. A press records where the pointer is and may
 * begin a corner drag, each move replaces `crop` through `dragCorner` or `movePicture`, and the
 * release of the last pointer starts the timer that refits the frame. `fingers` and `drag` carry
 * the state between these calls, so a move without an earlier press does nothing.
 */
import { useTimeoutFn } from '@vueuse/core'
import { ref, type Ref } from 'vue'
import { dragCorner, movePicture, refit, type Corner, type Crop, type Point, type Size } from './geometry'

const REFIT_DELAY = 100
const ZOOM_PER_WHEEL_PIXEL = 1.002

const midpoint = (a: Point, b: Point) => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 })
const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y)

/** One finger moves the picture or drags a corner; two fingers, or the wheel, zoom. */
export function useCropGestures(crop: Ref<Crop | undefined>, area: Size) {
  const fingers = new Map<number, Point>()
  /** True from a touch until the frame is fitted back. */
  const handled = ref(false)
  /** Measured from where the drag began, so that the corner stays under a finger that went past an edge. */
  let drag: { corner: Corner; crop: Crop; from: Point } | undefined

  const settle = useTimeoutFn(
    () => {
      handled.value = false
      crop.value &&= refit(crop.value, area)
    },
    REFIT_DELAY,
    { immediate: false },
  )

  // Measured from the top left of the element that the listener sits on.
  function pointOf(event: MouseEvent): Point {
    const { left, top } = (event.currentTarget as Element).getBoundingClientRect()
    return { x: event.clientX - left, y: event.clientY - top }
  }

  function press(event: PointerEvent, corner?: Corner) {
    if (!crop.value) return
    const from = pointOf(event)
    ;(event.currentTarget as Element).setPointerCapture(event.pointerId)
    // Only the first finger can take a corner. A second one ends the drag, and the two then zoom.
    drag = corner && !fingers.size ? { corner, crop: crop.value, from } : undefined
    fingers.set(event.pointerId, from)
    settle.stop()
    handled.value = true
  }

  function move(event: PointerEvent) {
    const from = fingers.get(event.pointerId)
    if (!from || !crop.value) return
    const to = pointOf(event)
    // Points are told apart by identity, so this search must come before the new point is stored.
    const other = [...fingers.values()].find((finger) => finger !== from)
    fingers.set(event.pointerId, to)
    if (drag) {
      crop.value = dragCorner(drag.crop, drag.corner, { x: to.x - drag.from.x, y: to.y - drag.from.y }, area)
    } else if (other) {
      // Fingers that go from 100 to 150 pixels apart zoom by 1.5. Two at the same place give 0 /
      // 0, and `zoom || 1` then leaves the size alone.
      const zoom = distance(to, other) / distance(from, other)
      crop.value = movePicture(crop.value, midpoint(from, other), midpoint(to, other), zoom || 1)
    } else {
      crop.value = movePicture(crop.value, from, to)
    }
  }

  function release(event: PointerEvent) {
    // `delete` is false for a pointer already gone, so a second event for it does not start the
    // timer again.
    if (fingers.delete(event.pointerId) && !fingers.size) settle.start()
  }

  function wheel(event: WheelEvent) {
    const point = pointOf(event)
    // A `deltaY` of -100 enlarges by 1.002 ** 100, about 1.22, and 100 shrinks by the same factor.
    crop.value &&= movePicture(crop.value, point, point, ZOOM_PER_WHEEL_PIXEL ** -event.deltaY)
  }

  return { handled, press, move, release, wheel }
}
