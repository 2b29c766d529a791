import { useIntervalFn } from '@vueuse/core'
import { computed, ref } from 'vue'
import { useCountdown } from '@/components'
import { refreshServerTime } from '@/core'

/** An answering page's clock in whole seconds. The phone's date plays no part in it. */
export function useClock(onTimeUp: (overslept: boolean) => unknown) {
  const countdown = useCountdown(onTimeUp)
  const startedAt = ref<number>()
  const now = ref(0)
  // Often enough that no second is seen to be skipped.
  const { resume } = useIntervalFn(() => (now.value = performance.now()), 250, { immediate: false })

  function secondsAt(time: number) {
    if (startedAt.value === undefined) return countdown.left.value
    return Math.max(0, Math.floor((time - startedAt.value) / 1000))
  }

  function countUp() {
    startedAt.value = performance.now()
    resume()
  }

  /** A time that only the phone keeps. The server's clock is noted, so that a sleep gains nothing. */
  async function allow(seconds: number) {
    countdown.start(seconds)
    const serverTime = await refreshServerTime()
    if (serverTime) countdown.endBy(serverTime + seconds * 1000)
  }

  return {
    /** It counts, up or down. */
    running: computed(() => startedAt.value !== undefined || countdown.running.value),
    /** Missing until it has been told a time. */
    seconds: computed(() => secondsAt(now.value)),
    getTime: () => secondsAt(performance.now()) ?? 0,
    countUp,
    allow,
    /** Also while it runs. The end is raised once. */
    countDown: countdown.start,
  }
}
