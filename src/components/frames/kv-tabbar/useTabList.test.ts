/*
 * Runs the tab list against a mocked UI setting and a mocked module check, with the rest of
 * `@/core` real. Each call of `tabsWith` sets up the setting, starts a new `useTabList` and waits
 * for its load, while storage carries over between the calls of one test.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { clearStorage } from '@/platform'
import { useTabList } from './useTabList'

const getUISetting = vi.hoisted(() => vi.fn())
vi.mock('@/core', async (original) => ({
  ...(await original<object>()),
  getUISetting,
  checkModule: async (codes?: number[]) => !codes?.includes(340101),
}))

const entries = (...codes: number[]) => codes.map((code) => ({ name: String(code), moduleCode: [code] }))

async function tabsWith(documents?: Record<string, unknown>) {
  // Without documents the read rejects; with them, a key that is not among them reads as null.
  getUISetting.mockImplementation(
    async (key: string) => documents?.[key] ?? (documents ? null : Promise.reject()),
  )
  const tabs = useTabList()
  await flushPromises()
  return tabs.value
}
const idsWith = async (documents?: Record<string, unknown>) => (await tabsWith(documents)).map(({ id }) => id)

beforeEach(() => clearStorage())

it('puts the known and granted module tabs before the last one', async () => {
  const tabs = [...entries(360201, 999999, 340101, 310302), { name: 'no module' }]
  expect(await idsWith({ 'app-tabbar': tabs })).toEqual(['index', 'island', 'course', 'my'])
})

it('shows the default tabs, or the stored ones, when the setting cannot be read', async () => {
  expect(await idsWith()).toEqual(['index', 'my'])
  // This load stores its tabs, and the failing read after it falls back on them.
  await idsWith({ 'app-tabbar': entries(310302) })
  expect(await idsWith()).toEqual(['index', 'course', 'my'])
})

it.each([
  [{ components: ['task'] }, 'OtherPage'],
  [{ components: ['islandMy'] }, 'Page'],
  [{}, 'Page'],
])('with the home layout %j the island tab is of type %s', async (index, type) => {
  // Index 1, because an added tab goes between "index" and "my".
  expect((await tabsWith({ 'app-tabbar': entries(360101), index }))[1]?.type).toBe(type)
})
