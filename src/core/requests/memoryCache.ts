const entries = new Map<string, { value: unknown; expires: number }>()

export const memoryCache = {
  set(key: string, value: unknown, lifetime: number): void {
    entries.set(key, { value, expires: performance.now() + lifetime })
  },
  get<Value>(key: string): Value | undefined {
    const entry = entries.get(key)
    if (entry && entry.expires > performance.now()) return entry.value as Value
    entries.delete(key)
  },
  delete(key: string): void {
    entries.delete(key)
  },
}

export const inFlightRequests = new Map<string, Promise<unknown>>()

/** Calls that are still under way neither store their reply nor are shared: they may be another user's. */
export function clearCache(): void {
  entries.clear()
  inFlightRequests.clear()
}
