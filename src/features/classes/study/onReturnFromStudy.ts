import { useTimeoutFn } from '@vueuse/core'
import { onReturn } from '@/platform'

/** At each return to the page, once the last save of a course's study page has had time to arrive. */
export function onReturnFromStudy(reload: () => unknown) {
  const { start } = useTimeoutFn(reload, 200, { immediate: false })
  onReturn(() => start())
}
