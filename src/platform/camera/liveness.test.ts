import { expect, test } from 'vitest'
import type { FaceReading } from './gestures'
import { followLiveness } from './liveness'
import { PORTRAIT, REGIONS, sharpness, type Region } from './portrait'

const { leftEye, rightEye, mouth, bridge } = REGIONS

/** A patterned portrait, with another pattern in the `changed` regions. */
function face(mesh: Partial<FaceReading>, changed: Region[] = [], contrast = 50): FaceReading {
  const portrait = Float32Array.from({ length: PORTRAIT.width * PORTRAIT.height }, (_, at) => {
    const [x, y] = [at % PORTRAIT.width, Math.floor(at / PORTRAIT.width)]
    const other = changed.some(([l, t, w, h]) => x >= l && x < l + w && y >= t && y < t + h)
    return 120 + contrast * Math.sin(other ? x - y : x + y)
  })
  const head = { x: 240, y: 200, width: 80, height: 130, angle: 0 }
  return { eye: 0.09, mouth: 0.02, head, portrait, sharpness: sharpness(portrait), ...mesh }
}

const shut = { eye: 0.04 }
const eyes = [leftEye, rightEye]
const frames: Record<string, FaceReading | undefined> = {
  '.': face({}),
  e: face(shut, eyes),
  m: face({ mouth: 0.2 }, [mouth]),
  b: face({ ...shut, mouth: 0.2 }, [...eyes, mouth]),
  _: undefined,
  // Shut eyes behind reflecting glasses.
  g: face({ eye: 0.09 * 0.8 }, eyes),
  // What a photo makes the mesh take for shut eyes: a stray mesh, a turn, a blur, a finger, a cover on one eye.
  s: face(shut),
  t: face({ ...shut, head: { ...face({}).head, angle: 20 } }, eyes),
  u: face(shut, eyes, 25),
  f: face(shut, [...eyes, bridge]),
  w: face(shut, [leftEye]),
  // Somebody else, at rest.
  x: face({}, [bridge]),
}

/** A film has one sign of `frames` for each tenth of a second. */
function play(film: string) {
  const follow = followLiveness(['Eye', 'Mouth'])
  const last = [...film].map((sign, index) => follow(frames[sign], index * 100)).at(-1)!
  return last.done === 1 ? 'alive' : last.prompt
}

test.each([
  ['both actions in the order asked', '......e..m.', 'alive'],
  ['a blink that the mesh barely sees', '......g..m.', 'alive'],
  ['a mouth that is held open for long', `......e.${'m'.repeat(40)}...`, 'alive'],
  ['a dropped frame', '......e._.m.', 'alive'],
  ['a still photo', '.'.repeat(100), 'Eye'],
  ['a photo with shut eyes and an open mouth', 'b'.repeat(100), 'Eye'],
  ...[...'stufw'].map((sign) => [
    `a photo that fools the mesh (${sign})`,
    `......${sign}...${sign}${sign}...`,
    'Eye',
  ]),
  ['the wrong order', '......m..e..', 'Mouth'],
  ['eyes that stay shut', '......eeee', 'Eye'],
  ['shut eyes in what would be the picture', '......e.me', 'Still'],
  ['another face in what would be the picture', '......e..mxx', 'Still'],
  ['a face that leaves', '......e.________', 'NoFace'],
  ['another face after the blink', '......e.________......m.', 'Eye'],
])('%s', (_, film, expected) => {
  expect(play(film)).toBe(expected)
})
