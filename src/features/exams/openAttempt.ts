import type { ExamRef } from '@/api/exams'
import { insist, isRefusal, isUnsent, mayHaveActed } from '@/core'
import { onEvent } from '@/platform'
import { getConfirmInfo, getJudgeState, startExam } from './requests'

/** The latest start of each exam, until a page has shown the questions of the attempt that it opened. */
const starts = new Map<string, Promise<string>>()
onEvent('loginEnd', () => starts.clear())

/** For whatever page shows an attempt's questions. */
export const attemptShown = (examId: string) => void starts.delete(examId)

async function findStarted(exam: ExamRef, unfinishedId?: string) {
  const { WorkId } = await insist(() => getConfirmInfo(exam))
  return WorkId !== unfinishedId && WorkId
}

async function start(exam: ExamRef, unfinishedId?: string) {
  try {
    return (await startExam(exam)).WorkId
  } catch (error) {
    const hasFailed = isRefusal(error) || isUnsent(error)
    const started = !hasFailed && (await findStarted(exam, unfinishedId))
    if (started) return started
    starts.delete(exam.ExamId)
    // The server knows of no start, so nothing is left in doubt.
    throw mayHaveActed(error) ? { ...error, Unanswered: undefined } : error
  }
}

/**
 * Starts an attempt, which closes the unfinished one. So an attempt that an earlier start has opened, or may have
 * opened, and that no page has shown, is looked for first: another start would use it up.
 */
export async function startAttempt(exam: ExamRef, unfinishedId?: string): Promise<string> {
  // It may still be under way, from a page that was left.
  await starts.get(exam.ExamId)?.catch(() => {})
  const earlier = starts.has(exam.ExamId) && (await findStarted(exam, unfinishedId))
  if (earlier) return earlier
  const started = start(exam, unfinishedId)
  starts.set(exam.ExamId, started)
  return started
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
