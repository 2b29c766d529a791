import { useEventListener } from '@vueuse/core'
import type { Ref } from 'vue'

/** More than the footer that stands below the last row. */
const EDGE = 80

interface Handlers {
  onScroll: (top: number, event: Event) => void
  onUpper?: () => void
  onLower: () => void
}

/** Reports each scroll, and each arrival at the top or the end of a scroll area once. */
export function useScrollEdges(
  area: Readonly<Ref<HTMLElement | null>>,
  { onScroll, onUpper, onLower }: Handlers,
) {
  let atUpper = true
  /** The height at which the end was last reported: content that has grown has a new end. */
  let reportedEnd: number | undefined

  function handle(event: Event) {
    const { scrollTop, scrollHeight, clientHeight } = event.currentTarget as HTMLElement
    onScroll(scrollTop, event)

    if (scrollTop <= EDGE && !atUpper) onUpper?.()
    atUpper = scrollTop <= EDGE

    const end = scrollTop > 0 && scrollHeight - scrollTop - clientHeight <= EDGE ? scrollHeight : undefined
    if (end !== undefined && end !== reportedEnd) onLower()
    reportedEnd = end
  }

  useEventListener(area, 'scroll', handle, { passive: true })
}
