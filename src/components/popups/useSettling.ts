import { useTimeoutFn } from '@vueuse/core'
import { ref, watch, type Ref } from 'vue'

/** In ms: whatever comes this soon after a tap is its answer. */
const ANSWER = 1000
const SETTLING = 500

let lastTap = -Infinity
for (const type of ['pointerup', 'keydown'])
  window.addEventListener(type, () => (lastTap = performance.now()), { capture: true, passive: true })

/**
 * True for the first half second of a dialog that has come by itself. It takes no tap then: the finger may be on
 * its way to what the dialog covers.
 */
export function useSettling(shown: Readonly<Ref<boolean>>): Readonly<Ref<boolean>> {
  const settling = ref(false)
  const { start } = useTimeoutFn(() => (settling.value = false), SETTLING, { immediate: false })
  watch(
    shown,
    (open) => {
      if (!open || performance.now() - lastTap < ANSWER) return
      settling.value = true
      start()
    },
    { immediate: true },
  )
  return settling
}
