/*
 * Mounts small components that read `useNow` and counts how often their effect runs again, which
 * shows whether the shared clock ticked without need. The clock lives at module level, so each
 * test unmounts its cards, or they would keep it going in the next one.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ref, watchEffect } from 'vue'
import { dayjs, refreshServerTime, serverNow } from '@/core'
import { PAGE } from '@/platform'
import { useNow } from './useNow'

vi.mock('@/core/lookups')

const HOUR = 3_600_000
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** A card that tells how long it is yet to `time`, and counts how often it has had to look. */
function card(time: number | null, visible = ref(true)) {
  const seen = { looks: 0, now: 0 }
  const setup = () => {
    const now = useNow(() => [time])
    watchEffect(() => (seen.looks++, (seen.now = now.value)))
    return () => null
  }
  // The provided page has only the `visible` ref, through which a test takes a card off the screen
  // without unmounting it.
  const view = mount({ setup }, { global: { provide: { [PAGE as symbol]: { visible } } } })
  return { seen, visible, unmount: () => view.unmount() }
}

test('all cards share one clock, which ticks only when something on screen changes', async () => {
  const start = dayjs(serverNow()).valueOf()
  // Only the first card needs a tick: its span is 30,000 ms above a whole minute, so it changes
  // after 30,001. A past time and a missing one never ask for a timer.
  const cards = [card(start + 2 * HOUR + 30_000), card(start - HOUR), card(null)]
  const { seen, visible } = cards[0]!
  const looks = seen.looks
  await vi.advanceTimersByTimeAsync(29_000)
  expect([seen.looks, vi.getTimerCount()]).toEqual([looks, 1])
  await vi.advanceTimersByTimeAsync(2000)
  expect([seen.looks, seen.now - start]).toEqual([looks + 1, 30_001])

  visible.value = false
  await vi.advanceTimersByTimeAsync(HOUR)
  // Hiding the card may cause one more look; after that the two cards still on screen need no
  // tick.
  expect(seen.looks).toBeLessThanOrEqual(looks + 2)
  visible.value = true
  await vi.advanceTimersByTimeAsync(0)
  // Coming back ticks at once, so the time is current and not the one from before the card was
  // hidden.
  expect(seen.now - start).toBe(HOUR + 31_000)
  cards.forEach(({ unmount }) => unmount())
  // A timer set earlier may still be pending after the unmount. It has to fire, find nothing on
  // screen and set no other.
  await vi.advanceTimersByTimeAsync(HOUR)
  expect(vi.getTimerCount()).toBe(0)
})

test('a date that was set is corrected by the server', async () => {
  // Below an hour the seconds are shown, so a tick falls within the second that the test waits,
  // and each tick compares the clocks.
  const { seen, unmount } = card(serverNow() + HOUR / 2)
  vi.setSystemTime(Date.now() + 24 * HOUR)
  await vi.advanceTimersByTimeAsync(1000)
  expect(refreshServerTime).toHaveBeenCalled()
  expect(seen.now).toBeGreaterThan(0)
  unmount()
})
