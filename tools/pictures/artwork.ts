import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { unknown } from './unknown.ts'

interface Glyph {
  index: number
  advanceWidth: number
  getPath(x: number, y: number, size: number): { commands: Command[] }
}
interface Font {
  unitsPerEm: number
  charToGlyph(character: string): Glyph
}
type Command = { type: string } & Partial<Record<(typeof COORDINATES)[number], number>>

const COORDINATES = ['x1', 'y1', 'x2', 'y2', 'x', 'y'] as const
const FONT_FILE = '@fontsource/noto-sans-sc/files/noto-sans-sc-chinese-simplified-700-normal.woff'

// The illustrations and the font are megabytes: they are read when the first picture needs them.
const require = createRequire(import.meta.url)
let font: Font | undefined

/** The shapes of a Phosphor icon, in a box of 256. */
export function iconBody(name: string, weight = 'regular') {
  const file = weight === 'regular' ? name : `${name}-${weight}`
  try {
    const svg = readFileSync(require.resolve(`@phosphor-icons/core/assets/${weight}/${file}.svg`), 'utf8')
    return svg.replace(/<\/?svg[^>]*>/g, '')
  } catch {
    return unknown('icon', file)
  }
}

/** The shapes of a Fluent illustration, in a box of 32. */
export function emojiBody(name: string) {
  const icons: Record<string, { body: string }> = require('@iconify-json/fluent-emoji-flat/icons.json').icons
  return icons[name]?.body ?? unknown('illustration', name)
}

function loadFont(): Font {
  const bytes = readFileSync(require.resolve(FONT_FILE))
  return require('opentype.js').parse(new Uint8Array(bytes).buffer)
}

const commandData = (command: Command) =>
  command.type +
  COORDINATES.flatMap((key) => (command[key] == null ? [] : +command[key].toFixed(2))).join(' ')

/** A line of text as path data, starting at the origin on its baseline, so that no device needs the font. */
export function textOutline(text: string, size: number) {
  font ??= loadFont()
  let data = ''
  let width = 0
  for (const character of text) {
    const glyph = font.charToGlyph(character)
    if (!glyph.index) unknown('character', character)
    data += glyph.getPath(width, 0, size).commands.map(commandData).join('')
    width += (glyph.advanceWidth * size) / font.unitsPerEm
  }
  return { data, width }
}
