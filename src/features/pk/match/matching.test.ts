/*
 * Drives the queue with a mocked server and a faked clock, so that a minute of asking passes at
 * once. realTimer stays in use, since the fake clock replaces the setTimeout beneath it. The tests
 * count the calls of join and endJoin and read the state, which together show when the asking ends
 * and how often the server is told to forget the learner.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { PkJoinResult } from '@/api/pk'
import { realTimer } from '../timer'
import { createMatching } from './matching'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

function setUp() {
  const server = {
    join: vi.fn(async (): Promise<PkJoinResult> => ({ Result: true, WaitCount: 5 })),
    endJoin: vi.fn(),
  }
  const told = { onMatched: vi.fn(), onRefused: vi.fn(), onError: vi.fn() }
  return { server, told, ...createMatching({ server, timer: realTimer, ...told }) }
}

it('goes on after a lost packet', async () => {
  const { server, told, state, start } = setUp()
  server.join.mockRejectedValueOnce(new TypeError('Failed to fetch'))
  start()
  // The first request goes out at once and the second after 1000 ms. The TypeError is no refusal,
  // so onError stays silent.
  await vi.advanceTimersByTimeAsync(1000)
  expect([server.join.mock.calls.length, state.phase, told.onError.mock.calls]).toEqual([2, 'waiting', []])
})

it('gives up at the 61st reply without a group, and starts afresh for a rematch', async () => {
  const { server, state, start, leave } = setUp()
  start()
  // Requests at 0, 1000 and so on up to 59000 ms make 60 replies. The one at 60000 finds the count
  // at 60 and gives up.
  await vi.advanceTimersByTimeAsync(59_000)
  expect(state).toEqual({ phase: 'waiting', count: 60, othersWaiting: 4 })

  await vi.advanceTimersByTimeAsync(9000)
  expect(state.phase).toBe('failed')
  expect(server.join).toHaveBeenCalledTimes(61)
  expect(server.endJoin).toHaveBeenCalledOnce()

  start()
  expect(state).toMatchObject({ phase: 'waiting', count: 0 })
  leave()
  await vi.advanceTimersByTimeAsync(9000)
  expect(server.join).toHaveBeenCalledTimes(62)
  // At leaving, and again after the request that was under way.
  expect(server.endJoin).toHaveBeenCalledTimes(3)
})

it.each([
  ['onRefused', async () => ({ Result: false, Msg: 'no' })],
  ['onError', () => Promise.reject({ State: 'Error', Message: 'no' })],
] as const)('stops asking after %s', async (handler, reply) => {
  const { server, told, state, start } = setUp()
  server.join.mockImplementationOnce(reply)
  start()
  await vi.advanceTimersByTimeAsync(9000)
  // onRefused gets a string and onError the whole rejection; as JSON both contain the message.
  expect(JSON.stringify(told[handler].mock.calls)).toContain('no')
  expect(state).toMatchObject({ phase: 'stopped', count: 1 })
})

it.each([
  { leftEarly: false, matches: 1, withdrawals: 0 },
  { leftEarly: true, matches: 0, withdrawals: 1 },
])('takes a group only while the page is there: %o', async ({ leftEarly, matches, withdrawals }) => {
  const { server, told, start, leave } = setUp()
  server.join.mockResolvedValue({ Result: true, GroupId: 'g' })
  start()
  // Leaving right after the start finds the request still under way: leave withdraws once, and the
  // late reply, which has a group, adds no second withdrawal.
  if (!leftEarly) await vi.advanceTimersByTimeAsync(9000)
  leave()
  await vi.advanceTimersByTimeAsync(9000)
  expect(told.onMatched).toHaveBeenCalledTimes(matches)
  expect(server.endJoin).toHaveBeenCalledTimes(withdrawals)
})
