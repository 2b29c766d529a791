import { useIntervalFn } from '@vueuse/core'
import { refreshServerTime, useAlive, useOnce } from '@/core'

const TOLERANCE = 2000

const skew = () => Date.now() - performance.now()

/**
 * `performance.now()` cannot be set, but on some phones it stands still during a sleep, while the date goes on.
 * Only the server can tell such a sleep from a date that was set. So whenever the two have parted while
 * `matters`, its time is asked for until it answers, and given to `hook`.
 */
export function onClockBreak(hook: (serverTime: number) => unknown, matters = () => true) {
  const alive = useAlive()
  let known = skew()

  const { run: check } = useOnce(async () => {
    const found = skew()
    if (!matters() || Math.abs(found - known) < TOLERANCE) return
    const serverTime = await refreshServerTime()
    if (!serverTime || !alive()) return
    known = found
    hook(serverTime)
  })
  useIntervalFn(check, 1000)
}
