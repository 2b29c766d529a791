export type LivenessAction = 'Eye' | 'Mouth'

/** How far eyes and mouth are open, in heights of the upper face: tilting a photo changes neither. */
export interface FaceReading {
  eye: number
  mouth: number
}

export interface LivenessProgress {
  /** What the person is to do now. */
  prompt: LivenessAction | 'Still' | 'NoFace'
  /** From 0 to 1. At 1 the frame just read is a good picture of a living face. */
  done: number
}

const RESTING_FRAMES = 5
/** The tracker drops a frame now and then. A longer gap may be a change of face. */
const TOLERATED_GAP = 2

type Test = (now: FaceReading, rest: FaceReading) => boolean

const gestures: Record<LivenessAction, { made: Test; released: Test }> = {
  Eye: {
    made: (now, rest) => now.eye < rest.eye * 0.6,
    released: (now, rest) => now.eye > rest.eye * 0.8,
  },
  Mouth: {
    made: (now, rest) => now.mouth > rest.mouth + 0.11,
    released: (now, rest) => now.mouth < rest.mouth + 0.05,
  },
}

const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1] ?? 0

/** Takes the camera's frames one by one and sees the actions happen, against the person's own resting face. */
export function followLiveness(actions: LivenessAction[]) {
  const beginning = () => ({ resting: [] as FaceReading[], step: 0, made: false })
  let state = beginning()
  let gap = 0
  let progress: LivenessProgress = { prompt: 'NoFace', done: 0 }

  function read(now: FaceReading): LivenessProgress {
    if (state.resting.length < RESTING_FRAMES) {
      state.resting.push(now)
      return { prompt: 'Still', done: 0 }
    }
    const rest = {
      eye: median(state.resting.map(({ eye }) => eye)),
      mouth: median(state.resting.map(({ mouth }) => mouth)),
    }

    const action = actions[state.step]
    if (action && !state.made) state.made = gestures[action].made(now, rest)
    else if (action && gestures[action].released(now, rest))
      state = { ...state, step: state.step + 1, made: false }

    const next = actions[state.step]
    if (!next && Object.values(gestures).every(({ released }) => released(now, rest)))
      return { prompt: 'Still', done: 1 }
    return { prompt: next ?? 'Still', done: (state.step + 1) / (actions.length + 2) }
  }

  return (face: FaceReading | undefined): LivenessProgress => {
    gap = face ? 0 : gap + 1
    if (face) progress = read(face)
    else if (gap > TOLERATED_GAP) {
      state = beginning()
      progress = { prompt: 'NoFace', done: 0 }
    }
    return progress
  }
}
