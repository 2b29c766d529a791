import { drawGif, drawJpeg, drawPng } from './raster.ts'
import { drawSvg } from './svg.ts'
import { drawSvga } from './svga.ts'
import type { Picture } from './types.ts'
import { unknown } from './unknown.ts'

const FORMATS: Record<string, (picture: Picture) => Buffer | Promise<Buffer>> = {
  svg: (picture) => Buffer.from(drawSvg(picture)),
  png: drawPng,
  jpg: drawJpeg,
  gif: drawGif,
  svga: drawSvga,
}

/** The bytes of one picture as `svg`, `png`, `jpg`, `gif` or `svga`. */
export async function renderPicture(picture: Picture, format: string) {
  const draw = FORMATS[format] ?? unknown('format', format)
  return draw(picture)
}
