/*
 * Translates a course's study state, sent as a number, numeric string or name, into a message key
 * and a tone.
 */
import { MatrixCourseStudyState as State, type IslandCourse } from '@/api/island'
import type { Tone } from '@/components'

/**
 * The Record type demands a tag for each state, so a new one cannot be forgotten.
 */
const TAGS = {
  [State.NotLearned]: ['unlearn', 'red'],
  [State.Learning]: ['learning', 'orange'],
  [State.ToBePromise]: ['beforePromise', 'orange'],
  [State.Finished]: ['completed', 'green'],
  [State.Warning]: ['beforeExpire', 'orange'],
  [State.Expired]: ['expired', 'red'],
  [State.ImportFail]: ['unpass', 'red'],
} as const satisfies Record<State, [string, Tone]>

/** An unknown name counts as not learned; an unknown number has no tag. */
export function studyStateTag(sent: IslandCourse['StudyState']) {
  // Null becomes 0 and '4' becomes 4, while a name such as 'Warning' becomes NaN and is looked up
  // in the enum.
  const number = Number(sent ?? 0)
  const state = Number.isNaN(number) ? (State[sent as keyof typeof State] ?? State.NotLearned) : number
  if (!(state in TAGS)) return undefined
  const [text, tone] = TAGS[state as State]
  return { key: `pages.positionQualification.index.components.${text}` as const, tone }
}

/**
 * ImportResult must lie above 0 and be at most 1; absent or 0 gives false.
 */
export function awaitsTrainingRecord({ IsPass, ImportResult }: IslandCourse) {
  return !IsPass && !!ImportResult && ImportResult > 0 && ImportResult <= 1
}
