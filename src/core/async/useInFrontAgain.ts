import { until } from '@vueuse/core'
import { usePage } from '@/platform'
import { useAlive } from './useAlive'

/**
 * Waits until no other page, such as an enlarged picture, covers the calling one, and tells whether that is still
 * there. Going back or redirecting any earlier would close the wrong page.
 */
export function useInFrontAgain(): () => Promise<boolean> {
  const { inFront } = usePage()
  const alive = useAlive()
  return async () => {
    await until(() => inFront.value || !alive()).toBe(true)
    return alive()
  }
}
