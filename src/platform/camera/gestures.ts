import { change, contrast, REGIONS, sharpness, type Portrait, type Region } from './portrait'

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
  /**
   * Shut and open have at most this many times each other's contrast and sharpness. A fingertip or tape has neither
   * lashes nor lips. Lashes show little on very dark lids, so this leaves them room.
   */
  most: { contrast: number; sharpness: number }
  /** What a hand on the photo, or a bend in it, changes as well. */
  around: Region[]
  /** What the gesture pulls along, if little. Whatever is laid on a photo changes only what it covers. */
  along: Region[]
}

const GESTURES: Record<LivenessAction, Gesture> = {
  // A share of the person's own opening, an eighth: behind reflecting glasses a shut eye loses only a fifth.
  Eye: {
    depth: ({ eye }) => -Math.log(eye),
    leastDepth: 0.125,
    regions: [REGIONS.leftEye, REGIONS.rightEye],
    leastChange: 0.04,
    most: { contrast: 2.2, sharpness: 3 },
    around: [REGIONS.nose, REGIONS.brows, REGIONS.cheeks],
    along: [],
  },
  Mouth: {
    depth: ({ mouth }) => mouth,
    leastDepth: 0.08,
    regions: [REGIONS.mouth],
    leastChange: 0.18,
    most: { contrast: 3.3, sharpness: 2.5 },
    around: [REGIONS.nose],
    along: [REGIONS.cheeks],
  },
}

/** A gesture is compared with the frames of this many ms before and after it. */
const NEARBY = 1000
/** The resting frames that bear a gesture out: a fair share of them, and not all of one instant. */
const WITNESSES = { share: 1 / 3, span: 90 }
/** Generous, because the phone is held in a hand. `shift` is in heights of the upper face. */
const STILL = { shift: 0.45, angle: 8, scale: 1.1 }
/** A frame is blurred when one nearby is this many times as sharp. */
const BLURRED = 1.35
/** No gesture changes the nose by more. */
const MOST_NOISE = 0.13
/** What is around a gesture may change this many times as much, since the cheeks go with the mouth. */
const MOST_AROUND = 2
/** What is pulled along changes at least this many times as much. */
const LEAST_ALONG = 0.02
/** A mouth is seen half open, between these shares of its opening. On a print laid over another it is open at once. */
const HALF_OPEN = { from: 0.3, to: 0.7 }
/** A finger waved over a photo's eyes hides its nose only now and then. A blinking face looks as in most of these ms. */
const LATELY = 3000

const ratio = (a: number, b: number) => Math.max(a / b, b / a)

const holdsStill = ({ head: a }: FaceReading, { head: b }: FaceReading) =>
  Math.hypot(a.x - b.x, a.y - b.y) < STILL.shift * a.height &&
  Math.abs(a.angle - b.angle) < STILL.angle &&
  ratio(a.height, b.height) < STILL.scale &&
  ratio(a.width / a.height, b.width / b.height) < STILL.scale

export const looksAlike = (a: FaceReading, b: FaceReading) =>
  change(a.portrait, b.portrait, REGIONS.nose) < MOST_NOISE

/** By the mesh alone, which errs on a face that is moved, blurred or covered. */
export function seemsMade(action: LivenessAction, face: FaceReading, rest: FaceReading): boolean {
  const { depth, leastDepth } = GESTURES[action]
  return depth(face) - depth(rest) > leastDepth
}

const isCovered = ({ regions, most }: Gesture, { portrait: a }: FaceReading, { portrait: b }: FaceReading) =>
  regions.some(
    (part) =>
      ratio(contrast(a, part), contrast(b, part)) > most.contrast ||
      ratio(sharpness(a, [part]), sharpness(b, [part])) > most.sharpness,
  )

function showsInPicture(gesture: Gesture, peak: FaceReading, rest: FaceReading) {
  const changes = (regions: Region[]) => regions.map((part) => change(rest.portrait, peak.portrait, part))
  const least = Math.min(...changes(gesture.regions))
  return (
    least > gesture.leastChange &&
    !isCovered(gesture, rest, peak) &&
    looksAlike(rest, peak) &&
    Math.max(...changes(gesture.around)) < least * MOST_AROUND &&
    Math.min(...changes(gesture.along)) > least * LEAST_ALONG
  )
}

function opensByDegrees({ depth }: Gesture, peak: Sighting, film: Sighting[]) {
  const shut = Math.min(...film.map(depth))
  const opening = film.map((face) => (depth(face) - shut) / (depth(peak) - shut))
  return opening.some((share) => share > HALF_OPEN.from && share < HALF_OPEN.to)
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
  const isNatural = action === 'Eye' ? isUsual(peak, film) : opensByDegrees(gesture, peak, film)
  return borneOut && isNatural ? witnesses : undefined
}
