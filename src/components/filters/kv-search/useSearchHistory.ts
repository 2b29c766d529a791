import { ref } from 'vue'
import { getValue, storeValue } from '@/core'

/** Earlier searches, newest first. Pages that give the same name share them. */
export function useSearchHistory(name: string) {
  const key = `searchHistory-${name}`
  const stored = getValue<unknown>(key)
  const entries = ref(Array.isArray(stored) ? stored.filter((entry) => typeof entry === 'string') : [])

  function write(next: string[]) {
    entries.value = next
    storeValue(key, next)
  }

  return {
    entries,
    add: (text: string) => write([text, ...entries.value.filter((entry) => entry !== text)]),
    clear: () => write([]),
  }
}
