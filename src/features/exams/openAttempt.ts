import type { ExamRef } from '@/api/exams'
import {
  getValue,
  insist,
  isApiError,
  isRefusal,
  isUnsent,
  markTopPage,
  mayHaveActed,
  storeValue,
} from '@/core'
import { onEvent } from '@/platform'
import { getConfirmInfo, getJudgeState, startExam } from './requests'

const KEY = 'kv-exams-started'

/** The exams whose latest start no page has shown yet. On the phone, because the app may be closed meanwhile. */
const unseen = () => new Set(getValue<string[]>(KEY))

function keepStart(examId: string) {
  storeValue(KEY, [...unseen().add(examId)])
}

/** For whatever page shows an attempt's questions. */
export function forgetStart(examId: string) {
  const others = unseen()
  if (others.delete(examId)) storeValue(KEY, [...others])
}

/** The latest start of each exam, which may still be under way. */
const starts = new Map<string, Promise<string>>()
onEvent('loginEnd', () => starts.clear())

async function findStarted(exam: ExamRef, unfinishedId?: string) {
  const { WorkId } = await insist(() => getConfirmInfo(exam))
  return WorkId !== unfinishedId && WorkId
}

async function start(exam: ExamRef, unfinishedId?: string) {
  const earlier = unseen().has(exam.ExamId) && (await findStarted(exam, unfinishedId))
  if (earlier) return earlier
  keepStart(exam.ExamId)
  try {
    return (await startExam(exam)).WorkId
  } catch (error) {
    const hasFailed = isRefusal(error) || isUnsent(error)
    const started = !hasFailed && (await findStarted(exam, unfinishedId))
    if (started) return started
    forgetStart(exam.ExamId)
    // The server knows of no start, so nothing is left in doubt.
    throw mayHaveActed(error) ? { ...error, Unanswered: undefined } : error
  }
}

/**
 * Starts an attempt, which closes the unfinished one. So an attempt that an earlier start has opened, or may have
 * opened, and that no page has shown, is looked for first: another start would use it up.
 */
export function startAttempt(exam: ExamRef, unfinishedId?: string): Promise<string> {
  const next = () => start(exam, unfinishedId)
  const started = starts.get(exam.ExamId)?.then(next, next) ?? next()
  starts.set(exam.ExamId, started)
  return started
}

/**
 * For a way in that passes by the confirmation, which offers to go on with the unfinished attempt. Undefined where that
 * takes a face check, and so the confirmation after all. False where the learner has moved on meanwhile: nobody would see
 * the attempt, and its time would run.
 */
export async function continueOrStart(exam: ExamRef): Promise<string | undefined | false> {
  const stillThere = markTopPage()
  // A busy server refuses too, and another start would use up the attempt.
  const info = await insist(() => getConfirmInfo(exam), { evenIfRefused: true }).catch((error) => {
    // A server that answers, but does not tell, must not keep the learner out.
    if (!isApiError(error) || error.Unanswered) throw error
  })
  if (!stillThere()) return false
  if (!info?.WorkId) return startAttempt(exam)
  return info.FaceEnable ? undefined : info.WorkId
}

/**
 * The confirmation names the learner's open attempt, and so tells whether this one is closed. Without it only a judging
 * under way does: "Wait" and "Error" are said of open attempts and of closed ones. Undefined when it cannot be told.
 */
export async function lookUpAttempt({ ExamId, ModuleId, WorkId }: ExamRef & { WorkId: string }) {
  const info = await getConfirmInfo({ ExamId, ModuleId }).catch(() => undefined)
  if (info) return { info, closed: info.WorkId !== WorkId }
  const judging = await getJudgeState({ WorkId }).catch(() => undefined)
  return { closed: ['Doing', 'Complete'].includes(judging?.State ?? '') || undefined }
}
