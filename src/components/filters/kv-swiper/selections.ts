import type { PropertySelection, PropertyTree } from '@/api/categories'
import { chosenCategories, toCategory } from '../kv-filter-group/choices'
import type { FilterGroup, PanelGroup, TreeGroup } from '../kv-filter-group/filterGroup'

type Unchanged<Group> = Group extends PanelGroup ? Pick<Group, 'type' | 'selection'> : never

/** What one group of the filter bar asks of a tab's list. */
export type GroupSelection =
  | { type: 'tree'; selection: PropertySelection }
  | Unchanged<Exclude<PanelGroup, TreeGroup>>
  | { type: 'other' }

const isTree = (group: FilterGroup) => group.type === 'tree'

export const propertyOf = (tree?: PropertyTree): PropertySelection =>
  tree ? { Id: tree.PropertyId, Name: tree.PropertyName } : {}

/** The categories of the first tree that a tab lists: none when empty, any when undefined. */
function tabCategories({ list, selection = [] }: TreeGroup, tabId: string) {
  if (!selection.length) {
    const category = list.find(({ Id }) => Id === tabId)
    return category && [toCategory(category)]
  }
  const own = selection.filter(({ Id }) => Id === tabId)
  return chosenCategories(!own.length && tabId.toLowerCase() === 'all' ? selection : own)
}

export function groupSelections(
  groups: FilterGroup[],
  trees: PropertyTree[],
  tabId: string,
): GroupSelection[] {
  const treeGroups = groups.filter(isTree)
  return groups.map((group) => {
    if (group.type === 'other') return { type: 'other' }
    if (group.type !== 'tree') return { type: group.type, selection: group.selection } as GroupSelection
    const number = treeGroups.indexOf(group)
    const Contexts = number === 0 ? tabCategories(group, tabId) : chosenCategories(group.selection ?? [])
    return {
      type: 'tree',
      selection: Contexts ? { Id: group.id, ...propertyOf(trees[number]), Contexts } : {},
    }
  })
}

/** Everything chosen in the trees, whatever the tab. */
export const propertySelections = (groups: FilterGroup[]): PropertySelection[] =>
  groups
    .filter(isTree)
    .map(({ id, name, selection = [] }) => ({ Id: id, Name: name, Contexts: chosenCategories(selection) }))

/** The tab to move to after a confirm: the first chosen category, lest the list in view be left empty. */
export const tabToShow = (groups: FilterGroup[], tabIds: string[]) =>
  groups
    .filter(isTree)
    .map((group) => group.selection?.[0]?.Id)
    .findLast((id) => id !== undefined && tabIds.includes(id))
