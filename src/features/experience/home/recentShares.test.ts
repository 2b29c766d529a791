/*
 * Checks where `recentShares` stops paging and how it sorts, against a fake fetch that slices 200
 * shares made an hour apart.
 */
import { expect, test, vi } from 'vitest'
import type { ExperienceInfo } from '@/api/experience'
import type { PageInfo } from '@/api/records'
import { recentShares } from './recentShares'

const NOW = Date.UTC(2025, 5, 1)
const HOUR = 3_600_000

test('reads only as far as the window reaches, and sorts numbers as numbers', async () => {
  const shares = Array.from(
    { length: 200 },
    (_, age) => ({ CreateTime: new Date(NOW - age * HOUR).toISOString(), ViewNum: age }) as ExperienceInfo,
  )
  const fetch = vi.fn(async ({ CurrentPageIndex = 0, PageSize = 0 }: PageInfo) => ({
    List: shares.slice(CurrentPageIndex * PageSize, (CurrentPageIndex + 1) * PageSize),
    TotalCount: shares.length,
  }))

  const { List } = await recentShares(fetch, NOW - 72 * HOUR, { SortField1: 'ViewNum', SortType1: 'DESC' })

  // The window includes its edge, so ages 0 to 72 give 73 shares: 50 from the first batch and 23
  // from the second.
  expect(List).toEqual(shares.slice(0, 73).reverse())
  expect(fetch).toHaveBeenCalledTimes(2)
})
