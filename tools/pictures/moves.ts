import type { Item, Motion, Pair } from './types.ts'
import { unknown } from './unknown.ts'

export const FRAMES_PER_SECOND = 25

export type Matrix = [a: number, b: number, c: number, d: number, x: number, y: number]

interface Change {
  turn?: number
  scale?: Pair
  shift?: Pair
  opacity?: number
}

/** Each frame's moment from 0 to 1. A loop stops short of 1, which is its first frame again. */
export function moments({ seconds, once }: Motion) {
  const count = Math.round(FRAMES_PER_SECOND * seconds)
  return Array.from({ length: count }, (_, frame) => frame / (once ? count - 1 : count))
}

function change({ move, delay = 0, to = [0, 0] }: Item, t: number): Change {
  const wave = Math.sin(2 * Math.PI * (t - delay))
  switch (move) {
    case undefined:
      return {}
    case 'spin':
      return { turn: 360 * t }
    case 'swing':
      return { turn: 8 * wave }
    case 'pulse':
      return { scale: [1 + 0.06 * wave, 1 + 0.06 * wave] }
    case 'stretch':
      return { scale: [1, 0.7 + 0.3 * wave] }
    case 'bob':
      return { shift: [0, -8 * wave] }
    case 'leave':
      return { shift: [to[0] * t ** 2, to[1] * t ** 2], opacity: 1 - t ** 4 }
    case 'pop': {
      const progress = Math.min(1, Math.max(0, (t - delay) / 0.4))
      const overshoot = 1 + 2.7 * (progress - 1) ** 3 + 1.7 * (progress - 1) ** 2
      return { scale: [overshoot, overshoot], opacity: Math.min(1, 4 * progress) }
    }
    default:
      return unknown('move', move)
  }
}

/** Where an item stands at the moment `t`, on a canvas of the given size. */
export function pose(item: Item, [width, height]: Pair, t: number) {
  const { turn = 0, scale: [sx, sy] = [1, 1], shift: [dx, dy] = [0, 0], opacity = 1 } = change(item, t)
  const [x, y] = item.at ?? ('path' in item ? [0, 0] : [width / 2, height / 2])
  const angle = (((item.rotate ?? 0) + turn) * Math.PI) / 180
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
  const matrix: Matrix = [cos * sx, sin * sx, -sin * sy, cos * sy, x + dx, y + dy]
  return { matrix, opacity: opacity * (item.opacity ?? 1) }
}
