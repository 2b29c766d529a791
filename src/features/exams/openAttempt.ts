import type { ExamRef } from '@/api/exams'
import { insist, isRefusal, mayHaveActed } from '@/core'
import { onEvent } from '@/platform'
import { getConfirmInfo, getJudgeState, startExam } from './requests'

/** Exams whose latest start has got no answer yet. */
const unanswered = new Set<string>()
onEvent('loginEnd', () => unanswered.clear())

async function findStarted(exam: ExamRef, unfinishedId?: string) {
  const { WorkId } = await insist(() => getConfirmInfo(exam))
  unanswered.delete(exam.ExamId)
  return WorkId !== unfinishedId && WorkId
}

/**
 * Starts an attempt, which closes the unfinished one. So after a start without an answer, the attempt that it may have
 * opened is looked for, now or at the next try: another start would use it up.
 */
export async function startAttempt(exam: ExamRef, unfinishedId?: string): Promise<string> {
  const earlier = unanswered.has(exam.ExamId) && (await findStarted(exam, unfinishedId))
  if (earlier) return earlier
  unanswered.add(exam.ExamId)
  try {
    const { WorkId } = await startExam(exam)
    unanswered.delete(exam.ExamId)
    return WorkId
  } catch (error) {
    const started = !isRefusal(error) && (await findStarted(exam, unfinishedId))
    if (started) return started
    unanswered.delete(exam.ExamId)
    // The server knows of no start, so nothing is left in doubt.
    throw mayHaveActed(error) ? { ...error, Unanswered: undefined } : error
  }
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
