/*
 * Drives the countdown with fake timers, so minutes pass at once and each reading falls on a known
 * millisecond. A mock callback records how often the count ended and whether it was overslept. The
 * later tests pull the clocks apart: one moves only `performance.now()`, another only the date,
 * with queued server replies to decide between them. The last two check the splitting and
 * formatting of spans without any timer.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { refreshServerTime } from '@/core'
import { clockText, timeBetween } from './timeParts'
import { useCountdown } from './useCountdown'

vi.mock('@/core/lookups')

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  // Takes the spy off `performance.now()` that the sleep test leaves behind; the reset then clears
  // calls and queued replies, without which the exact count of server requests would carry over
  // between cases.
  vi.restoreAllMocks()
  vi.resetAllMocks()
  vi.useRealTimers()
})

function setUp() {
  const onEnd = vi.fn()
  const scope = effectScope()
  // The composable registers its clean-up on the active scope, so it has to run inside one;
  // stopping that scope later plays the part of an unmount.
  return { onEnd, scope, clock: scope.run(() => useCountdown(onEnd))! }
}

test('ends on time and once, even when told again that no time is left', () => {
  const { clock, onEnd } = setUp()
  clock.start(61)
  expect(clock.text.value).toBe('01:01')
  // Readings fall on whole seconds: the one at 60,000 ms shows 1, and the next is due at 61,000
  // ms. One millisecond before that, nothing may have ended yet.
  vi.advanceTimersByTime(60_999)
  expect([clock.seconds.value, onEnd.mock.calls.length]).toEqual([1, 0])
  vi.advanceTimersByTime(1)
  expect(onEnd).toHaveBeenCalledOnce()

  // A count that has ended ignores zero or less, so a repeated "no time left" does not call
  // `onEnd` again.
  clock.start(0)
  vi.advanceTimersByTime(5000)
  expect(onEnd).toHaveBeenCalledOnce()
  expect(clock.running.value).toBe(false)
})

test('takes a new time while it runs and after its end', () => {
  const { clock, onEnd } = setUp()
  clock.start(5)
  clock.start(20)
  vi.advanceTimersByTime(10_000)
  expect(clock.seconds.value).toBe(10)
  // Here the count is still running with 10 seconds left, so a negative time ends it through a
  // timer of 0 ms. That is the first call of `onEnd`; the new start of 2 seconds leads to the
  // second.
  clock.start(-3)
  vi.advanceTimersByTime(1)
  clock.start(2)
  vi.advanceTimersByTime(2000)
  expect(onEnd).toHaveBeenCalledTimes(2)
})

test('is right as soon as the phone wakes, and tells that it has overslept', () => {
  const { clock, onEnd } = setUp()
  const sleep = (ms: number) => {
    // Moves the clock on without firing a timer, as in a sleep. The argument reads the spy itself,
    // so a second sleep adds to the first: 500,000, then 1,000,000 ms.
    vi.spyOn(performance, 'now').mockReturnValue(performance.now() + ms)
    document.dispatchEvent(new Event('visibilitychange'))
  }
  clock.start(600)
  sleep(500_000)
  expect(clock.seconds.value).toBe(100)
  sleep(500_000)
  expect([clock.seconds.value, onEnd.mock.calls]).toEqual([0, [[true]]])
})

test.each([
  { what: 'a date set ahead', date: 3600, server: 0, left: 597 },
  { what: 'a date set back', date: -3600, server: 0, left: 597 },
  { what: 'a sleep that only the date has seen', date: 500, server: 500, left: 97 },
  { what: 'such a sleep and a date set back', date: -100, server: 500, left: 97 },
  { what: 'a server whose reply is old', date: 500, server: -60, left: 597 },
])('after $what the server decides, once it answers', async ({ date, server, left }) => {
  const { clock } = setUp()
  const start = Date.now()
  clock.until(start + 600_000)
  // The first request gets no time, so the break stays open and is asked about again a second
  // later. The second reply comes 2 seconds in, hence the 2 in its value. With a server 500
  // seconds ahead, 600 - 502 = 98 are left then, and 97 at the check. A reply 60 seconds behind
  // would give 658, but a correction can only shorten the count.
  vi.mocked(refreshServerTime)
    .mockResolvedValueOnce(undefined)
    .mockResolvedValueOnce(start + (2 + server) * 1000)
  vi.setSystemTime(start + date * 1000)
  await vi.advanceTimersByTimeAsync(3000)
  expect(clock.seconds.value).toBe(left)
  // Once a time has arrived the new offset is taken as known, so the third second asks nothing.
  expect(refreshServerTime).toHaveBeenCalledTimes(2)
})

test('ends with its component, and a late reply cannot start it again', () => {
  const { clock, onEnd, scope } = setUp()
  clock.start(1)
  scope.stop()
  // Disposal makes `start` return before it sets a timer.
  clock.start(1)
  vi.advanceTimersByTime(5000)
  expect(onEnd).not.toHaveBeenCalled()
})

test.each([
  ['2025-03-02T14:03:04', { days: 1, hours: 2, minutes: 3, seconds: 4, value: 93784 }],
  ['2025-03-01T11:58:30', { days: 0, hours: 0, minutes: -1, seconds: -30, value: -90 }],
])('the parts from noon to %s', (to, parts) => {
  // Each part is cut towards zero: -90 seconds give -1 minute and -30 seconds, and the hours must
  // be 0 rather than -0, which `toEqual` tells apart.
  expect(timeBetween('2025-03-01T12:00:00', to)).toEqual(parts)
})

test('a clock shows hours when needed or asked for', () => {
  const texts = [clockText(-5), clockText(90_061), clockText(59, true), clockText(5400, false)]
  expect(texts).toEqual(['00:00', '25:01:01', '00:00:59', '90:00'])
})
