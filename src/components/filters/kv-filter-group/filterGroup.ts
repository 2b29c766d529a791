import type { Category, PropertyNode } from '@/api/categories'
import type { SortType } from '@/api/records'

export interface FilterEntry<Id = string | number | null> {
  id: Id
  name: string
  /** Multiple choice only: how many records lie behind the entry. */
  number?: number
}

/** A top-level category with its chosen sub-categories; one that has none is chosen with empty `Contexts`. */
export interface TreeChoice extends Category {
  Contexts: Category[]
}

export interface SortField {
  Field: string
  name: string
}

export interface SortChoice extends SortField {
  id: string
  type: SortType
}

export interface FilterChoice {
  name: string
  type: string | number
}

export interface FilterSection {
  name: string
  type: string
  multi?: boolean
  /** The first one sets no limit. */
  children: FilterChoice[]
}

/** One element for each section. */
export type SectionChoices = (FilterChoice | FilterChoice[])[]

interface Group<Type, Entry, Selection> {
  type: Type
  name: string
  list: Entry[]
  /** Written by the bar on confirm and on reset. */
  selection?: Selection
  /** What a reset returns to. */
  defaultSelection?: Selection
}

export interface RadioGroup<Entry extends FilterEntry = FilterEntry> extends Group<
  'radio',
  Entry,
  Entry | null
> {
  /** False: without a default selection nothing is chosen, rather than the first entry. */
  default?: boolean
}

/** Its selection holds positions. A first entry with the id "all" stands for all the others. */
export type MultiGroup = Group<'multi', FilterEntry, number[]>
export type TreeGroup = Omit<Group<'tree', PropertyNode, TreeChoice[]>, 'defaultSelection'> & { id?: string }
export type SortGroup = Group<'sort', SortField, SortChoice | null>
export type SectionsGroup = Group<'filter', FilterSection, SectionChoices>

/** A place in the row for a control of the caller's. */
export interface OtherGroup {
  type: 'other'
  name?: string
}

export type PanelGroup = RadioGroup | MultiGroup | TreeGroup | SortGroup | SectionsGroup
export type FilterGroup = PanelGroup | OtherGroup

export const slotName = (group: OtherGroup, index: number) => `slot${group.name || index}` as const
