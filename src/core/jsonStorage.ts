import { computed, type WritableComputedRef } from 'vue'
import { readStorage, removeStorage, writeStorage } from '@/platform'

function demand(key: string) {
  if (!key) throw new Error('key empty')
}

/** An absent value removes the key. False when the phone has no room for it. */
export function storeValue(key: string, value: unknown, options?: { lasting?: boolean }): boolean {
  demand(key)
  try {
    if (value == null) removeStorage(key)
    else writeStorage(key, JSON.stringify(value), options)
    return true
  } catch {
    return false
  }
}

/** Null for a missing or damaged value. Reading is reactive. */
export function getValue<Value>(key: string): Value | null {
  demand(key)
  try {
    return JSON.parse(readStorage(key) ?? 'null') as Value | null
  } catch {
    return null
  }
}

/** A stored value as a ref. Assign a whole value: a change inside an object is not written. */
export function useStored<Value>(key: string, fallback: Value): WritableComputedRef<Value> {
  return computed({
    get: () => getValue<Value>(key) ?? fallback,
    set: (value) => storeValue(key, value),
  })
}
