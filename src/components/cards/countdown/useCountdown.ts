import { useEventListener } from '@vueuse/core'
import type { ConfigType } from 'dayjs'
import { computed, onScopeDispose, readonly, ref } from 'vue'
import { dayjs, serverNow } from '@/core'
import { onClockBreak } from './onClockBreak'
import { clockText } from './timeParts'

/** A longer wait between two readings was a sleep. */
const LONGEST_TICK = 3000

/**
 * Counts down on a clock that nobody can set. On some phones that clock misses a sleep; `endBy` makes up for it.
 * `overslept` tells that the count did not run out second by second.
 */
export function useCountdown(onEnd?: (overslept: boolean) => void) {
  /** In seconds; missing until it has been told a time. */
  const left = ref<number>()
  const running = ref(false)
  let endTime = 0
  let readAt = 0
  let serverEndTime: number | undefined
  let ended = false
  let disposed = false
  let timer: ReturnType<typeof setTimeout> | undefined

  /** Reads the clock, and waits for the moment when the figure next changes. */
  function read() {
    readAt = performance.now()
    const ms = Math.max(Math.round(endTime - readAt), 0)
    left.value = Math.ceil(ms / 1000)
    clearTimeout(timer)
    timer = setTimeout(tick, ms && (ms % 1000 || 1000))
  }

  function tick() {
    if (!running.value) return
    const overslept = performance.now() - readAt > LONGEST_TICK
    read()
    if (left.value) return
    stop()
    ended = true
    onEnd?.(overslept)
  }

  /** Starts, or corrects a running count. No time left ends it, unless it has ended already. */
  function start(secondsLeft: number) {
    if (disposed || !Number.isFinite(secondsLeft) || (ended && secondsLeft <= 0)) return
    endTime = performance.now() + secondsLeft * 1000
    serverEndTime = undefined
    ended = false
    running.value = true
    read()
  }

  /** The running count ends by this time of the server at the latest. */
  function endBy(time: ConfigType) {
    serverEndTime = dayjs(time).valueOf()
  }

  /** Counts down to a date-time of the server. */
  function until(time: ConfigType) {
    start(dayjs(time).diff(serverNow()) / 1000)
    endBy(time)
  }

  function catchUp(serverTime: number) {
    if (serverEndTime) endTime = Math.min(endTime, performance.now() + serverEndTime - serverTime)
    tick()
  }

  function stop() {
    clearTimeout(timer)
    running.value = false
  }

  useEventListener(document, 'visibilitychange', tick)
  onClockBreak(catchUp, () => running.value && !!serverEndTime)
  onScopeDispose(() => {
    disposed = true
    stop()
  })

  return {
    left: readonly(left),
    seconds: computed(() => left.value ?? 0),
    text: computed(() => clockText(left.value)),
    running: readonly(running),
    start,
    endBy,
    until,
    stop,
  }
}
