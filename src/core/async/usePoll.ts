import { tryOnScopeDispose } from '@vueuse/core'
import { isRefusal } from '../requests/apiError'

/** In intervals: how long a poll waits at most while its steps fail. */
const LONGEST_PAUSE = 10

/**
 * Runs `step` at once and then `interval` ms after each of its ends, until it returns true, the server refuses it,
 * it is stopped or the component has gone. Any other failure is no answer: the next step comes, a little later each
 * time. After an `await`, `step` asks `current()` before it writes or navigates.
 */
export function usePoll(
  step: (current: () => boolean) => Promise<boolean | void>,
  interval = 1000,
  onRefusal?: (error: unknown) => unknown,
) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let round = 0
  let gone = false

  function stop() {
    round++
    clearTimeout(timer)
  }

  function start() {
    stop()
    const mine = round
    const current = () => mine === round
    let pause = 1
    async function tick() {
      try {
        if (await step(current)) return
        pause = 1
      } catch (error) {
        if (isRefusal(error)) return current() && onRefusal?.(error)
        pause = Math.min(pause * 2, LONGEST_PAUSE)
      }
      if (current()) timer = setTimeout(tick, pause * interval)
    }
    if (!gone) void tick()
  }

  tryOnScopeDispose(() => {
    gone = true
    stop()
  })
  return { start, stop }
}
