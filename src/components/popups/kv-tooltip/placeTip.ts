export type Placement =
  `${'top' | 'bottom'}${'' | 'Left' | 'Right'}` | `${'left' | 'right'}${'' | 'Top' | 'Bottom'}`

interface Size {
  width: number
  height: number
}
interface Box extends Size {
  x: number
  y: number
}

/** From the anchor to the tip; from the tip to the page's edge; from the arrow to the tip's corner. */
const GAP = 8
const MARGIN = 8
const CORNER = 14

const AXES = {
  x: { size: 'width', before: 'left', after: 'right', across: 'y' },
  y: { size: 'height', before: 'top', after: 'bottom', across: 'x' },
} as const

const within = (value: number, min: number, max: number) => Math.max(Math.min(value, max), min)

/** Where a tip stands in the page, and its arrow along its edge. It changes sides when only the other has room. */
export function placeTip(placement: Placement, anchor: Box, tip: Size, page: Size) {
  const main = /^(left|right)/.test(placement) ? 'x' : 'y'
  const { size, before, after, across } = AXES[main]
  const starts = { before: anchor[main] - GAP - tip[size], after: anchor[main] + anchor[size] + GAP }
  const fitsBefore = starts.before >= MARGIN
  const fitsAfter = starts.after + tip[size] <= page[size] - MARGIN
  const isBefore = fitsBefore === fitsAfter ? placement.startsWith(before) : fitsBefore

  const breadth = AXES[across].size
  const middle = anchor[across] + anchor[breadth] / 2
  const reach = Math.max(anchor[breadth] / 2, CORNER)
  let start = middle - tip[breadth] / 2
  if (/Left|Top/.test(placement)) start = middle - reach
  if (/Right|Bottom/.test(placement)) start = middle + reach - tip[breadth]

  const position = { x: 0, y: 0 }
  position[main] = isBefore ? starts.before : starts.after
  position[across] = within(start, MARGIN, page[breadth] - MARGIN - tip[breadth])
  return {
    ...position,
    side: isBefore ? before : after,
    arrow: within(middle - position[across], CORNER, tip[breadth] - CORNER),
  }
}
