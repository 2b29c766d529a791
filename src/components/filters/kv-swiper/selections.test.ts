/*
 * Follows a tab and its choices from the header builders through `groupSelections` to the query
 * that `listQuery` makes. Two fixture trees supply the data: `kind` has categories, one of them
 * with children, and `job` has none. Most expectations look at the first tree, because only its
 * categories depend on the tab.
 */
import { expect, it } from 'vitest'
import type { PropertyNode } from '@/api/categories'
import { NIL_GUID } from '@/api/records'
import { listQuery } from '../../lists/category-list/listQuery'
import { sortChoice } from '../kv-filter-group/choices'
import type { FilterGroup, TreeChoice } from '../kv-filter-group/filterGroup'
import { headerGroups, headerTabs } from './header'
import { groupSelections } from './selections'

const node = (Id: string) => ({ Id, Name: Id })
const tree = (id: string, Children: PropertyNode[]) => ({
  PropertyId: id,
  PropertyName: id,
  RootNode: { ...node('root'), Children },
})
const trees = [
  tree('kind', [{ ...node('x'), Children: [node('x1'), node('x2')] }, node('y')]),
  tree('job', []),
]
const x: TreeChoice = { ...node('x'), Contexts: [node('x1'), node('x2')] }
const y: TreeChoice = { ...node('y'), Contexts: [] }

function queryOf(tab: string, selection: TreeChoice[], own: FilterGroup[] = []) {
  const groups = headerGroups(trees, {})
  // `headerGroups` starts each tree group with an empty selection, so the choice under test is put
  // into the first one afterwards.
  Object.assign(groups[0]!, { selection })
  return listQuery(groupSelections([...groups, ...own], trees, tab), { SortField1: 'CreateTime' })
}

it.each([
  [{}, ['x', 'y', NIL_GUID]],
  [{ showNoCategory: false, pushList: [node('z')] }, ['x', 'y', 'z']],
  [{ headText: { show: true }, unshiftList: [node('a')] }, ['a', 'recommend', 'x', 'y', NIL_GUID]],
  [{ headText: { show: true }, unshiftList: [node('a')], customTab: true }, ['a']],
])('builds the tabs of %j', (options, ids) => {
  expect(headerTabs(trees[0], options).map(({ Id }) => Id)).toEqual(ids)
})

// With nothing chosen, the tab's own category is listed. Otherwise only the choices under that tab
// count: `x` gives its children `x1` and `x2`, and `y`, having no children, gives itself. `All`
// matches no chosen id, so it takes the whole selection.
it.each<[string, TreeChoice[], string[]]>([
  ['x', [], ['x']],
  [NIL_GUID, [], [NIL_GUID]],
  ['x', [x, y], ['x1', 'x2']],
  ['y', [x, y], ['y']],
  ['All', [x, y], ['x1', 'x2', 'y']],
])('lists the categories of tab %s (case %#)', (tab, selection, ids) => {
  const [first, second] = queryOf(tab, selection)!.Property
  expect(first).toMatchObject({ ...node('kind'), Contexts: ids.map((Id) => ({ Id })) })
  expect(second).toEqual({ ...node('job'), Contexts: [] })
})

it('asks nothing for a tab outside the chosen categories, and everything for one that is no category', () => {
  // A choice exists but none of it belongs to the tab, so the list of categories is empty and
  // there is no query.
  expect(queryOf('x', [y])).toBeNull()
  expect(queryOf('recommend', [y])).toBeNull()
  // With no choice and no category called `all`, the categories are undefined rather than empty,
  // which leaves the tree unrestricted.
  expect(queryOf('all', [])?.Property[0]).toEqual({})
})

it('reads sort, filters and positions, and falls back to the default order', () => {
  // The type `All` stands for no restriction and comes out as undefined, while 7 is passed on.
  const choices = ['All', 7].map((type) => ({ type, name: '' }))
  const query = queryOf(
    'x',
    [],
    [
      { type: 'other' },
      { type: 'sort', name: '', list: [], selection: sortChoice({ Field: 'Name', name: '' }, 'ASC') },
      { type: 'filter', name: '', list: [], selection: choices },
      { type: 'multi', name: '', list: [], selection: [1] },
    ],
  )
  expect(query).toMatchObject({
    sort: { SortField1: 'Name', SortType1: 'ASC' },
    filters: [undefined, 7],
    positions: [1],
  })
  expect(queryOf('x', [])?.sort).toEqual({ SortField1: 'CreateTime' })
})
