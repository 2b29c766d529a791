import { change, REGIONS, type Portrait, type Region } from './portrait'

export type LivenessAction = 'Eye' | 'Mouth'

/** A face in one frame of the camera. */
export interface FaceReading {
  /** How far the face mesh has eyes and mouth open, in heights of the upper face. */
  eye: number
  mouth: number
  /** Where the head is in the frame: pixels, and degrees. */
  head: { x: number; y: number; width: number; height: number; angle: number }
  portrait: Portrait
  sharpness: number
}

/** A reading and its time in ms. */
export type Sighting = FaceReading & { time: number }

interface Gesture {
  /** Grows as the gesture is made. */
  depth(face: FaceReading): number
  /** By how much the depth must exceed that at rest. The mesh only proposes, so this is little. */
  leastDepth: number
  /** All of these must change in the picture itself, by `leastChange` or more. */
  regions: Region[]
  leastChange: number
}

const GESTURES: Record<LivenessAction, Gesture> = {
  // A share of the person's own opening, an eighth: behind reflecting glasses a shut eye loses only a fifth.
  Eye: {
    depth: ({ eye }) => -Math.log(eye),
    leastDepth: 0.125,
    regions: [REGIONS.leftEye, REGIONS.rightEye],
    leastChange: 0.07,
  },
  Mouth: { depth: ({ mouth }) => mouth, leastDepth: 0.08, regions: [REGIONS.mouth], leastChange: 0.18 },
}

/** A gesture is compared with the frames of this many ms before and after it. */
const NEARBY = 1000
/** The resting frames that bear a gesture out: a fair share of them, and not all of one instant. */
const WITNESSES = { share: 1 / 3, span: 90 }
/** Generous, because the phone is held in a hand. `shift` is in heights of the upper face. */
const STILL = { shift: 0.45, angle: 8, scale: 1.1 }
/** A frame is blurred when one nearby is this many times as sharp. */
const BLURRED = 1.35
/** The bridge of the nose shows the noise of this face in this camera. A gesture changes `times` as much. */
const NOISE = { most: 0.1, times: 1.5 }
/** A finger waved over a photo's eyes hides its nose only now and then. A blinking face looks as in most of these ms. */
const LATELY = 3000

const ratio = (a: number, b: number) => Math.max(a / b, b / a)

const holdsStill = ({ head: a }: FaceReading, { head: b }: FaceReading) =>
  Math.hypot(a.x - b.x, a.y - b.y) < STILL.shift * a.height &&
  Math.abs(a.angle - b.angle) < STILL.angle &&
  ratio(a.height, b.height) < STILL.scale &&
  ratio(a.width / a.height, b.width / b.height) < STILL.scale

const noise = (a: FaceReading, b: FaceReading) => change(a.portrait, b.portrait, REGIONS.bridge)

export const looksAlike = (a: FaceReading, b: FaceReading) => noise(a, b) < NOISE.most

/** By the mesh alone, which errs on a face that is moved, blurred or covered. */
export function seemsMade(action: LivenessAction, face: FaceReading, rest: FaceReading): boolean {
  const { depth, leastDepth } = GESTURES[action]
  return depth(face) - depth(rest) > leastDepth
}

function showsInPicture({ regions, leastChange }: Gesture, peak: FaceReading, rest: FaceReading) {
  const floor = noise(rest, peak)
  const least = Math.max(leastChange, floor * NOISE.times)
  return floor < NOISE.most && regions.every((part) => change(rest.portrait, peak.portrait, part) > least)
}

function isUsual(face: Sighting, film: Sighting[]) {
  const lately = film.filter(({ time }) => time > film.at(-1)!.time - LATELY)
  return lately.filter((other) => looksAlike(other, face)).length >= lately.length / 2
}

/** The frames around `peak`, as far as the head stayed where it was, without the blurred ones. */
function steadyAround(peak: Sighting, film: Sighting[]) {
  const nearby = film.filter(({ time }) => Math.abs(time - peak.time) <= NEARBY)
  const moved = nearby.filter((face) => !holdsStill(peak, face)).map(({ time }) => time)
  const from = moved.findLast((time) => time < peak.time) ?? -Infinity
  const to = moved.find((time) => time > peak.time) ?? Infinity
  const sharpest = Math.max(...nearby.map(({ sharpness }) => sharpness))
  return nearby.filter(({ time, sharpness }) => time > from && time < to && sharpness * BLURRED > sharpest)
}

/**
 * Looks for a gesture that was made after `since` and is over in the film's last frame: eyes or mouth changed in the
 * picture while the head held still and the rest of the face stayed as it was. Gives the resting frames that show it.
 */
export function findGesture(action: LivenessAction, film: Sighting[], since: number): Sighting[] | undefined {
  const gesture = GESTURES[action]
  const now = film.at(-1)!
  const [peak] = film
    .filter((face) => face.time > Math.max(since, now.time - NEARBY) && seemsMade(action, face, now))
    .sort((a, b) => gesture.depth(b) - gesture.depth(a))
  if (!peak || !film.some((face) => face.time < peak.time && seemsMade(action, peak, face))) return

  const steady = steadyAround(peak, film)
  if (!steady.includes(peak)) return
  const resting = steady.filter((face) => seemsMade(action, peak, face))
  const witnesses = resting.filter((rest) => showsInPicture(gesture, peak, rest))
  const span = witnesses.length && witnesses.at(-1)!.time - witnesses[0]!.time
  const borneOut = span >= WITNESSES.span && witnesses.length >= resting.length * WITNESSES.share
  return borneOut && (action !== 'Eye' || isUsual(peak, film)) ? witnesses : undefined
}
