import { promiseTimeout } from '@vueuse/core'
import { signWhenSlow } from '@/components'
import { useAlive } from '@/core'
import { onReturn } from '@/platform'
import { logbookOfLogin } from './logbookOfLogin'

/** At each return to the page, once the last save of a study page above it has been answered. */
export function onReturnFromStudy(reload: () => unknown) {
  const alive = useAlive()
  onReturn(async () => {
    // The study page is only just closing.
    await promiseTimeout(0)
    await signWhenSlow(logbookOfLogin().settled())
    if (alive()) reload()
  })
}
