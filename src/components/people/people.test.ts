/*
 * Tests the batched lookups, and the portrait built on them, with a faked request and a faked
 * clock. Time passes only when a test advances it, so the 50 ms window can be hit exactly.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { clearCache } from '@/core'
import KvPortrait from './kv-portrait/KvPortrait.vue'
import { getPeopleShow } from './lookups'

/**
 * `lookups.ts` calls `wrap` while it loads, so the mock must exist before the imports run.
 */
const request = vi.hoisted(() => vi.fn())
vi.mock('@/core', async (original) => ({
  ...(await original<object>()),
  wrap: () => request,
  getFileUrl: async ({ fileId }: { fileId: string }) => `/files/${fileId}`,
}))

const staff = [
  { UserId: 1, Realname: '林', Portrait: 'lin' },
  { UserId: 2, Realname: '赵', Portrait: '' },
]

beforeEach(() => {
  vi.useFakeTimers()
  // The cache outlives a test, and a kept answer would spare the next one its request.
  clearCache()
  request.mockReset().mockResolvedValue({ List: staff })
})
afterEach(() => void vi.useRealTimers())

/**
 * Turns a failure into its `State`, so that names and errors can be compared in one list.
 */
const nameOf = (UserId: number | string) =>
  getPeopleShow({ UserId }).then(
    ({ Info }) => Info.Realname,
    (error) => error.State,
  )

test('calls within 50 ms of the first share a request, and its answers are kept', async () => {
  const names = [1, '1', 0, 9].map(nameOf)
  await vi.advanceTimersByTimeAsync(40)
  // At 40 ms the window is still open, and the next 10 ms close it.
  names.push(nameOf(2))
  await vi.advanceTimersByTimeAsync(10)
  expect(await Promise.all(names)).toEqual(['林', '林', 'NotFound', 'NotFound', '赵'])

  const again = [2, 9].map(nameOf)
  await vi.advanceTimersByTimeAsync(50)
  expect(await Promise.all(again)).toEqual(['赵', 'NotFound'])
  // One request serves both rounds: the double 1 is merged, 0 is left out, and even the missing 9
  // is not asked for again.
  expect(request.mock.calls).toEqual([[{ List: [1, 9, 2] }]])
})

test('a failed batch fails each of its calls', async () => {
  request.mockRejectedValue({ State: 'Error' })
  const names = [1, 2].map(nameOf)
  await vi.advanceTimersByTimeAsync(50)
  expect(await Promise.all(names)).toEqual(['Error', 'Error'])
})

test("a portrait never keeps the previous person's picture", async () => {
  const portrait = mount(KvPortrait)
  async function shownFor(userId: number) {
    await portrait.setProps({ userId })
    await vi.advanceTimersByTimeAsync(50)
    return portrait.attributes('src')
  }
  expect(await shownFor(1)).toBe('/files/lin')
  await portrait.trigger('error')
  expect(portrait.attributes('src')).toContain('error.gif')
  // Person 2 has no portrait, so neither the first person's picture nor the error picture may
  // remain.
  expect(await shownFor(2)).toContain('male.png')
})
