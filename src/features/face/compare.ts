import { promiseTimeout } from '@vueuse/core'
import type { CompareSubject, FaceCompareResult } from '@/api/face'
import { getResult, getResultLasSeconds } from './requests'

/** "reviewed": the compare failed, but an administrator has let the learner through. */
export type Verdict = 'pass' | 'reviewed' | 'error' | 'photo' | 'time-out'

type Decision = Exclude<FaceCompareResult, 'Wait'> | 'Crash'

const MAX_TICKS = 15
const PASS_DELAY = 500
const REVIEW_WINDOW = 300

const FAILURES: Partial<Record<Decision, Verdict>> = { NoTarget: 'photo', Crash: 'time-out' }

/** Asks once a second, never while an answer is out. Stays pending when `current()` turns false. */
function pollResult(Id: string, current: () => boolean): Promise<Decision> {
  return new Promise((resolve) => {
    let ticks = 0
    let inFlight = false

    function end(decision: Decision) {
      clearInterval(timer)
      resolve(decision)
    }

    async function ask() {
      inFlight = true
      // A lost answer decides nothing: the next tick asks again.
      const result = (await getResult({ Id }).catch(() => undefined))?.Result
      inFlight = false
      if (result && result !== 'Wait') end(result)
    }

    const timer = setInterval(() => {
      if (!current()) return clearInterval(timer)
      if (!inFlight) void ask()
      if (++ticks > MAX_TICKS) end('Crash')
    }, 1000)
  })
}

async function isLetThrough({ ModuleId, ProjectId }: CompareSubject<string>) {
  const recent = { ModuleId, ProjectId, RecordId: null, LastSeconds: REVIEW_WINDOW }
  const reply = await getResultLasSeconds(recent).catch(() => undefined)
  return reply?.List?.some(({ Reviewer, ReviewTime, Review }) => Reviewer && ReviewTime && Review === 0)
}

/** Follows a compare on the server to its end. */
export async function awaitVerdict(
  compareId: string,
  subject: CompareSubject<string>,
  current: () => boolean,
): Promise<Verdict> {
  const decision = await pollResult(compareId, current)
  if (decision === 'OK') return promiseTimeout(PASS_DELAY).then(() => 'pass')
  return (await isLetThrough(subject)) ? 'reviewed' : (FAILURES[decision] ?? 'error')
}
