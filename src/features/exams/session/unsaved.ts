import type { ExamProgress } from '@/api/exams'
import { getValue, storeValue } from '@/core'

const KEY = 'kv-exam-unsaved'

export type Unsaved = Pick<ExamProgress, 'Answers' | 'MoveOutTimes'>

/**
 * What the server has not confirmed of an attempt, kept on the phone. The save at a reload cannot be relied on:
 * the phone may be offline, and a browser does not finish a long request for a page that has gone.
 */
export function unsavedOf(workId: string) {
  const all = () => getValue<Record<string, Unsaved | undefined>>(KEY) ?? {}
  return {
    read: () => all()[workId],
    write: (unsaved?: Unsaved) => storeValue(KEY, { ...all(), [workId]: unsaved }),
  }
}
