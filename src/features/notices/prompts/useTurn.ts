import { computed, shallowReactive, watch, type Ref } from 'vue'
import { usePage } from '@/platform'

const line = shallowReactive<symbol[]>([])

/** Prompts that come due together show one at a time, and only on the page in front. */
export function useTurn(wanted: Ref<boolean>) {
  const { visible } = usePage()
  const ticket = Symbol()
  watch(
    () => wanted.value && visible.value,
    (waits, _, onCleanup) => {
      if (!waits) return
      line.push(ticket)
      onCleanup(() => line.splice(line.indexOf(ticket), 1))
    },
    { immediate: true },
  )
  return computed(() => line[0] === ticket)
}
