import { clamp } from '@vueuse/core'

export interface Point {
  x: number
  y: number
}
export interface Size {
  width: number
  height: number
}
export type Box = Point & Size

/** Where the picture and the frame lie in the area. Every function here keeps the frame inside the picture. */
export interface Crop {
  picture: Box
  frame: Box
}

/** The side of the frame on each axis: -1 is left or top, 1 is right or bottom. */
export type Corner = Record<keyof Point, -1 | 1>

const FRAME_SHARE = 0.8
const SMALLEST_FRAME = 48
/** How many frames wide the picture may be zoomed. */
const DEEPEST_ZOOM = 12
const LONGEST_SIDE = 357 / 2
const DENSITY = 3

const centre = (box: Box): Point => ({ x: box.x + box.width / 2, y: box.y + box.height / 2 })
const scaleToFit = (size: Size, room: Size) => Math.min(room.width / size.width, room.height / size.height)
const scaleToCover = (size: Size, room: Size) => Math.max(room.width / size.width, room.height / size.height)

/** Scales a box about `from` and carries that point to `to`. */
const transform = (box: Box, scale: number, from: Point, to: Point): Box => ({
  x: to.x + (box.x - from.x) * scale,
  y: to.y + (box.y - from.y) * scale,
  width: box.width * scale,
  height: box.height * scale,
})

function centred(size: Size, scale: number, area: Size) {
  const box = { ...size, x: 0, y: 0 }
  return transform(box, scale, centre(box), centre({ ...area, x: 0, y: 0 }))
}

export function startCrop(area: Size, picture: Size, [width, height]: readonly [number, number]): Crop {
  const frame = centred({ width, height }, scaleToFit({ width, height }, area) * FRAME_SHARE, area)
  return { frame, picture: centred(picture, scaleToCover(picture, frame), area) }
}

/** The picture follows a finger, or the midpoint of two, from `from` to `to`, and grows by `zoom` about it. */
export function movePicture({ picture, frame }: Crop, from: Point, to: Point, zoom = 1): Crop {
  const least = scaleToCover(picture, frame)
  const moved = transform(picture, clamp(zoom, least, Math.max(1, least * DEEPEST_ZOOM)), from, to)
  moved.x = clamp(moved.x, frame.x + frame.width - moved.width, frame.x)
  moved.y = clamp(moved.y, frame.y + frame.height - moved.height, frame.y)
  return { frame, picture: moved }
}

/** The opposite corner stays. The frame keeps its proportion, and stops at the edge of the picture or the area. */
export function dragCorner({ picture, frame }: Crop, corner: Corner, by: Point, area: Size): Crop {
  const { x, y, width, height } = frame
  const anchor = { x: corner.x > 0 ? x : x + width, y: corner.y > 0 ? y : y + height }
  const roomAlong = (axis: keyof Point, side: keyof Size) =>
    corner[axis] > 0
      ? Math.min(picture[axis] + picture[side], area[side]) - anchor[axis]
      : anchor[axis] - Math.max(picture[axis], 0)

  const most = scaleToFit(frame, { width: roomAlong('x', 'width'), height: roomAlong('y', 'height') })
  const least = Math.min(1, SMALLEST_FRAME / Math.min(width, height))
  const alongDiagonal = (by.x * corner.x * width + by.y * corner.y * height) / (width ** 2 + height ** 2)
  return { picture, frame: transform(frame, clamp(1 + alongDiagonal, least, most), anchor, anchor) }
}

/** Brings the frame back to its full size in the middle of the area; it goes on showing the same part. */
export function refit({ picture, frame }: Crop, area: Size): Crop {
  const scale = scaleToFit(frame, area) * FRAME_SHARE
  const fitted = centred(frame, scale, area)
  return { frame: fitted, picture: transform(picture, scale, centre(frame), centre(fitted)) }
}

/** The framed part in the picture's own pixels. */
export function framedPart({ picture, frame }: Crop, natural: Size): Box {
  return transform(frame, natural.width / picture.width, picture, { x: 0, y: 0 })
}

/** The pixels of the exported file. */
export function exportSize(frame: Size): Size {
  const scale = Math.min(1, scaleToFit(frame, { width: LONGEST_SIDE, height: LONGEST_SIDE })) * DENSITY
  return { width: Math.floor(frame.width * scale), height: Math.floor(frame.height * scale) }
}
