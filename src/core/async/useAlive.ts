import { tryOnScopeDispose } from '@vueuse/core'

/** Tells, after an `await`, whether the calling component is still there. */
export function useAlive(): () => boolean {
  let alive = true
  tryOnScopeDispose(() => (alive = false))
  return () => alive
}
