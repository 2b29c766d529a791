import { MISSING } from '@/core'

/** Cards 12 apart, tiles two to a row, rows on white between hairlines, or nothing at all. */
export type RowLayout = 'cards' | 'tiles' | 'rows' | 'plain'

const keys = new WeakMap<object, number>()
let lastKey = 0

/** One key for each record, so that no card's state passes to another row after a removal or a reload. */
export function rowKey(row: object) {
  if (!keys.has(row)) keys.set(row, ++lastKey)
  return keys.get(row)
}

/** A list's total, to be shown: one that is not known is not 0. */
export const totalText = ({ total }: { total?: number }) => total ?? MISSING
