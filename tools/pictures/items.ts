import { emojiBody, iconBody, textOutline } from './artwork.ts'
import { flatColor, toneStops } from './colors.ts'
import { type Definitions, element, round, stop } from './markup.ts'
import type { EmojiItem, Item, Paint, PathItem, RaysItem, RectItem, TextItem } from './types.ts'
import { unknown } from './unknown.ts'

const ROUND_LINE = { fill: 'none', 'stroke-linecap': 'round', 'stroke-linejoin': 'round' }

function paint({ color, tone }: Paint, definitions: Definitions) {
  if (!tone) return flatColor(color)
  const [top, bottom] = toneStops(tone)
  return definitions.add('linearGradient', { x2: 0, y2: 1 }, stop(0, top), stop(1, bottom))
}

const fit = (box: number, size: number) =>
  `translate(${round(-size / 2)} ${round(-size / 2)}) scale(${size / box})`

function emoji({ emoji, size, grey }: EmojiItem, definitions: Definitions) {
  const desaturate = element('feColorMatrix', { type: 'saturate', values: 0 })
  const filter = grey
    ? definitions.add('filter', { 'color-interpolation-filters': 'sRGB' }, desaturate)
    : undefined
  return element('g', { transform: fit(32, size), filter }, emojiBody(emoji))
}

function text({ text, size, color, left, outline }: TextItem) {
  const { data: d, width } = textOutline(text, size)
  return element(
    'g',
    { transform: `translate(${round(left ? 0 : -width / 2)} ${round(0.37 * size)})` },
    outline
      ? element('path', { d, ...ROUND_LINE, stroke: flatColor(outline), 'stroke-width': 0.16 * size })
      : '',
    element('path', { d, fill: flatColor(color) }),
  )
}

function rect(item: RectItem, definitions: Definitions) {
  const [width, height] = item.rect
  const fill = paint(item, definitions)
  return element('rect', { x: -width / 2, y: -height / 2, width, height, rx: item.radius || undefined, fill })
}

function path(item: PathItem, definitions: Definitions) {
  const ink = paint(item, definitions)
  return item.stroke
    ? element('path', { d: item.path, ...ROUND_LINE, stroke: ink, 'stroke-width': item.stroke })
    : element('path', { d: item.path, fill: ink, 'fill-rule': 'evenodd' })
}

function rays({ rays: count, size, color }: RaysItem, definitions: Definitions) {
  const r = size / 2
  const stops = [stop(0, flatColor(color)), stop(1, flatColor(color), 0)]
  const fill = definitions.add(
    'radialGradient',
    { gradientUnits: 'userSpaceOnUse', cx: 0, cy: 0, r },
    ...stops,
  )
  if (!count) return element('circle', { r, fill })
  const rim = (step: number) => {
    const angle = (step * Math.PI) / count
    return `${round(r * Math.cos(angle))} ${round(r * Math.sin(angle))}`
  }
  const d = Array.from({ length: count }, (_, ray) => `M0 0L${rim(2 * ray)}L${rim(2 * ray + 1)}Z`).join('')
  return element('path', { d, fill })
}

/** The item's shape about the origin: not yet placed, turned or faded. */
export function shape(item: Item, definitions: Definitions) {
  if ('icon' in item) {
    const attributes = { transform: fit(256, item.size), fill: flatColor(item.color) }
    return element('g', attributes, iconBody(item.icon, item.weight))
  }
  if ('emoji' in item) return emoji(item, definitions)
  if ('text' in item) return text(item)
  if ('rect' in item) return rect(item, definitions)
  if ('path' in item) return path(item, definitions)
  if ('rays' in item) return rays(item, definitions)
  return unknown('item', JSON.stringify(item))
}
