import { shallowRef, watch, type Ref } from 'vue'

/**
 * What `fetch` answers for the current key: `undefined` while there is no key, no answer yet, or a failure.
 * An answer for an earlier key is dropped, so a reused row never shows what belonged to its last record.
 */
export function useLookup<Key, Answer>(
  key: () => Key | null | undefined,
  fetch: (key: Key) => Promise<Answer>,
): Readonly<Ref<Answer | undefined>> {
  const answer = shallowRef<Answer>()
  watch(
    key,
    async (current, _, onCleanup) => {
      let stale = false
      onCleanup(() => (stale = true))
      answer.value = undefined
      if (!current) return
      const found = await fetch(current).catch(() => undefined)
      if (!stale) answer.value = found
    },
    { immediate: true },
  )
  return answer
}
