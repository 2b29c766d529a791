import { onMounted, onUnmounted } from 'vue'
import { getValue, guid, storeValue } from '@/core'

const mounted = new Set<string>()

/** Keeps the component's id on a stored stack while it is mounted; the result tells whether it is on top. */
export function useFrontmost(key: 'kv-layout-id-list' | 'kv-bar-container-id-list') {
  const id = guid.newid()

  // The stack outlasts the app, and a closed app takes no ids off it.
  function read() {
    const stored = getValue<string[]>(key)
    return Array.isArray(stored) ? stored.filter((other) => mounted.has(other)) : []
  }

  onMounted(() => {
    mounted.add(id)
    storeValue(key, [...read(), id])
  })
  onUnmounted(() => {
    mounted.delete(id)
    storeValue(key, read())
  })

  return () => read().at(-1) === id
}
