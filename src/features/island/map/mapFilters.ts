import type { IslandCategory, IslandCompanyTab, IslandFilter } from '@/api/island'
import { sum, t } from '@/core'
import { getGroupInfoList, getTypes } from '../requests'

export interface CompanyTab {
  id: number | 'all'
  count: number
}

/** The server's own entry for all companies keeps its place; without one, such a tab comes first. */
export function companyTabs(companies: IslandCompanyTab[]): CompanyTab[] {
  const tabs = companies.map(({ Id, TotalCount }): CompanyTab => ({
    id: Id || 'all',
    count: TotalCount ?? 0,
  }))
  if (tabs.some(({ id }) => id === 'all')) return tabs
  return [{ id: 'all', count: sum(tabs.map(({ count }) => count)) }, ...tabs]
}

export function companyScope(
  tab: CompanyTab['id'],
  root: number,
): Pick<IslandFilter, 'CompanyId' | 'IsCurrent'> {
  return { CompanyId: tab === 'all' ? root : tab, IsCurrent: tab === root }
}

/** Categories go by the names that the customer gave the groups, where those can be had. */
export async function getCategories(): Promise<IslandCategory[]> {
  const { List } = await getTypes({})
  const groups = List.some(({ Id }) => Id)
    ? await getGroupInfoList({ Type: 'Equipment' }).catch(() => null)
    : null
  return List.map(({ Id, Name }) => {
    if (!Id) return { Id, Name: t('global.all') }
    const group = groups?.List?.find((each) => String(each.Id) === String(Id))
    return { Id, Name: group ? (group.Name ?? '') : Name }
  })
}
