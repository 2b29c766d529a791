/*
 * Turns a filter group into what the bar and its panel show, and into the copies they work on. An
 * open panel takes a draft, which keeps a usable selection and otherwise falls back to the same
 * state as a reset. The count and the button's look are then derived from whatever selection the
 * group holds, so nothing has to be kept in step with it.
 */
import { chosenCategories, countPositions, countTicks } from './choices'
import type { PanelGroup, SectionChoices, SectionsGroup } from './filterGroup'

/**
 * Elements belong to sections by index, so a selection of another length cannot be used; a missing
 * one never fits.
 */
const fits = (group: SectionsGroup, choices?: SectionChoices) => choices?.length === group.list.length

/** A copy of the group with the selection that a reset gives it. */
export function cleared(group: PanelGroup): PanelGroup {
  switch (group.type) {
    case 'radio': {
      const first = group.default === false ? null : group.list[0]
      // The last fallback turns the undefined of an empty list into null, which `draftOf` accepts
      // as a selection.
      return { ...group, selection: group.defaultSelection ?? first ?? null }
    }
    case 'sort':
      return { ...group, selection: group.defaultSelection ?? null }
    case 'multi':
      return { ...group, selection: group.defaultSelection ?? [] }
    case 'tree':
      return { ...group, selection: [] }
    case 'filter': {
      // The first choice is stored bare even for a multi section; `buttonLook` relies on that to
      // show a reset group as inactive.
      const noLimits = group.list.map((section) => section.children[0] ?? [])
      return { ...group, selection: fits(group, group.defaultSelection) ? group.defaultSelection : noLimits }
    }
  }
}

/** The copy that an open panel works on. Selections are replaced, never changed in place. */
export function draftOf(group: PanelGroup): PanelGroup {
  // Only undefined counts as not yet chosen. Null and an empty array are kept, or a panel would
  // open with a default that the user had cleared.
  const usable = group.type === 'filter' ? fits(group, group.selection) : group.selection !== undefined
  return usable ? { ...group } : cleared(group)
}

/** The figure on the confirm button, for the kinds that show one. */
export function totalCount(group: PanelGroup): number | undefined {
  if (group.type === 'multi') return countPositions(group.list, group.selection ?? [])
  if (group.type === 'tree') return countTicks(group.list, group.selection ?? [])
}

export interface ButtonLook {
  name: string
  /** The group narrows or orders the list. */
  active: boolean
  label?: number
}

export function buttonLook(group: PanelGroup): ButtonLook {
  const { name } = group
  switch (group.type) {
    case 'radio': {
      const { selection, list } = group
      // Where the first entry is not the default it is a real limit, so there is nothing to
      // compare with and any selection lights the button.
      const noLimit = group.default === false ? undefined : list[0]
      return { name: selection?.name ?? name, active: !!selection && selection.id !== noLimit?.id }
    }
    case 'sort':
      return { name: group.selection?.name ?? name, active: !!group.selection }
    case 'multi':
      return { name, active: !!group.selection?.length, label: totalCount(group) }
    case 'tree': {
      // Leaves out the "All" ticks that `totalCount` includes: a parent with both of its two
      // sub-categories ticked gives 2 here and 3 there.
      const label = chosenCategories(group.selection ?? []).length
      return { name, active: label > 0, label }
    }
    case 'filter': {
      const { selection = [], list } = group
      // An array comes from taps in a multi section. A single choice narrows the list only when
      // its type differs from the first of its section.
      const active = selection.some(
        (element, index) => Array.isArray(element) || element.type !== list[index]?.children[0]?.type,
      )
      // With single sections alone the label stays 0. One multi section makes it count the choices
      // of all sections, first ones included.
      const counted = active && list.some((section) => section.multi)
      return { name, active, label: counted ? selection.flat().length : 0 }
    }
  }
}
