import { locale } from '../locale'
import { inFlightRequests, memoryCache } from './memoryCache'
import { postApi, type ApiRequestOptions } from './postApi'

export const DEFAULT_CACHE_SECONDS = 600

export interface CacheOptions {
  seconds?: number
  /** Ask the server even when a reply is cached or on its way. */
  refresh?: boolean
}

// The text itself is the key: it never leaves the app, and needs no digest to be unique.
// The server answers in the language that it is asked in.
const requestCacheKey = (options: ApiRequestOptions) => `request.${locale.value}.${JSON.stringify(options)}`

/** `postApi` through the cache. Replies are kept as JSON text, so every hit is a copy that the caller may change. */
export function cachedApi<Reply = unknown>(
  options: ApiRequestOptions,
  { seconds = DEFAULT_CACHE_SECONDS, refresh = false }: CacheOptions = {},
): Promise<Reply> {
  const key = requestCacheKey(options)
  if (!refresh) {
    const text = memoryCache.get<string>(key)
    if (text !== undefined) return Promise.resolve(JSON.parse(text) as Reply)
    const shared = inFlightRequests.get(key)
    if (shared) return shared as Promise<Reply>
  }

  const call = postApi<Reply>(options)
  // Only the newest call of a key may write, and none that began before the cache was cleared.
  function settle(reply?: Reply) {
    if (inFlightRequests.get(key) !== call) return
    inFlightRequests.delete(key)
    if (reply === undefined) memoryCache.delete(key)
    else memoryCache.set(key, JSON.stringify(reply), seconds * 1000)
  }
  inFlightRequests.set(key, call)
  call.then(settle, () => settle())
  return call
}
