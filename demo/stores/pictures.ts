import { createRequire } from 'node:module'
import { seededRandom } from '../frame/random'
import { seedFile } from './files'

const COLOURS = {
  blue: '#2482ec',
  orange: '#f08326',
  teal: '#14a089',
  violet: '#5d55cc',
  steel: '#2b678b',
  navy: '#3c5a8c',
  sky: '#1587c9',
  green: '#1d9560',
  red: '#e0524d',
}

export type Colour = keyof typeof COLOURS

const FONT = `font-family="'PingFang SC','Noto Sans CJK SC','Noto Sans SC','Microsoft YaHei',sans-serif"`
const require = createRequire(import.meta.url)

/** A drawing of the Fluent emoji set by its name, such as "fire-extinguisher", as a piece of SVG. */
export function emoji(name: string, x: number, y: number, size: number) {
  const set: {
    icons: Record<string, { body: string }>
  } = require('@iconify-json/fluent-emoji-flat/icons.json')
  const icon = set.icons[name]
  if (!icon) throw new Error(`There is no emoji named ${name}`)
  return `<svg x="${x}" y="${y}" width="${size}" height="${size}" viewBox="0 0 32 32">${icon.body}</svg>`
}

function text(content: string, x: number, y: number, attributes: string) {
  const escaped = content.replaceAll('&', '&amp;').replaceAll('<', '&lt;')
  return `<text x="${x}" y="${y}" dominant-baseline="central" ${attributes}>${escaped}</text>`
}

/** The file id of a drawing of your own; `name` must be unique to it. */
export const drawing = (name: string, [width, height]: [number, number], draw: () => string, key?: string) =>
  seedFile(
    `${name}.svg`,
    () =>
      `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" ` +
      `viewBox="0 0 ${width} ${height}" ${FONT}>${draw()}</svg>`,
    key,
  )

const ground = (colour: string) => `<rect width="100%" height="100%" fill="${colour}"/>`
const colourFor = (title: string, colour?: Colour) =>
  colour ? COLOURS[colour] : seededRandom(title).pick(Object.values(COLOURS))

/** A 16:9 cover. A blank in the title breaks the line; two lines of four or five characters look best. */
export function cover(title: string, emojiName: string, colour?: Colour) {
  const lines = title.split(' ')
  const size = Math.min(68, 295 / Math.max(...lines.map((line) => line.length)))
  const lineY = (index: number) => 190 + (index - (lines.length - 1) / 2) * size * 1.3
  const draw = () =>
    ground(colourFor(title, colour)) +
    '<circle cx="554" cy="256" r="198" fill="#fff" opacity=".42"/>' +
    emoji(emojiName, 428, 122, 206) +
    lines
      .map((line, i) => text(line, 50, lineY(i), `font-size="${size}" font-weight="700" fill="#fff"`))
      .join('')
  return drawing(lines.join(''), [672, 380], draw, `cover ${emojiName} ${colour}`)
}

/** A wide picture with a headline and a line below it. */
export function banner(title: string, subtitle: string, emojiName: string, colour?: Colour) {
  const size = Math.min(52, 440 / title.length)
  const draw = () =>
    ground(colourFor(title, colour)) +
    '<circle cx="630" cy="190" r="170" fill="#fff" opacity=".3"/>' +
    emoji(emojiName, 525, 68, 180) +
    text(title, 44, 120, `font-size="${size}" font-weight="700" fill="#fff"`) +
    text(subtitle, 44, 186, 'font-size="26" fill="#fff" opacity=".9"')
  return drawing(title, [750, 300], draw, `banner ${subtitle} ${emojiName} ${colour}`)
}

/** A thing on a pale ground, for a question, a post or a prize. What matters survives a square crop. */
export function figure(emojiName: string, caption = '') {
  const draw = () =>
    ground('#eef4fb') +
    emoji(emojiName, 180, caption ? 60 : 100, 280) +
    text(caption, 320, 404, 'font-size="34" text-anchor="middle" fill="#44546a"')
  return drawing(caption || emojiName, [640, 480], draw, `figure ${emojiName}`)
}

const TRADES = [
  'construction-worker',
  'office-worker',
  'mechanic',
  'scientist',
  'technologist',
  'factory-worker',
]
const PASTELS = ['#d6e9ff', '#ffe6cc', '#d3f2e6', '#e4e0fb', '#ffdfe0']

/** Another `variant` gives another face. */
export function portrait(sex: 'Male' | 'Female', variant: number) {
  const face = `${sex === 'Male' ? 'man' : 'woman'}-${TRADES[variant % TRADES.length]}-light`
  const draw = () => ground(PASTELS[variant % PASTELS.length]!) + emoji(face, 14, 42, 212)
  return drawing('头像', [240, 240], draw, `${sex} ${variant}`)
}
