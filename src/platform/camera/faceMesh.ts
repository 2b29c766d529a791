import type { FaceModels } from './faceModels'
import type { Model } from './faceTracker'
import type { FaceReading } from './gestures'
import { PORTRAIT, sharpness, toPortrait } from './portrait'

type Point = { x: number; y: number }
/** A square of the frame, turned by `angle` degrees. */
type Square = { centre: Point; size: number; angle: number }
type Mesh = Record<keyof typeof POINTS, Point>

/** Places in the face mesh. Left and right are the person's own. */
// prettier-ignore
const POINTS = {
  forehead: 10, underNose: 2, chin: 152, rightCheek: 234, leftCheek: 454,
  rightOuter: 33, rightInner: 133, rightUpperLid: 159, rightLowerLid: 145,
  leftOuter: 263, leftInner: 362, leftUpperLid: 386, leftLowerLid: 374,
  upperLip: 13, lowerLip: 14, mouthRight: 61, mouthLeft: 291,
}

const DETECTOR = {
  side: 256,
  darkest: -1,
  grids: [
    { cells: 16, guessesPerCell: 2 },
    { cells: 8, guessesPerCell: 6 },
  ],
}
const MESH = { side: 192, darkest: 0, points: 468 }
/** The mesh model wants to see this many times the face. */
const SURROUND = 1.5
/** The mesh's own confidence: enough to keep following it, and enough to measure it. */
const SCORE = { follow: 0.5, measure: 0.9 }

const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y)
const between = (a: Point, b: Point) => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 })
const slope = (a: Point, b: Point) => (Math.atan2(b.y - a.y, b.x - a.x) * 180) / Math.PI

const squareAround = (mesh: Mesh): Square => ({
  centre: between(between(mesh.forehead, mesh.chin), between(mesh.rightCheek, mesh.leftCheek)),
  size: SURROUND * Math.max(distance(mesh.forehead, mesh.chin), distance(mesh.rightCheek, mesh.leftCheek)),
  angle: slope(mesh.rightOuter, mesh.leftOuter),
})

/** Reads the face in `frame` each time it is called. It searches the frame only when it has lost the face. */
export function followFace(models: FaceModels, frame: HTMLCanvasElement): () => FaceReading | undefined {
  const scratch = new OffscreenCanvas(DETECTOR.side, DETECTOR.side)
  const context = scratch.getContext('2d', { willReadFrequently: true })!
  let square: Square | undefined

  /** `view` leads from the pixels of the cut to those of the frame. */
  function cut(view: DOMMatrix, width: number, height: number) {
    context.resetTransform()
    context.clearRect(0, 0, width, height)
    context.setTransform(view.inverse())
    context.drawImage(frame, 0, 0)
    return context.getImageData(0, 0, width, height).data
  }

  function run(model: Model, { side, darkest }: { side: number; darkest: number }, at: Square) {
    const view = new DOMMatrix()
      .translate(at.centre.x, at.centre.y)
      .rotate(at.angle)
      .scale(at.size / side)
      .translate(-side / 2, -side / 2)
    const pixels = cut(view, side, side)
    const rgb = new Float32Array(side * side * 3)
    for (let from = 0, to = 0; from < pixels.length; from++)
      if (from % 4 < 3) rgb[to++] = darkest + (pixels[from]! * (1 - darkest)) / 255
    return { outputs: model(rgb, side), inFrame: (x: number, y: number) => view.transformPoint({ x, y }) }
  }

  /** Each guess is a score and 16 numbers: the face's middle, its size, then the eyes, seen from its cell. */
  function search(): Square | undefined {
    const size = Math.max(frame.width, frame.height)
    const whole = { centre: { x: frame.width / 2, y: frame.height / 2 }, size, angle: 0 }
    const { outputs, inFrame } = run(models.detector, DETECTOR, whole)
    const guesses = DETECTOR.grids.map(({ cells, guessesPerCell }) => {
      const scores = outputs.get(cells * cells * guessesPerCell)!
      const score = Math.max(...scores)
      const best = scores.indexOf(score)
      const box = outputs.get(scores.length * 16)!.subarray(best * 16)
      const cell = Math.floor(best / guessesPerCell)
      const middle = (index: number) => ((index + 0.5) * DETECTOR.side) / cells
      const point = (at: number) =>
        inFrame(middle(cell % cells) + box[at]!, middle(Math.floor(cell / cells)) + box[at + 1]!)
      const width = (box[2]! * size) / DETECTOR.side
      return { score, centre: point(0), size: SURROUND * width, angle: slope(point(4), point(6)) }
    })
    return guesses.sort((a, b) => b.score - a.score).find(({ score }) => score > 0)
  }

  function measure(mesh: Mesh): FaceReading {
    const [right, left] = [between(mesh.rightOuter, mesh.rightInner), between(mesh.leftOuter, mesh.leftInner)]
    const { x, y } = between(right, left)
    const height = distance(mesh.forehead, mesh.underNose)
    const axis = (from: Point, to: Point, length: number) => [
      (to.x - from.x) / length,
      (to.y - from.y) / length,
    ]
    const across = axis(right, left, PORTRAIT.betweenEyes)
    const down = axis(mesh.forehead, mesh.underNose, PORTRAIT.upperFace)
    const view = new DOMMatrix([...across, ...down, x, y]).translate(-PORTRAIT.width / 2, -PORTRAIT.eyeLine)
    const portrait = toPortrait(cut(view.scale(1 / 2), PORTRAIT.width * 2, PORTRAIT.height * 2))
    const lids =
      distance(mesh.rightUpperLid, mesh.rightLowerLid) + distance(mesh.leftUpperLid, mesh.leftLowerLid)
    return {
      eye: lids / 2 / height,
      mouth: distance(mesh.upperLip, mesh.lowerLip) / height,
      head: { x, y, width: distance(right, left), height, angle: slope(mesh.rightOuter, mesh.leftOuter) },
      portrait,
      sharpness: sharpness(portrait),
    }
  }

  const isInside = ({ x, y }: Point) => x > 0 && y > 0 && x < frame.width && y < frame.height

  return () => {
    square ??= search()
    if (!square) return
    const { outputs, inFrame } = run(models.mesh, MESH, square)
    const [score, xyz] = [outputs.get(1)![0]!, outputs.get(MESH.points * 3)!]
    const mesh = Object.fromEntries<Point>(
      Object.entries(POINTS).map(([name, index]) => [name, inFrame(xyz[index * 3]!, xyz[index * 3 + 1]!)]),
    ) as Mesh
    square = score > SCORE.follow ? squareAround(mesh) : undefined
    // Forehead and chin may be cut off: some hold the phone close.
    const features = [mesh.rightOuter, mesh.leftOuter, mesh.mouthRight, mesh.mouthLeft]
    return score > SCORE.measure && features.every(isInside) ? measure(mesh) : undefined
  }
}
