/*
 * Turns a picture's SVG drawing into PNG, JPEG or GIF bytes with sharp. The three formats share
 * one rasterizing step. A motion saved as GIF is first drawn as one PNG for each moment, and those
 * are then joined into frames in the same order.
 */
import { FRAMES_PER_SECOND, moments } from './moves.ts'
import { drawSvg } from './svg.ts'
import type { Picture } from './types.ts'

// Loaded on first use: a build whose pictures are all cached does without it.
const loadSharp = async () => (await import('sharp')).default

/** Pixels per unit: small pictures are drawn denser. */
export const scaleOf = ({ scale, size }: Picture) => scale ?? (Math.max(...size) <= 100 ? 3 : 2)

async function rasterize(picture: Picture, t?: number) {
  const sharp = await loadSharp()
  return sharp(Buffer.from(drawSvg(picture, scaleOf(picture), t)))
}

export const drawPng = async (picture: Picture, t?: number) => (await rasterize(picture, t)).png().toBuffer()

/**
 * JPEG has no transparency: without the white ground, clear parts would turn black.
 */
export const drawJpeg = async (picture: Picture) =>
  (await rasterize(picture)).flatten({ background: 'white' }).jpeg({ quality: 85 }).toBuffer()

export async function drawGif(picture: Picture) {
  const options = { dither: 0, effort: 1 }
  if (picture.recipe !== 'motion') return (await rasterize(picture)).gif(options).toBuffer()
  const sharp = await loadSharp()
  const frames = await Promise.all(moments(picture).map((t) => drawPng(picture, t)))
  const delay = frames.map(() => 1000 / FRAMES_PER_SECOND)
  // A `loop` of 0 repeats for ever, 1 plays the motion through once.
  return sharp(frames, { join: { animated: true } })
    .gif({ ...options, delay, loop: picture.once ? 1 : 0 })
    .toBuffer()
}
