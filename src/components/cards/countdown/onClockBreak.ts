import { useIntervalFn } from '@vueuse/core'
import { refreshServerTime, useAlive, useOnce } from '@/core'

const TOLERANCE = 2000

const skew = () => Date.now() - performance.now()

/**
 * `performance.now()` cannot be set, but on some phones it stands still during a sleep, while the date goes on.
 * Only the server can tell such a sleep from a date that was set. So whenever the two have parted, the returned
 * function asks for its time; it resolves with that, once.
 */
export function clockBreaks(): () => Promise<number | undefined> {
  let known = skew()
  return async () => {
    const found = skew()
    if (Math.abs(found - known) < TOLERANCE) return
    const serverTime = await refreshServerTime()
    if (serverTime) known = found
    return serverTime
  }
}

/** Gives `hook` the server's time after each break of the clock while `matters`. */
export function onClockBreak(hook: (serverTime: number) => unknown, matters = () => true) {
  const alive = useAlive()
  const newTime = clockBreaks()

  const { run: check } = useOnce(async () => {
    const serverTime = matters() ? await newTime() : undefined
    if (serverTime && alive()) hook(serverTime)
  })
  useIntervalFn(check, 1000)
}
