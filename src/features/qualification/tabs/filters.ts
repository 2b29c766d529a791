/*
 * Builds the sort and filter groups of the qualification tabs and reads the chosen states back
 * from them. The same code for "all" is written into the group and looked for in the selection.
 */
import type { SortType } from '@/api/records'
import { sortChoice, type SectionsGroup, type SortField, type SortGroup } from '@/components'
import { t, type MessageKey } from '@/core'
import { TEXTS } from './compliance'

/**
 * It must differ from every state code, or choosing that state would lift the filter.
 */
const ALL = -1

export function sortGroup(list: SortField[], field: SortField, direction: SortType): SortGroup {
  const defaultSelection = sortChoice(field, direction)
  return { type: 'sort', name: defaultSelection.name, list, defaultSelection }
}

export function stateGroup(title: MessageKey, states: [code: number, name: MessageKey][]): SectionsGroup {
  const all = { type: ALL, name: t(`${TEXTS}.certificate.all`) }
  const children = [all, ...states.map(([type, name]) => ({ type, name: t(name) }))]
  return {
    type: 'filter',
    name: t('kv.kvHanderFilter.filterName'),
    list: [{ name: t(title), type: 'state', multi: true, children }],
  }
}

/** In the order in which they were chosen, up to "all". None stands for all. */
export function chosenStates(group?: SectionsGroup) {
  const codes = (group?.selection ?? []).flat().map(({ type }) => Number(type))
  // A selection of 3, -1, 0 gives just 3, and -1 alone gives an empty list.
  return codes.includes(ALL) ? codes.slice(0, codes.indexOf(ALL)) : codes
}
