import { useEventListener } from '@vueuse/core'
import { onMounted, watch, type Ref, type WatchSource } from 'vue'
import { MOUSE_SLOP } from '@/platform'

/** A row that scrolls sideways: a mouse can drag it, and its `.current` child is kept in view. */
export function useScrollingRow(row: Readonly<Ref<HTMLElement | null>>, current: WatchSource) {
  function reveal(behavior: ScrollBehavior) {
    const child = row.value?.querySelector<HTMLElement>('.current')
    if (!row.value || !child) return
    // Ending two thirds across leaves the next one in sight.
    const left = child.offsetLeft + child.offsetWidth - (row.value.clientWidth * 2) / 3
    row.value.scrollTo({ left: Math.min(left, child.offsetLeft), behavior })
  }
  onMounted(() => reveal('instant'))
  watch(current, () => reveal('smooth'), { flush: 'post' })

  let start = { x: 0, left: 0 }
  let dragged = false
  useEventListener(row, 'pointerdown', (event) => {
    start = { x: event.clientX, left: row.value?.scrollLeft ?? 0 }
    dragged = false
  })
  useEventListener(row, 'pointermove', (event) => {
    if (event.pointerType !== 'mouse' || !event.buttons) return
    const distance = start.x - event.clientX
    dragged ||= Math.abs(distance) > MOUSE_SLOP
    if (dragged) row.value?.scrollTo({ left: start.left + distance })
  })
}
