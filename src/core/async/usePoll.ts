import { tryOnScopeDispose } from '@vueuse/core'

/**
 * Runs `step` at once and then `interval` ms after each of its ends, until it returns true, fails, is stopped
 * or the component has gone. After an `await`, `step` asks `current()` before it writes or navigates.
 */
export function usePoll(
  step: (current: () => boolean) => Promise<boolean | void>,
  interval = 1000,
  onError?: (error: unknown) => unknown,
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
    async function tick() {
      try {
        if (!(await step(current)) && current()) timer = setTimeout(tick, interval)
      } catch (error) {
        if (current()) onError?.(error)
      }
    }
    if (!gone) void tick()
  }

  tryOnScopeDispose(() => {
    gone = true
    stop()
  })
  return { start, stop }
}
