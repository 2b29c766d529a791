import type { ConfigType } from 'dayjs'
import { computed, onScopeDispose, ref, watch, type Ref } from 'vue'
import { dayjs, serverNow } from '@/core'
import { usePage } from '@/platform'
import { clockBreaks } from './onClockBreak'

const SECOND = 1000
const MINUTE = 60 * SECOND
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

type Times = () => ConfigType[]

const ticks = ref(0)
/** What is on screen and tells how long it is yet to some times. */
const onScreen = new Set<Times>()
const newTime = clockBreaks()
let timer: ReturnType<typeof setTimeout> | undefined

/** How long the two largest units of a span stay as they are. */
function standsFor(span: number) {
  if (!(span > 0)) return Infinity
  const smallerUnit = span >= DAY ? HOUR : span >= HOUR ? MINUTE : SECOND
  return (span % smallerUnit) + 1
}

function tick() {
  clearTimeout(timer)
  if (!onScreen.size) return
  ticks.value++
  void newTime()
  const now = serverNow()
  const times = [...onScreen].flatMap((shown) => shown())
  const next = Math.min(...times.map((time) => standsFor(dayjs(time ?? null).valueOf() - now)))
  if (next < Infinity) timer = setTimeout(tick, next)
}

watch(() => serverNow() - Date.now(), tick)

/**
 * The server's time, for a component that tells how long it is yet to `times`, in their two largest units. All of
 * them share one clock, and it ticks only when something on screen changes.
 */
export function useNow(times: Times): Readonly<Ref<number>> {
  const { visible } = usePage()
  watch(
    [visible, times],
    () => {
      onScreen[visible.value ? 'add' : 'delete'](times)
      tick()
    },
    { immediate: true },
  )
  onScopeDispose(() => onScreen.delete(times))
  return computed(() => (ticks.value, serverNow()))
}
