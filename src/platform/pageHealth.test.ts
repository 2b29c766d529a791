import { afterEach, expect, test, vi } from 'vitest'
import { pageHealth } from './pageHealth'

afterEach(() => void vi.unstubAllGlobals())

test.each([
  ['sound', 200, undefined],
  ['sound', 405, undefined],
  ['sound', 404, 200],
  ['sound', 'dropped', 200],
  ['failed', 500, 500],
  ['failed', 'dropped', 404],
  ['doubtful', 'dropped', 'dropped'],
])('a page is %s whose server answers HEAD with %s and GET with %s', async (health, head, get) => {
  const answer = vi.fn(async (_: string, { method }: RequestInit) => {
    const status = method === 'HEAD' ? head : get
    if (typeof status !== 'number') throw new TypeError('Failed to fetch')
    return new Response(null, { status })
  })
  vi.stubGlobal('fetch', answer)
  expect(await pageHealth('https://lessons.example/1')).toBe(health)
})
