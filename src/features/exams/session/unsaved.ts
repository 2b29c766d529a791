import type { UserAnswer } from '@/api/answering'
import { getValue, storeValue } from '@/core'

const KEY = 'kv-exam-unsaved'
const KEPT_ATTEMPTS = 10

export interface UnsavedAnswer {
  answer: UserAnswer
  /** What the server may hold in its place, as far as this phone knows. */
  replaces: string[]
}

export interface Unsaved {
  answers: UnsavedAnswer[]
  leaves: number
  faceFailures: number
  /** A random face check was announced, and has neither been passed nor counted as failed. */
  checkOwed: boolean
}

/**
 * What the server has not confirmed of an attempt, kept on the phone. The save at a reload cannot be relied on:
 * the phone may be offline, and a browser does not finish a long request for a page that has gone.
 * It outlives the login, which may expire during the exam; only the attempt's own user can open it again.
 */
export function unsavedOf(workId: string) {
  const all = () => getValue<Record<string, Unsaved | undefined>>(KEY) ?? {}

  function write(unsaved?: Unsaved) {
    const others = Object.entries(all()).filter(([id]) => id !== workId)
    const latest = Object.fromEntries(others.slice(1 - KEPT_ATTEMPTS))
    storeValue(KEY, { ...latest, [workId]: unsaved }, { lasting: true })
  }

  return { read: () => all()[workId], write }
}
