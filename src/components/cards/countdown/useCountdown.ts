import { useEventListener } from '@vueuse/core'
import type { ConfigType } from 'dayjs'
import { computed, onScopeDispose, readonly, ref } from 'vue'
import { dayjs, serverNow } from '@/core'
import { clockText, timeParts } from './timeParts'

/** Counts down to an end time. It reads the clock, so it is right at once after the phone has slept. */
export function useCountdown(onEnd?: () => void) {
  const seconds = ref(0)
  const running = ref(false)
  let endTime = 0
  let ended = false
  let disposed = false
  let timer: ReturnType<typeof setTimeout> | undefined

  /** Reads the clock, and waits for the moment when the figure next changes. */
  function read() {
    const left = Math.max(endTime - Date.now(), 0)
    seconds.value = Math.ceil(left / 1000)
    clearTimeout(timer)
    timer = setTimeout(tick, left && (left % 1000 || 1000))
  }

  function tick() {
    if (!running.value) return
    read()
    if (seconds.value > 0) return
    stop()
    ended = true
    onEnd?.()
  }

  /** Starts, or corrects a running count. No time left ends it, unless it has ended already. */
  function start(secondsLeft: number) {
    if (disposed || !Number.isFinite(secondsLeft) || (ended && secondsLeft <= 0)) return
    endTime = Date.now() + secondsLeft * 1000
    ended = false
    running.value = true
    read()
  }

  function stop() {
    clearTimeout(timer)
    running.value = false
  }

  useEventListener(document, 'visibilitychange', tick)
  onScopeDispose(() => {
    disposed = true
    stop()
  })

  return {
    seconds: readonly(seconds),
    parts: computed(() => timeParts(seconds.value)),
    text: computed(() => clockText(seconds.value)),
    running: readonly(running),
    start,
    /** Counts down to a date-time of the server. */
    until: (time: ConfigType) => start(dayjs(time).diff(serverNow()) / 1000),
    stop,
  }
}
