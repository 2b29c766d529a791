/*
 * Composes the SVG text of a picture. Each item becomes a group with the matrix and opacity of its
 * pose at `t`, and one outer group cuts or fades them together. Shapes and edges add to the same
 * definitions while they are built, so these are turned into text last.
 */
import { shape } from './items.ts'
import { Definitions, element, round, stop } from './markup.ts'
import { pose } from './moves.ts'
import { itemsOf } from './recipes.ts'
import type { Picture, Scene } from './types.ts'

function edges({ size: [width, height], radius, fade }: Scene, definitions: Definitions) {
  const fading = () => {
    // White keeps and clear hides: at a height of 200 the picture is whole down to 130, then fades
    // towards the bottom.
    const fill = definitions.add('linearGradient', { x2: 0, y2: 1 }, stop(0.65, '#FFF'), stop(1, '#FFF', 0))
    return definitions.add('mask', {}, element('rect', { width, height, fill }))
  }
  return {
    'clip-path': radius
      ? definitions.add('clipPath', {}, element('rect', { width, height, rx: radius }))
      : undefined,
    mask: fade ? fading() : undefined,
  }
}

/** The picture as an SVG document, `scale` times its size, at the moment `t` of its motion. */
export function drawSvg(picture: Picture, scale = 1, t = 0) {
  const [width, height] = picture.size
  const definitions = new Definitions()
  const layers = itemsOf(picture).map((item) => {
    const { matrix, opacity } = pose(item, picture.size, t)
    const transform = `matrix(${matrix.map(round).join(' ')})`
    return element('g', { transform, opacity: opacity < 1 ? opacity : undefined }, shape(item, definitions))
  })
  const content = element('g', edges(picture, definitions), ...layers)
  // The view box keeps the picture's units: 100 wide at scale 3 gives 300 pixels.
  const root = {
    xmlns: 'http://www.w3.org/2000/svg',
    width: width * scale,
    height: height * scale,
    viewBox: `0 0 ${width} ${height}`,
  }
  return element('svg', root, definitions.toString(), content)
}
