/*
 * Works out new selections for the filter panels from the current one and a tap, and counts what
 * is chosen. Each function returns a new value and leaves its arguments as they are, so a draft
 * can share its selection with the group it was copied from. Multiple choice stores positions in
 * the list, the tree stores categories grouped under their parents, and sections store one choice
 * or an array of them.
 */
import type { Category, PropertyNode } from '@/api/categories'
import type { SortType } from '@/api/records'
import { t } from '@/core'
import type {
  FilterChoice,
  FilterEntry,
  FilterSection,
  SectionChoices,
  SortChoice,
  SortField,
  TreeChoice,
} from './filterGroup'

/**
 * Compares by identity, so objects must be the very ones in the list; positions compare by value.
 * A new item goes to the end.
 */
const toggled = <Item>(items: Item[], item: Item) =>
  items.includes(item) ? items.filter((other) => other !== item) : [...items, item]

export const sortChoice = ({ Field, name }: SortField, type: SortType): SortChoice => ({
  id: Field + type,
  Field,
  name: name + t(`kv.kvFilterGroup.${type}`),
  type,
})

export const sortChoices = (fields: SortField[]) =>
  fields.flatMap((field) => [sortChoice(field, 'ASC'), sortChoice(field, 'DESC')])

/**
 * Looks at the first entry only and ignores letter case; an empty list has none.
 */
const hasAllEntry = (list: FilterEntry[]) => String(list[0]?.id).toLowerCase() === 'all'

/**
 * Keeps position 0 chosen exactly when all the others are. With "All", a and b, tapping 1 and 2
 * gives [1, 2, 0], and tapping 1 again leaves [2].
 */
export function togglePosition(list: FilterEntry[], chosen: number[], position: number): number[] {
  if (!hasAllEntry(list)) return toggled(chosen, position)
  if (position === 0) return chosen.includes(0) ? [] : [...list.keys()]
  const others = toggled(chosen, position).filter((other) => other !== 0)
  return others.length === list.length - 1 ? [...others, 0] : others
}

export function countPositions(list: FilterEntry[], chosen: number[]): number {
  // The "all" entry already covers the others, so adding them up as well would count records
  // twice. Without a number of its own it stands for the count of the other entries.
  if (hasAllEntry(list) && chosen.includes(0)) return list[0]?.number ?? list.length - 1
  return chosen.reduce((count, position) => count + (list[position]?.number ?? 1), 0)
}

export const toCategory = ({ Id, Name }: Category): Category => ({ Id, Name })

/**
 * A choice with empty `Contexts` stands for itself; otherwise only its sub-categories count, not
 * the parent.
 */
export const chosenCategories = (choices: TreeChoice[]): Category[] =>
  choices.flatMap((choice) => (choice.Contexts.length ? choice.Contexts : [choice])).map(toCategory)

/** What can be ticked below a top-level category: its sub-categories, or itself when it has none. */
export const leavesOf = (parent: PropertyNode) => (parent.Children?.length ? parent.Children : [parent])

export function isChosen(choices: TreeChoice[], leaves: Category[]): boolean {
  const ids = chosenCategories(choices).map(({ Id }) => Id)
  return leaves.every(({ Id }) => ids.includes(Id))
}

/** Ticks the leaves, or clears them when all of them are ticked. The result is in the order of the tree. */
export function toggleLeaves(list: PropertyNode[], choices: TreeChoice[], leaves: Category[]): TreeChoice[] {
  // Works on a flat set of ids and rebuilds the groups from the tree afterwards. Ids that the tree
  // no longer holds drop out on the way, and a parent with no ticked leaf gets no entry.
  const ids = new Set(chosenCategories(choices).map(({ Id }) => Id))
  // Must be settled before the set changes. A partly ticked group is completed first, and only a
  // full one is cleared.
  const clearing = isChosen(choices, leaves)
  for (const { Id } of leaves) ids[clearing ? 'delete' : 'add'](Id)
  return list.flatMap((parent) => {
    const ticked = leavesOf(parent).filter(({ Id }) => ids.has(Id))
    const Contexts = parent.Children?.length ? ticked.map(toCategory) : []
    return ticked.length ? [{ ...toCategory(parent), Contexts }] : []
  })
}

/** The ticks on show, the one beside a parent's "All" among them. */
export const countTicks = (list: PropertyNode[], choices: TreeChoice[]) =>
  choices.reduce((count, choice) => count + choice.Contexts.length, 0) +
  list.filter((parent) => isChosen(choices, leavesOf(parent))).length

/**
 * Brings a single choice, an array and a missing element to one form, a list.
 */
export const choicesIn = (element: SectionChoices[number] | undefined) => (element ? [element].flat() : [])

export function chooseInSection(
  section: FilterSection,
  element: SectionChoices[number] | undefined,
  choice: FilterChoice,
): SectionChoices[number] {
  if (!section.multi) return choice
  const chosen = choicesIn(element)
  // The tapped choice may be an equal copy of the chosen one, so it is looked up by `type` first;
  // `toggled` would otherwise add it a second time.
  return toggled(chosen, chosen.find(({ type }) => type === choice.type) ?? choice)
}
