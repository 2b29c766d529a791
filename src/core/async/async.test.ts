/*
 * Holds promises open or moves a fake clock by hand, so that late replies, failures and waits come
 * in a fixed order. The load is driven through stored resolvers; the polls and the turn run on
 * fake timers, advanced with the async calls that let promise callbacks run too.
 */
import { expect, test, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { useLoad } from './useLoad'
import { usePoll } from './usePoll'
import { useTurn } from './useTurn'

test('only the newest load writes, and a failure ends the loading', async () => {
  const replies: { resolve(value: string): void; reject(): void }[] = []
  const load = useLoad(() => new Promise<string>((resolve, reject) => replies.push({ resolve, reject })))
  // The load made at once took replies[0], so this one is replies[1] and is answered first.
  const second = load.reload()
  replies[1]!.resolve('new')
  replies[0]!.resolve('old')
  await second
  const third = load.reload()
  replies[2]!.reject()
  await third
  expect([load.data.value, load.loading.value, load.failed.value]).toEqual(['new', false, true])
})

test('a poll goes on after failures, more slowly, and ends with a refusal', async () => {
  vi.useFakeTimers()
  const step = vi
    .fn()
    .mockRejectedValueOnce(new Error('a lost packet'))
    .mockRejectedValueOnce({ State: 'Error', Message: '', Unanswered: 'read' })
    .mockResolvedValueOnce(false)
    .mockRejectedValue({ State: 'Error', Message: '对战已结束' })
  const onRefusal = vi.fn()
  usePoll(step, 1000, onRefusal).start()
  const calls = []
  // After two failures in a row the pauses are 2000 and 4000 ms; the false answer brings back
  // 1000, and the refusal leaves nothing for the last minute.
  for (const ms of [1999, 1, 3999, 1, 1000, 60_000]) {
    await vi.advanceTimersByTimeAsync(ms)
    calls.push(step.mock.calls.length)
  }
  expect(calls).toEqual([1, 2, 2, 3, 4, 4])
  expect(onRefusal).toHaveBeenCalledOnce()
})

test('a poll never overlaps itself and ends with its component', async () => {
  vi.useFakeTimers()
  // Each step takes 1500 ms, so the second starts at 2500, and its end at 4000 comes after the
  // scope has stopped.
  const step = vi.fn(() => new Promise<boolean>((resolve) => setTimeout(resolve, 1500, false)))
  const scope = effectScope()
  scope.run(() => usePoll(step).start())
  await vi.advanceTimersByTimeAsync(3000)
  scope.stop()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(step).toHaveBeenCalledTimes(2)
})

test.each([
  ['once both are there', 300, 800, 800],
  ['at once when the rest came first', 800, 300, 800],
  ['a second after itself at the latest', 300, Infinity, 1300],
])('shows what belongs below %s, and leaves it there', async (_, own, above, shownAt) => {
  vi.useFakeTimers()
  const [loading, aboveLoading] = [ref(true), ref(true)]
  const shown = useTurn(loading, aboveLoading)
  const times = []
  for (let time = 100; time <= 2000; time += 100) {
    await vi.advanceTimersByTimeAsync(100)
    if (time === own) loading.value = false
    if (time === above) aboveLoading.value = false
    // Loading again must not hide what is shown.
    if (time === 1500) loading.value = aboveLoading.value = true
    await vi.advanceTimersByTimeAsync(0)
    if (shown.value) times.push(time)
  }
  expect([times[0], times.at(-1)]).toEqual([shownAt, 2000])
})
