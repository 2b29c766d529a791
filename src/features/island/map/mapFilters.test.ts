/*
 * Tests where the tab for all companies stands and what it counts.
 */
import { expect, it } from 'vitest'
import type { IslandCompanyTab } from '@/api/island'
import { companyTabs } from './mapFilters'

const company = (Id: number | null, TotalCount: number) => ({ Id, TotalCount }) as IslandCompanyTab

it("puts a tab for all in front, unless the server's own stands somewhere", () => {
  // The added tab counts 2 + 3 = 5.
  expect(companyTabs([company(1, 2), company(2, 3)])[0]).toEqual({ id: 'all', count: 5 })
  // A null Id marks the server's own entry, which keeps its place and its 9.
  expect(companyTabs([company(1, 2), company(null, 9)])).toEqual([
    { id: 1, count: 2 },
    { id: 'all', count: 9 },
  ])
})
