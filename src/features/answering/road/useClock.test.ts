/*
 * Checks that useClock goes by elapsed time, not by counted ticks or the date, and raises its end
 * once.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { useClock } from './useClock'

beforeEach(() => vi.useFakeTimers())
afterEach(() => {
  vi.restoreAllMocks()
  vi.useRealTimers()
})

/**
 * Moves performance.now ahead without firing timers, then signals the tab's return so the clock
 * reads it again.
 */
function sleep(seconds: number) {
  vi.spyOn(performance, 'now').mockReturnValue(performance.now() + seconds * 1000)
  document.dispatchEvent(new Event('visibilitychange'))
}

it('stands still until started, and counts the time that the tab slept but no change of date', () => {
  const clock = effectScope().run(() => useClock(() => {}))!
  vi.advanceTimersByTime(5000)
  clock.countUp()
  vi.advanceTimersByTime(2500)
  expect(clock.seconds.value).toBe(2)
  vi.setSystemTime(0)
  sleep(3723)
  // 2.5 seconds run and 3723 slept make 3725.5, rounded down.
  expect(clock.getTime()).toBe(3725)
})

it('takes a new time while it runs, and raises its end once', () => {
  const onTimeUp = vi.fn()
  const clock = effectScope().run(() => useClock(onTimeUp))!
  clock.countDown(5)
  vi.advanceTimersByTime(4999)
  // A countdown rounds up: 1 ms left still shows 1.
  expect(clock.seconds.value).toBe(1)
  clock.countDown(60)
  vi.advanceTimersByTime(10_000)
  expect([clock.seconds.value, onTimeUp.mock.calls.length]).toEqual([50, 0])
  // Far beyond the 50 seconds left, yet the time stops at 0.
  sleep(600)
  expect([clock.getTime(), onTimeUp.mock.calls.length]).toEqual([0, 1])
  sleep(5)
  vi.advanceTimersByTime(5000)
  expect(onTimeUp).toHaveBeenCalledOnce()
})
