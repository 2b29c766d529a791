/**
 * A small grey picture of a face, upright and with the eyes at fixed places, row by row.
 * However a photo is held, its portraits look alike.
 */
export type Portrait = Float32Array

export const PORTRAIT = { width: 64, height: 80, eyeLine: 20, betweenEyes: 32, upperFace: 52 }
const { width: WIDTH, height: HEIGHT } = PORTRAIT

export type Region = readonly [left: number, top: number, width: number, height: number]

export const REGIONS = {
  rightEye: [8, 16, 16, 8],
  leftEye: [40, 16, 16, 8],
  mouth: [18, 48, 28, 18],
  /** With the forehead above it. No gesture moves it; a finger laid over both eyes covers it, and bent paper bends it. */
  nose: [24, 4, 16, 40],
  brows: [6, 3, 52, 11],
  /** Down to the upper lip. */
  cheeks: [10, 30, 44, 17],
} as const satisfies Record<string, Region>

/** Where hair and background hardly reach. */
const FACE: Region = [4, 3, 56, 67]

/** How far the tracker may misplace a region, in points of the portrait. */
const SLIP = 3
/** Weights of neighbouring pixels. Evens out the grain of a camera in poor light. */
const SOFTEN = [1, 1, 2, 2, 1, 1]

/** From RGBA pixels of twice the portrait's width and height. */
export function toPortrait(pixels: Uint8ClampedArray): Portrait {
  const portrait = new Float32Array(WIDTH * HEIGHT)
  for (let y = 1; y < HEIGHT - 1; y++)
    for (let x = 1; x < WIDTH - 1; x++) {
      let sum = 0
      for (let row = 0; row < 6; row++)
        for (let column = 0; column < 6; column++) {
          const at = ((2 * y - 2 + row) * 2 * WIDTH + 2 * x - 2 + column) * 4
          sum += SOFTEN[row]! * SOFTEN[column]! * (pixels[at]! + 2 * pixels[at + 1]! + pixels[at + 2]!)
        }
      portrait[y * WIDTH + x] = sum / 256
    }
  return portrait
}

/**
 * A region is judged as if it had at least this share of the whole face's variance. By its own, the grain of a dim
 * picture alone would change a smooth nose, and a plain patch would differ from all that it covers.
 */
const LEAST_VARIANCE = 0.7

/** The variance of what one portrait shows more than the other. */
function difference(one: Portrait, other: Portrait, [left, top, width, height]: Region, shift: number) {
  let [sum, squares] = [0, 0]
  for (let y = top; y < top + height; y++)
    for (let at = y * WIDTH + left; at < y * WIDTH + left + width; at++) {
      const more = one[at]! - other[at + shift]!
      sum += more
      squares += more * more
    }
  const count = width * height
  return squares / count - (sum / count) ** 2
}

/** How much light and dark there is in a region, as a standard deviation. */
export function contrast(portrait: Portrait, [left, top, width, height]: Region): number {
  let [sum, squares] = [0, 0]
  for (let y = top; y < top + height; y++)
    for (let at = y * WIDTH + left; at < y * WIDTH + left + width; at++) {
      sum += portrait[at]!
      squares += portrait[at]! ** 2
    }
  const count = width * height
  return Math.sqrt(squares / count - (sum / count) ** 2)
}

/** 0 where a region shows the same, in whatever light; about 1 where it shows something else altogether. */
export function change(one: Portrait, other: Portrait, region: Region): number {
  const variance = (part: Region) => contrast(one, part) * contrast(other, part)
  let least = Infinity
  for (let down = -SLIP; down <= SLIP; down++)
    for (let across = -SLIP; across <= SLIP; across++)
      least = Math.min(least, difference(one, other, region, down * WIDTH + across))
  return least / 2 / Math.max(variance(region), LEAST_VARIANCE * variance(FACE), 1)
}

/**
 * Falls with blur, above all with the up-and-down smear that merges lids or lips, but not with a gesture.
 * Only portraits of one face can be compared by it.
 */
export function sharpness(portrait: Portrait, regions: Region[] = [REGIONS.brows, REGIONS.cheeks]): number {
  let [edges, light] = [0, 1]
  for (const [left, top, width, height] of regions)
    for (let y = top; y < top + height; y++)
      for (let at = y * WIDTH + left; at < y * WIDTH + left + width; at++) {
        const grey = portrait[at]!
        edges += (2 * grey - portrait[at + WIDTH]! - portrait[at - WIDTH]!) ** 2
        light += grey
      }
  return Math.sqrt(edges) / light
}
