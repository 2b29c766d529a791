/*
 * Breaks a picture down into flat items that can be drawn one over another. The recipe picks the
 * branch; badges and scene decoration have helpers that return lists of their own. Measures are
 * worked out from the picture's size, in its own units, and `at` is the middle of an item, not its
 * corner. A recipe, shape or decoration that is not listed throws.
 */
import type { Badge, Item, Pair, Picture, RectItem, Scene } from './types.ts'
import { unknown } from './unknown.ts'

const disc = (diameter: number): RectItem => ({ rect: [diameter, diameter], radius: diameter / 2 })

function badge({ shape, size: [w, h], tone, text }: Badge): Item[] {
  // Without a text the list is empty, so a caller can spread it unasked.
  const label = (size: number, place: { at?: Pair; rotate?: number } = {}): Item[] =>
    text ? [{ text, size, color: 'white', ...place }] : []
  const flat = (path: string): Item[] => [{ path, color: tone }, ...label(0.6 * h)]
  // Three units shorter than the badge and pushed to its bottom: at h = 40 it is 37 high with its
  // centre at 21.5, so it covers 3 to 40.
  const key: RectItem = { rect: [w, h - 3], radius: (h - 3) / 2, at: [w / 2, (h + 3) / 2] }
  switch (shape) {
    case 'pill':
      return [{ rect: [w, h], radius: h / 2, tone }, ...label(0.6 * h)]
    case 'tag':
      return flat(`M0 0H${w}V${h - 8}a8 8 0 0 1-8 8H8a8 8 0 0 1-8-8Z`)
    case 'ribbon':
      return flat(`M0 0H${w}V${h}H0L7 ${h / 2}Z`)
    case 'flag':
      return flat(`M0 0H${w}V${h}L${w / 2} ${h - 7}L0 ${h}Z`)
    case 'button':
      // The first two layers make a darkened rim, of which 3 units show below the face: at h = 40
      // the face covers 0 to 37.
      return [
        { ...key, color: tone },
        { ...key, color: '#000000', opacity: 0.25 },
        { ...key, tone, at: [w / 2, (h - 3) / 2] },
      ]
    case 'pressed':
      return [{ ...key, color: tone }]
    case 'medal': {
      const at: Pair = [12, 11]
      const ribbon = { path: 'M5 14H19V27L12 23.5L5 27Z', color: 'blue' }
      return [ribbon, { ...disc(22), tone, at }, { ...disc(17), color: tone, at }, ...label(13, { at })]
    }
    case 'stamp':
      // The letters shrink as the text grows: at w = 100, four letters get size 13.5.
      return [
        { icon: 'seal', weight: 'fill', color: tone, size: w },
        { ...disc(0.66 * w), color: 'white', opacity: 0.2 },
        ...label((0.54 * w) / (text?.length ?? 1), { rotate: -12 }),
      ]
    default:
      return unknown('shape', shape)
  }
}

function decor({ decor, tone, size: [w, h] }: Scene): Item[] {
  const discs = (color: string, opacity: number, ...places: [diameter: number, ...at: Pair][]) =>
    places.map(([diameter, ...at]) => ({ ...disc(diameter), at, color, opacity }))
  const side = Math.min(w, h)
  switch (decor) {
    case undefined:
      return []
    case 'bubbles':
      return discs(
        'white',
        tone === 'pale' ? 0.45 : 0.1,
        [1.1 * side, 0.92 * w, 0.08 * h],
        [0.7 * side, 0.04 * w, 0.92 * h],
        [0.16 * side, 0.56 * w, 0.26 * h],
      )
    // All measures follow the height, so the group keeps its form around the middle at any width.
    case 'blob':
      return discs(
        'blue',
        0.1,
        [0.92 * h, w / 2, h / 2],
        [0.14 * h, w / 2 - 0.5 * h, 0.2 * h],
        [0.09 * h, w / 2 + 0.52 * h, 0.3 * h],
        [0.06 * h, w / 2 - 0.52 * h, 0.78 * h],
      )
    default:
      return unknown('decor', decor)
  }
}

/** Every recipe comes down to a list of items, back to front. */
export function itemsOf(picture: Picture): Item[] {
  const { recipe, size } = picture
  const [w] = size
  switch (recipe) {
    case 'glyph': {
      // The disc must come before the icon, or it would cover it.
      const { icon, weight, color, under } = picture
      return [...(under ? [{ ...disc(0.7 * w), color: under }] : []), { icon, weight, color, size: w }]
    }
    case 'emoji':
      return [{ emoji: picture.emoji, size: w }]
    case 'tile': {
      const { icon, weight = 'fill', tone, round } = picture
      return [
        { rect: size, radius: round ? w / 2 : 0.28 * w, tone },
        { icon, weight, color: 'white', size: 0.58 * w },
      ]
    }
    case 'badge':
      return badge(picture)
    case 'scene':
    case 'motion': {
      const { tone, items = [] } = picture
      return [...(tone ? [{ rect: size, tone }] : []), ...decor(picture), ...items]
    }
    default:
      return unknown('recipe', recipe)
  }
}
