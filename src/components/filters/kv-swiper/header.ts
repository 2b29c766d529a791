/*
 * Turns category trees and the owner's options into the tabs and the filter groups of a list
 * header. The tabs come from a single tree, while every tree passed in yields one tree group. Both
 * functions build plain data and keep no state, so they must run again when the trees or options
 * change.
 */
import type { PropertyNode, PropertyTree } from '@/api/categories'
import { NIL_GUID } from '@/api/records'
import { t, topCategories } from '@/core'
import { toCategory } from '../kv-filter-group/choices'
import type {
  FilterGroup,
  FilterSection,
  SectionChoices,
  SortChoice,
  SortField,
} from '../kv-filter-group/filterGroup'
import type { HeaderTab } from '../kv-tabs/tab'

export interface TabOptions {
  /** No category tabs: only those of `unshiftList` and `pushList`. */
  customTab?: boolean
  /** A recommend tab in front of the category tabs. */
  headText?: { show: boolean; default?: string; Id?: string }
  unshiftList?: readonly HeaderTab[]
  pushList?: readonly HeaderTab[]
  /** Whether the category tabs end with the unclassified one. */
  showNoCategory?: boolean
}

export interface GroupOptions {
  sortList?: SortField[]
  sortName?: string
  sortListSelection?: SortChoice
  filterList?: FilterSection[]
  filterName?: string
  filterListSelection?: SectionChoices
}

/**
 * Built anew on each call, so the name is translated at that moment and no node is shared between
 * lists.
 */
const unclassified = (): PropertyNode => ({ Id: NIL_GUID, Name: t('kv.kvPropertyText.unClassify') })

export function headerTabs(tree: PropertyTree | undefined, options: TabOptions): HeaderTab[] {
  const { customTab, headText, unshiftList = [], pushList = [], showNoCategory = true } = options
  const categories = customTab ? [] : topCategories(tree).map(toCategory)
  // Extra tabs depend on real categories: with `customTab` or a tree without categories, neither
  // the unclassified nor the recommend tab is added.
  if (categories.length && showNoCategory) categories.push(unclassified())
  if (categories.length && headText?.show) {
    categories.unshift({
      Id: headText.Id || 'recommend',
      Name: headText.default || t('kv.kvHanderFilter.recommend'),
    })
  }
  return [...unshiftList, ...categories, ...pushList]
}

export function headerGroups(trees: PropertyTree[], options: GroupOptions): FilterGroup[] {
  // Without trees there are no sort or filter groups either, even if the options carry their
  // lists.
  if (!trees.length) return []
  // The groups keep the order of `trees`, which `groupSelections` relies on when it pairs them by
  // position.
  const groups = trees.map((tree): FilterGroup => ({
    type: 'tree',
    id: tree.PropertyId,
    name: tree.PropertyName,
    list: [...topCategories(tree), unclassified()],
    selection: [],
  }))
  if (options.sortList?.length) {
    const name = options.sortName || t('kv.kvHanderFilter.sortName')
    groups.push({ type: 'sort', name, list: options.sortList, selection: options.sortListSelection })
  }
  if (options.filterList?.length) {
    const name = options.filterName || t('kv.kvHanderFilter.filterName')
    groups.push({ type: 'filter', name, list: options.filterList, selection: options.filterListSelection })
  }
  return groups
}
