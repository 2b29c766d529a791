import type { PropertySelection } from '@/api/categories'
import type { PageInfo } from '@/api/records'
import type { FilterChoice, SectionChoices } from '../../filters/kv-filter-group/filterGroup'
import type { GroupSelection } from '../../filters/kv-swiper/selections'
import type { PageFetch } from '../paged-list/usePagedList'

type ListSort = Pick<PageInfo, 'SortField1' | 'SortType1'>

/** The `type` of what a filter section limits the list to; undefined when it sets no limit ("all"). */
type SectionLimit = FilterChoice['type'] | FilterChoice['type'][] | undefined

export interface ListQuery {
  /** The property search. Its first entry is an empty record on a tab that is no category. */
  Property: PropertySelection[]
  /** For the paging record. */
  sort: ListSort
  /** One for each filter section. */
  filters: SectionLimit[]
  /** The chosen positions of the multiple-choice group. */
  positions: number[]
}

export type CategoryFetch<Item> = (query: ListQuery, page: PageInfo) => ReturnType<PageFetch<Item>>

function limitOf(element: SectionChoices[number] | undefined): SectionLimit {
  if (Array.isArray(element)) return element.map(({ type }) => type)
  return String(element?.type).toLowerCase() === 'all' ? undefined : element?.type
}

/** What a tab's list asks the server for; null when the tab lies outside the chosen categories. */
export function listQuery(selections: GroupSelection[], defaults: ListSort = {}): ListQuery | null {
  const query: ListQuery = { Property: [], sort: defaults, filters: [], positions: [] }
  for (const [index, entry] of selections.entries()) {
    if (entry.type === 'tree') {
      // No categories means "nothing" for the tab's own tree, and "anything" for the others.
      if (index === 0 && entry.selection.Contexts?.length === 0) return null
      if (index === 0 || entry.selection.Contexts) query.Property.push(entry.selection)
    } else if (entry.type === 'sort' && entry.selection) {
      query.sort = { SortField1: entry.selection.Field, SortType1: entry.selection.type }
    } else if (entry.type === 'filter') {
      query.filters.push(...(entry.selection ?? []).map(limitOf))
    } else if (entry.type === 'multi') {
      query.positions = entry.selection ?? []
    }
  }
  return query
}
