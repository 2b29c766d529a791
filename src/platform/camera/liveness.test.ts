import { expect, test } from 'vitest'
import type { FaceReading } from './gestures'
import { followLiveness } from './liveness'
import { PORTRAIT, REGIONS, sharpness, type Region } from './portrait'

const { leftEye, rightEye, mouth, nose, cheeks } = REGIONS
const eyes = [leftEye, rightEye]
const brows: Region[] = [
  [6, 3, 18, 11],
  [40, 3, 18, 11],
]
const bridge: Region = [26, 10, 12, 28]

interface Drawing {
  /** Regions that show another pattern, a mixture of both, or a trace of the other. */
  changed?: Region[]
  mixed?: Region[]
  traced?: Region[]
  /** Regions under something plain, such as a fingertip, and those with half their contrast. */
  covered?: Region[]
  faint?: Region[]
  contrast?: number
}

let drawn = 0

/** A patterned portrait with a smooth nose. In each frame it has another grain. */
function face(mesh: Partial<FaceReading>, drawing: Drawing = {}): FaceReading {
  const { contrast = 50, ...regions } = drawing
  drawn++
  const portrait = Float32Array.from({ length: PORTRAIT.width * PORTRAIT.height }, (_, at) => {
    const [x, y] = [at % PORTRAIT.width, Math.floor(at / PORTRAIT.width)]
    const isIn = (list: Region[] = []) =>
      list.some(([l, t, w, h]) => x >= l && x < l + w && y >= t && y < t + h)
    const [usual, other] = [Math.sin(x + y), Math.sin(x - y)]
    const share = isIn(regions.changed) ? 1 : isIn(regions.mixed) ? 0.5 : isIn(regions.traced) ? 0.24 : 0
    const isSmooth = isIn([nose]) && !isIn(regions.changed)
    const depth = isIn(regions.covered) ? 0.05 : isIn(regions.faint) ? 0.5 : isSmooth ? 0.12 : 1
    return 120 + contrast * depth * (usual + share * (other - usual)) + 4 * Math.sin(at * at + drawn)
  })
  const head = { x: 240, y: 200, width: 80, height: 130, angle: 0 }
  return { eye: 0.09, mouth: 0.02, head, portrait, sharpness: sharpness(portrait), ...mesh }
}

const shut = { eye: 0.04 }
const halfOpen = { mouth: 0.13 }
const open = { mouth: 0.2 }
const frames: Record<string, () => FaceReading | undefined> = {
  '.': () => face({}),
  e: () => face(shut, { changed: eyes }),
  h: () => face(halfOpen, { mixed: [mouth, cheeks] }),
  m: () => face(open, { changed: [mouth], mixed: [cheeks] }),
  b: () => face({ ...shut, ...open }, { changed: [...eyes, mouth], mixed: [cheeks] }),
  _: () => undefined,
  // Shut eyes behind reflecting glasses.
  g: () => face({ eye: 0.09 * 0.8 }, { changed: eyes }),
  // A blink that a dim picture smears over its neighbours, and very dark lids.
  n: () => face(shut, { traced: eyes }),
  v: () => face(shut, { changed: eyes, faint: eyes }),
  // What a photo makes the mesh take for shut eyes: a stray mesh, a turn, a blur, a finger, a cover on one eye,
  // bent paper, and fingertips that spare the nose.
  s: () => face(shut),
  t: () => face({ ...shut, head: { ...face({}).head, angle: 20 } }, { changed: eyes }),
  u: () => face(shut, { changed: eyes, contrast: 25 }),
  f: () => face(shut, { changed: [...eyes, bridge] }),
  w: () => face(shut, { changed: [leftEye] }),
  p: () => face(shut, { changed: brows, mixed: eyes }),
  c: () => face(shut, { covered: eyes }),
  // The open mouth of a photo is taken for a shut one under a fingertip.
  l: () => face({}, { covered: [mouth] }),
  // A mouth on a piece of paper, held ever closer to a photo. Its cheeks do not follow.
  k: () => face(halfOpen, { mixed: [mouth] }),
  d: () => face(open, { changed: [mouth] }),
  // Somebody else, at rest.
  x: () => face({}, { changed: [bridge] }),
}

/** A film has one sign of `frames` for each tenth of a second. */
function play(film: string) {
  const follow = followLiveness(['Eye', 'Mouth'])
  const last = [...film].map((sign, index) => follow(frames[sign]!(), index * 100)).at(-1)!
  return last.done === 1 ? 'alive' : last.prompt
}

test.each([
  ['both actions in the order asked', '......e..hm.', 'alive'],
  ['a blink that the mesh barely sees', '......g..hm.', 'alive'],
  ['a blink in a dim room', '......n..hm.', 'alive'],
  ['the blink of very dark lids', '......v..hm.', 'alive'],
  ['a mouth that is held open for long', `......e.h${'m'.repeat(40)}...`, 'alive'],
  ['a dropped frame', '......e._.hm.', 'alive'],
  ['a still photo', '.'.repeat(100), 'Eye'],
  ['a photo with shut eyes and an open mouth', 'b'.repeat(100), 'Eye'],
  ...[...'stufwpc'].map((sign) => [
    `a photo that fools the mesh (${sign})`,
    `......${sign}...${sign}${sign}...`,
    'Eye',
  ]),
  ['a fingertip on the open mouth of a photo', 'mmmmmmbmmhllhmmmhllhmm', 'Mouth'],
  ['an open mouth drawn on paper', '......e..kd..kd..', 'Mouth'],
  ['a print with an open mouth, laid on another', '......e..mm...mm..', 'Mouth'],
  ['the wrong order', '......hm..e..', 'Mouth'],
  ['eyes that stay shut', '......eeee', 'Eye'],
  ['shut eyes in what would be the picture', '......e.hme', 'Still'],
  ['another face in what would be the picture', '......e..hmxx', 'Still'],
  ['a face that leaves', '......e.________', 'NoFace'],
  ['another face after the blink', '......e.________......hm.', 'Eye'],
])('%s', (_, film, expected) => {
  expect(play(film)).toBe(expected)
})
