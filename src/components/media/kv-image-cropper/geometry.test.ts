/*
 * Checks the cropper's geometry without a DOM: two worked examples with known numbers, then long
 * runs of mixed gestures. Each function takes a crop and returns the next, and `framedPart` turns
 * it into picture pixels, in which the results are judged.
 */
import { expect, it } from 'vitest'
import { dragCorner, exportSize, framedPart, movePicture, refit, startCrop, type Corner } from './geometry'

const area = { width: 390, height: 760 }
const square = { width: 1000, height: 1000 }

it('starts with the middle of the picture in a frame of 80 %, and exports at a density of 3', () => {
  const crop = startCrop(area, square, [16, 9])
  expect(crop.frame.width).toBeCloseTo(312)
  // At 16:9 the full width of 1000 needs a height of 562.5, and (1000 - 562.5) / 2 = 218.75 is
  // left above it.
  expect(framedPart(crop, square)).toEqual({
    x: expect.closeTo(0),
    y: expect.closeTo(218.75),
    width: expect.closeTo(1000),
    height: expect.closeTo(562.5),
  })
  expect(exportSize(crop.frame)).toEqual({ width: 535, height: 301 })
})

it('zooms about the fingers, and shows the same part after the frame is fitted back', () => {
  const start = startCrop(area, square, [1, 1])
  // Doubling about the frame's top left leaves 500 of the 1000 pixels in view, and halving the
  // frame from 312 to 156 leaves 250.
  const zoomed = movePicture(start, start.frame, start.frame, 2)
  const halved = dragCorner(zoomed, { x: 1, y: 1 }, { x: -156, y: -156 }, area)
  const fitted = refit(halved, area)
  expect(fitted.frame.width).toBeCloseTo(312)
  expect(Object.values(framedPart(fitted, square)).map(Math.round)).toEqual([0, 0, 250, 250])
})

it.each([
  [{ width: 4000, height: 300 }, [16, 9]],
  [{ width: 30, height: 900 }, [1, 1]],
  [square, [1, 4]],
] as const)('never shows an empty edge of %j at %j', (natural, proportion) => {
  // A fixed seed repeats the same gestures in each run, so a failure can be reproduced.
  let seed = 7
  const between = (low: number, high: number) =>
    low + ((seed = (seed * 16807) % 2147483647) / 2147483647) * (high - low)
  const point = () => ({ x: between(-400, 400), y: between(-400, 400) })
  const corner = (): Corner => ({ x: between(-1, 1) < 0 ? -1 : 1, y: between(-1, 1) < 0 ? -1 : 1 })

  let crop = startCrop(area, natural, proportion)
  // The closures read `crop` when called, so each gesture builds on the one before.
  const gestures = [
    () => movePicture(crop, point(), point(), between(0.1, 2)),
    () => dragCorner(crop, corner(), point(), area),
    () => refit(crop, area),
  ]
  for (let turn = 0; turn < 1000; turn++) {
    crop = gestures[Math.floor(between(0, gestures.length))]!()
    const { x, y, width, height } = framedPart(crop, natural)
    // The smallest of the four margins; the tolerance allows for rounding.
    expect(Math.min(x, y, natural.width - x - width, natural.height - y - height)).toBeGreaterThan(-1e-6)
    expect(width / height).toBeCloseTo(proportion[0] / proportion[1])
  }
})
