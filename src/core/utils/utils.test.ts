/*
 * Pins down the edge cases of the list, text and tree helpers with small inputs whose results can
 * be worked out by hand.
 */
import { expect, test } from 'vitest'
import { arrayUnOrder } from './lists'
import { format, matchCollection } from './texts'
import { createTree } from './tree'

// For "8-z" the digits are 8 and z, and z counts as 0: 8/16 of four items picks index 2 (C), 0
// picks A, 8/16 of the remaining B and D picks D, and B is left.
test.each([
  ['0000', 'ABCD', 'ABCD'],
  ['f', 'AB', 'BA'],
  ['8-z', 'ABCD', 'CADB'],
])('the seed %s orders %s as %s', (seed, list, expected) => {
  expect(arrayUnOrder([...list], seed).join('')).toBe(expected)
})

test('matches can be replaced and the text rebuilt', () => {
  const { matches, unmatches, rebuild } = matchCollection(/\[(\d)\]/g, '[1]a[2]b')
  expect([matches.map((match) => match.groups), unmatches]).toEqual([
    [['1'], ['2']],
    ['', 'a', 'b'],
  ])
  matches[0]!.value = null
  expect(rebuild()).toBe('a[2]b')
})

test('placeholders take their values literally', () => {
  expect(format('{a} {b} {c}', { a: '$& {b}', b: 0 })).toBe('$& {b} 0 {c}')
})

test('a tree finds parents in any order and leaves the list alone', () => {
  const list = [
    { CellId: 2, ParentId: '1' },
    { CellId: 1, ParentId: 0 },
    { CellId: 3, ParentId: 1 },
    { CellId: 4, ParentId: 9 },
  ]
  // Record 2 precedes its parent and names it as text; record 4 names a missing parent, so it is
  // no root.
  const { nodes, rootNodes, getNode } = createTree(list)
  expect(rootNodes.map((root) => root.Children.map((child) => child.CellId))).toEqual([[2, 3]])
  expect([getNode('2')?.Parent?.CellId, nodes.length, list[1]]).toEqual([1, 4, { CellId: 1, ParentId: 0 }])
})
