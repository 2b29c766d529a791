/*
 * Packs a motion into a single compressed SVGA message. Each item is drawn once as a PNG at rest,
 * and its movement is written as an opacity, a box and a matrix for each moment. All PNGs are
 * ready before writing starts, since the writing callbacks do not wait. The index in the list ties
 * an image to its frames, so both passes must follow the same order of items.
 */
import { deflateSync } from 'node:zlib'
import { PbfWriter } from 'pbf'
import { FRAMES_PER_SECOND, moments, pose } from './moves.ts'
import { drawPng, scaleOf } from './raster.ts'
import { itemsOf } from './recipes.ts'
import type { Item, Pair, Picture } from './types.ts'

/** Room for the item about its centre, with a margin for its soft edge. */
function boxOf(item: Item): Pair {
  const padded = (width: number, height: number): Pair => [Math.ceil(width) + 2, Math.ceil(height) + 2]
  if ('path' in item) throw new Error('A path cannot be a sprite')
  if ('rect' in item) return padded(...item.rect)
  // Allows a full square for each letter and one more: two letters at size 20 get 62 by 32, margin
  // included.
  if ('text' in item) return padded((item.text.length + 1) * item.size, 1.5 * item.size)
  return padded(item.size, item.size)
}

function drawSprite(item: Item, scale: number) {
  // The frames carry the placement; left in here, it would count twice.
  const { at, rotate, opacity, move, ...unmoved } = item
  return drawPng({ recipe: 'scene', size: boxOf(unmoved), scale, items: [unmoved] })
}

/** SVGA 2.0: one deflated protobuf message, in which each item is a PNG with a matrix for every frame. */
export async function drawSvga(picture: Picture) {
  if (picture.recipe !== 'motion') throw new Error('Only a motion can be an SVGA file')
  const scale = scaleOf(picture)
  const items = itemsOf(picture)
  const times = moments(picture)
  const sprites = await Promise.all(items.map((item) => drawSprite(item, scale)))

  const out = new PbfWriter()
  const message = (field: number, write: () => void) => out.writeMessage(field, write, undefined)
  // Numbers the fields from 1 by position, so the order of the arguments is the layout.
  const floats = (...values: number[]) =>
    values.forEach((value, index) => out.writeFloatField(index + 1, value))

  function writeFrame(item: Item, t: number) {
    const { matrix, opacity } = pose(item, picture.size, t)
    // With no turn or stretch, a centre at (50, 40), a box of 22 by 22 and scale 2, the corner
    // goes to (78, 58).
    const [a, b, c, d, x, y] = matrix
    const [w, h] = boxOf(item)
    floats(opacity)
    message(2, () => floats(0, 0, w * scale, h * scale))
    // The player's matrix acts on the sprite's top left corner, a pose on its centre.
    message(3, () => floats(a, b, c, d, (x - (a * w + c * h) / 2) * scale, (y - (b * w + d * h) / 2) * scale))
  }

  out.writeStringField(1, '2.0')
  message(2, () => {
    floats(...picture.size.map((side) => side * scale))
    out.writeVarintField(3, FRAMES_PER_SECOND)
    out.writeVarintField(4, times.length)
  })
  sprites.forEach((png, index) =>
    message(3, () => {
      out.writeStringField(1, `sprite${index}`)
      out.writeBytesField(2, png)
    }),
  )
  items.forEach((item, index) =>
    message(4, () => {
      out.writeStringField(1, `sprite${index}`)
      for (const t of times) message(2, () => writeFrame(item, t))
    }),
  )
  return deflateSync(out.finish())
}
