/*
 * Checks the side, position and arrow placeTip gives one tip.
 */
import { expect, test } from 'vitest'
import { placeTip } from './placeTip'

// At x 10 the right-aligned tip would start at 50 - 100 = -50, so it stops at 8 and the arrow sits
// at 30 - 8 = 22.
test.each([
  ['top', 180, 300, { side: 'top', x: 150, y: 252, arrow: 50 }],
  ['topRight', 180, 300, { side: 'top', x: 120, y: 252, arrow: 80 }],
  ['bottomLeft', 180, 300, { side: 'bottom', x: 180, y: 328, arrow: 20 }],
  ['left', 180, 300, { side: 'left', x: 72, y: 290, arrow: 20 }],
  ['topRight', 10, 300, { side: 'top', x: 8, y: 252, arrow: 22 }],
  ['top', 180, 20, { side: 'bottom', x: 150, y: 48, arrow: 50 }],
] as const)('%s of an anchor at %i, %i stays in the page and points at it', (placement, x, y, expected) => {
  const anchor = { x, y, width: 40, height: 20 }
  expect(placeTip(placement, anchor, { width: 100, height: 40 }, { width: 390, height: 800 })).toEqual(
    expected,
  )
})
