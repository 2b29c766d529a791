import { useTimestamp } from '@vueuse/core'
import { computed, ref } from 'vue'
import { useCountdown } from '@/components'

/** An answering page's clock in whole seconds. It reads the time, so a sleeping tab loses none. */
export function useClock(onTimeUp: () => unknown) {
  const countdown = useCountdown(onTimeUp)
  const startedAt = ref<number>()
  // Often enough that no second is seen to be skipped.
  const { timestamp: now, resume } = useTimestamp({ interval: 250, immediate: false, controls: true })

  function secondsAt(time: number) {
    if (startedAt.value === undefined) return countdown.seconds.value
    return Math.max(0, Math.floor((time - startedAt.value) / 1000))
  }

  function countUp() {
    startedAt.value = Date.now()
    resume()
  }

  return {
    seconds: computed(() => secondsAt(now.value)),
    getTime: () => secondsAt(Date.now()),
    countUp,
    /** Also while it runs. The end is raised once. */
    countDown: countdown.start,
  }
}
