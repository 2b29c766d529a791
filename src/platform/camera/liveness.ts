import {
  findGesture,
  looksAlike,
  seemsMade,
  type FaceReading,
  type LivenessAction,
  type Sighting,
} from './gestures'

export interface LivenessProgress {
  /** What the person is to do now. */
  prompt: LivenessAction | 'Still' | 'NoFace'
  /** From 0 to 1. At 1 the frame just read is a good picture of a living face. */
  done: number
}

/** The ms for which a face is seen before anything is asked of it. */
const RESTING_TIME = 500
/** The tracker drops a frame now and then. A gap of more ms than this may be a change of face. */
const TOLERATED_GAP = 700

/** Eyes as open as they mostly are, the mouth as shut as it often is, and the face that made the last gesture. */
function isGoodPicture(now: Sighting, film: Sighting[], witnesses: Sighting[]) {
  const usualEyes = film.toSorted((a, b) => a.eye - b.eye)[film.length >> 1]!
  const shutMouth = film.toSorted((a, b) => a.mouth - b.mouth)[film.length >> 2]!
  return (
    !seemsMade('Eye', now, usualEyes) &&
    !seemsMade('Mouth', now, shutMouth) &&
    witnesses.some((face) => looksAlike(face, now))
  )
}

/** Takes the camera's frames one by one, each with its time in ms, and sees the actions happen in their order. */
export function followLiveness(actions: LivenessAction[]) {
  const beginning = () => ({ film: [] as Sighting[], witnesses: [] as Sighting[], step: 0, since: -Infinity })
  let state = beginning()
  let progress: LivenessProgress = { prompt: 'NoFace', done: 0 }

  function read(now: Sighting): LivenessProgress {
    const { film, step, since } = state
    film.push(now)
    if (now.time - film[0]!.time < RESTING_TIME) return { prompt: 'Still', done: 0 }

    const action = actions[step]
    const witnesses = action && findGesture(action, film, since)
    if (witnesses) state = { film, witnesses, step: step + 1, since: now.time }

    const next = actions[state.step]
    if (!next && isGoodPicture(now, film, state.witnesses)) return { prompt: 'Still', done: 1 }
    return { prompt: next ?? 'Still', done: (state.step + 1) / (actions.length + 2) }
  }

  return (face: FaceReading | undefined, time: number): LivenessProgress => {
    if (face) progress = read({ ...face, time })
    else if (time - (state.film.at(-1)?.time ?? time) > TOLERATED_GAP) {
      state = beginning()
      progress = { prompt: 'NoFace', done: 0 }
    }
    return progress
  }
}
