import { expect, test } from 'vitest'
import { followLiveness } from './liveness'

/** A film has one sign for each frame: "." at rest, "e" eyes shut, "m" mouth open, "b" both, "_" no face. */
function play(film: string, eye = 0.09) {
  const follow = followLiveness(['Eye', 'Mouth'])
  const frames = [...film].map((sign, index) => {
    const jitter = index % 2 ? 1.08 : 0.92
    const face = {
      eye: eye * jitter * ('eb'.includes(sign) ? 0.3 : 1),
      mouth: 'mb'.includes(sign) ? 0.25 : 0.02,
    }
    return follow(sign === '_' ? undefined : face)
  })
  const last = frames.at(-1)!
  return last.done === 1 ? 'alive' : last.prompt
}

test.each([
  ['both actions in the order asked', '......e..m.', 'alive'],
  ['a blink while the resting face is taken', '..e...e..m.', 'alive'],
  ['a dropped frame', '......e._.m.', 'alive'],
  ['a still photo', '.'.repeat(100), 'Eye'],
  ['a photo with shut eyes and an open mouth', 'b'.repeat(100), 'Eye'],
  ['the wrong order', '......m..e..', 'Mouth'],
  ['eyes that stay shut', '......eeee', 'Eye'],
  ['shut eyes in what would be the picture', '......e.me', 'Still'],
  ['a face that leaves', '......e.___', 'NoFace'],
  ['another face after the blink', '......e.___......m.', 'Eye'],
])('%s', (_, film, expected) => {
  expect(play(film)).toBe(expected)
})

test('narrow eyes are not taken for shut ones, and their blink counts', () => {
  expect(play('..........', 0.035)).toBe('Eye')
  expect(play('......e..m.', 0.035)).toBe('alive')
})
