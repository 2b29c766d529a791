import { tryOnScopeDispose } from '@vueuse/core'
import { ref, shallowRef, type Ref } from 'vue'
import { failureOf, type LoadFailure } from '../requests/apiError'

interface LoadOptions<Data> {
  /** Load at once. Pass false to load from `onShow` or a watcher. */
  immediate?: boolean
  /** Runs only for the newest load, after `data` is set. */
  onData?: (data: Data) => unknown
  /** A failure is silent without it. `data` keeps what it held. */
  onError?: (error: unknown) => unknown
}

/** One request as state. Only the newest load may write, and none after the component has gone. */
export function useLoad<Data>(
  fetch: () => Promise<Data>,
  { immediate = true, onData, onError }: LoadOptions<NonNullable<Data>> = {},
) {
  const data = ref() as Ref<NonNullable<Data> | undefined>
  const loading = ref(false)
  const failed = shallowRef<LoadFailure>(false)
  let newest = 0

  /** Never rejects. */
  async function reload(): Promise<void> {
    const mine = ++newest
    loading.value = true
    try {
      const reply = await fetch()
      if (mine !== newest) return
      data.value = reply ?? undefined
      failed.value = false
      if (data.value !== undefined) onData?.(data.value)
    } catch (error) {
      if (mine !== newest) return
      failed.value = failureOf(error)
      onError?.(error)
    } finally {
      if (mine === newest) loading.value = false
    }
  }

  tryOnScopeDispose(() => newest++)
  if (immediate) void reload()
  return { data, loading, failed, reload }
}
