/*
 * Derives a project course's state from its flags, and from the state the tag, tone and button to
 * show. Combinations that fit no state give undefined, and `courseLook` passes that on, so a
 * caller must be ready for no look.
 */
import type { ProjectCourse } from '@/api/classes'
import type { Tone } from '@/components'
import type { MessageKey } from '@/core'

type Flags = Pick<ProjectCourse, 'IsOffline' | 'IsStudy' | 'IsPass' | 'IsPromised'>

interface CourseLook {
  tag: MessageKey
  tone: Tone
  button?: 'startStudy' | 'continueStudy'
}

const TAG = 'pages.trainingClass.index.components.content'

/**
 * `satisfies` checks each look but keeps the exact keys, from which `courseState` takes its return
 * type.
 */
const LOOKS = {
  passed: { tag: `${TAG}.passed`, tone: 'green' },
  failed: { tag: `${TAG}.failed`, tone: 'red' },
  unLearned: { tag: `${TAG}.unLearned`, tone: 'red', button: 'startStudy' },
  learning: { tag: `${TAG}.learning`, tone: 'orange', button: 'continueStudy' },
  finished: { tag: `${TAG}.finished`, tone: 'green', button: 'continueStudy' },
  toPromise: { tag: 'pages.positionQualification.index.components.beforePromise', tone: 'orange' },
} satisfies Record<string, CourseLook>

export function courseState({
  IsOffline,
  IsStudy,
  IsPass,
  IsPromised,
}: Flags): keyof typeof LOOKS | undefined {
  // Offline courses ignore `IsPromised`, and have no state between passed and failed.
  if (IsOffline) return IsStudy ? (IsPass ? 'passed' : 'failed') : undefined
  // Has to come before the plain `IsPass` test, or a promised course that was studied and passed
  // would still be `toPromise`.
  if (IsPromised) return IsPass ? 'finished' : undefined
  if (IsPass) return IsStudy ? 'toPromise' : undefined
  return IsStudy ? 'learning' : 'unLearned'
}

export function courseLook(course: Flags): CourseLook | undefined {
  const state = courseState(course)
  return state && LOOKS[state]
}
