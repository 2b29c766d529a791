import { until, whenever } from '@vueuse/core'
import { readonly, ref, toValue, type MaybeRefOrGetter, type Ref } from 'vue'

/** In ms. */
const PATIENCE = 1000

/**
 * Whether something may show. What `above` it is still loading would push it from under a finger, so it waits for that,
 * too, but at most a second longer than for itself. Once shown, it stays.
 */
export function useTurn(
  loading: MaybeRefOrGetter<boolean>,
  above: MaybeRefOrGetter<boolean>,
): Readonly<Ref<boolean>> {
  const shown = ref(false)
  async function show() {
    await until(above).toBe(false, { timeout: PATIENCE })
    shown.value = true
  }
  whenever(() => !toValue(loading), show, { immediate: true, once: true })
  return readonly(shown)
}
