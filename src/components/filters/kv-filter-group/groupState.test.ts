/*
 * Plays taps through the functions that change a selection, then checks both the selection and the
 * figures drawn from it. The table cases fold their taps from an empty selection, so each tap
 * works on the result of the one before. The tests for drafts and resets start from a given
 * selection instead and compare what is kept with what falls back to a default.
 */
import { describe, expect, it } from 'vitest'
import { chooseInSection, leavesOf, sortChoices, toggleLeaves, togglePosition } from './choices'
import type { FilterSection, PanelGroup, TreeChoice } from './filterGroup'
import { buttonLook, cleared, draftOf, totalCount } from './groupState'

const entry = (id: string, number?: number) => ({ id, name: id, number })
const node = (Id: string) => ({ Id, Name: Id })
const choice = (type: string) => ({ type, name: type })
const section = (multi = false): FilterSection => ({
  name: 'time',
  type: 'time',
  multi,
  children: ['all', 'a', 'b'].map(choice),
})

describe('multiple choice', () => {
  const plain = [entry('All'), entry('a'), entry('b')]
  // The numbers say how many records lie behind an entry, so choosing one entry here can count as
  // 7, where the plain list counts 1.
  const numbered = [entry('all', 12), entry('a', 5), entry('b', 7)]

  // Each case gives the list, the tapped positions, the selection and its count. The last one
  // leaves out the "all" entry, so position 0 is an ordinary entry and the order of the taps
  // stays.
  it.each([
    [plain, [1, 2], [1, 2, 0], 2],
    [plain, [1, 2, 0], [], 0],
    [plain, [0, 1], [2], 1],
    [numbered, [2], [2], 7],
    [numbered, [0], [0, 1, 2], 12],
    [plain.slice(1), [1, 0], [1, 0], 2],
  ])('case %#', (list, taps, expected, count) => {
    const selection = taps.reduce<number[]>((chosen, tap) => togglePosition(list, chosen, tap), [])
    expect(selection).toEqual(expected)
    expect(totalCount({ type: 'multi', name: '', list, selection })).toBe(count)
  })
})

describe('category tree', () => {
  const x = { ...node('x'), Children: [node('x1'), node('x2')] }
  const y = node('y')
  const list = [x, y]

  // Each case gives the leaves of every tap, the selection, the ticks on show and the button's
  // label. In the second, x1 and x2 make two ticks and the "All" of x a third, while the label
  // counts just the two categories. The first taps y before x2 and still gets x first, as in the
  // tree.
  it.each([
    [
      [[y], [node('x2')]],
      [
        { ...node('x'), Contexts: [node('x2')] },
        { ...y, Contexts: [] },
      ],
      2,
      2,
    ],
    [[[node('x2')], leavesOf(x)], [{ ...node('x'), Contexts: x.Children }], 3, 2],
    [[[node('x2')], [node('x1')], leavesOf(x)], [], 0, 0],
  ])('case %#', (taps, expected, ticks, label) => {
    const selection = taps.reduce<TreeChoice[]>((chosen, leaves) => toggleLeaves(list, chosen, leaves), [])
    const group: PanelGroup = { type: 'tree', name: '', list, selection }
    expect(selection).toEqual(expected)
    expect([totalCount(group), buttonLook(group).label]).toEqual([ticks, label])
  })
})

describe('sections', () => {
  it('collects the choices of a multi section, and lights and counts the button', () => {
    const list = [section(true), section()]
    // The element starts as a single choice, the form a reset leaves, and becomes an array with
    // the second choice.
    const both = chooseInSection(section(true), choice('all'), choice('a'))
    expect(both).toEqual([choice('all'), choice('a')])
    // This "all" is a new object, so it is removed only because choices are matched by `type`.
    expect(chooseInSection(section(true), both, choice('all'))).toEqual([choice('a')])
    const group: PanelGroup = { type: 'filter', name: '', list, selection: [both, choice('b')] }
    // Two choices from the multi section and one from the other make 3: one multi section is
    // enough for single choices to be counted too.
    expect(buttonLook(group)).toMatchObject({ active: true, label: 3 })
    // After the reset each section holds its first choice outside an array, which counts as no
    // limit.
    expect(buttonLook(cleared(group))).toMatchObject({ active: false, label: 0 })
  })

  it('starts from the first choices when the selection does not fit', () => {
    const group: PanelGroup = {
      type: 'filter',
      name: '',
      list: [section(), section()],
      selection: [choice('a')],
    }
    // One element for two sections cannot be matched to them, so even the usable-looking "a" is
    // given up.
    expect(draftOf(group).selection).toEqual([choice('all'), choice('all')])
  })
})

it('resets a single choice to its default, else its first entry, else nothing', () => {
  const group = { type: 'radio' as const, name: '', list: [entry('a'), entry('b')], selection: null }
  // Null is a selection that was made, namely none, so the draft keeps it; only the reset goes on
  // to the first entry.
  expect(draftOf(group).selection).toBeNull()
  expect(cleared(group).selection).toEqual(entry('a'))
  expect(cleared({ ...group, defaultSelection: entry('b') }).selection).toEqual(entry('b'))
  expect(cleared({ ...group, default: false }).selection).toBeNull()
})

it('captions a sort group with its choice until it is reset', () => {
  const list = [{ Field: 'Name', name: '名称' }]
  // Each field yields its ascending choice first, so index 1 is the descending one.
  const group: PanelGroup = { type: 'sort', name: '排序', list, selection: sortChoices(list)[1] }
  expect(buttonLook(group).name).toBe('名称降序')
  expect(buttonLook(cleared(group)).name).toBe('排序')
})
