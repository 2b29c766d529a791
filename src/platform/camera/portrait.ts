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
  /** Of the nose. No gesture moves it, and a finger laid over both eyes covers it. */
  bridge: [26, 10, 12, 28],
  brows: [6, 3, 52, 11],
  cheeks: [6, 26, 52, 18],
} as const satisfies Record<string, Region>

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

function correlation(one: Portrait, other: Portrait, [left, top, width, height]: Region, shift: number) {
  let [a, b, aa, bb, ab] = [0, 0, 0, 0, 0]
  for (let y = top; y < top + height; y++)
    for (let at = y * WIDTH + left; at < y * WIDTH + left + width; at++) {
      const p = one[at]!
      const q = other[at + shift]!
      a += p
      b += q
      aa += p * p
      bb += q * q
      ab += p * q
    }
  const count = width * height
  // The ones keep a blank region from dividing by zero.
  return (ab - (a * b) / count) / Math.sqrt((aa - (a * a) / count + 1) * (bb - (b * b) / count + 1))
}

/** 0 where a region shows the same, in whatever light; about 1 where it shows something else altogether. */
export function change(one: Portrait, other: Portrait, region: Region): number {
  let best = -1
  for (let down = -SLIP; down <= SLIP; down++)
    for (let across = -SLIP; across <= SLIP; across++)
      best = Math.max(best, correlation(one, other, region, down * WIDTH + across))
  return 1 - best
}

/**
 * Falls with blur, above all with the up-and-down smear that merges lids or lips, but not with a gesture.
 * Only portraits of one face can be compared by it.
 */
export function sharpness(portrait: Portrait): number {
  let [edges, light] = [0, 1]
  for (const [left, top, width, height] of [REGIONS.brows, REGIONS.cheeks])
    for (let y = top; y < top + height; y++)
      for (let at = y * WIDTH + left; at < y * WIDTH + left + width; at++) {
        const grey = portrait[at]!
        edges += (2 * grey - portrait[at + WIDTH]! - portrait[at - WIDTH]!) ** 2
        light += grey
      }
  return Math.sqrt(edges) / light
}
