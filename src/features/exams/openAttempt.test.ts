/*
 * Checks that starting an exam does not use up an attempt that an earlier start has opened, and
 * what is told when nobody knows whether one was opened. The request functions are mocked, so each
 * test decides how the server answers a start, the confirmation and the judging. The record of
 * started exams is the real one and outlives a single test, so tests that start something use exam
 * ids of their own.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ExamConfirmInfo } from '@/api/exams'
import { openPage } from '@/platform'
import { continueOrStart, forgetStart, lookUpAttempt, startAttempt } from './openAttempt'
import { getConfirmInfo, getJudgeState, startExam } from './requests'

vi.mock('./requests')

/**
 * A start that fails this way may have reached the server, so the confirmation has to be asked; a
 * refusal leaves no such doubt.
 */
const lost = { State: 'Error', Message: 'Offline', Unanswered: 'write' }
const refusal = { State: 'Error', Message: 'No attempt left' }

/** The attempt that the confirmation calls open. */
const namesOpen = (WorkId?: string | null) =>
  vi.mocked(getConfirmInfo).mockResolvedValue({ WorkId } as ExamConfirmInfo)

beforeEach(() => {
  vi.useFakeTimers()
  // The reset also takes away the mocked replies, so the usual reply to a start has to be set
  // again after it.
  vi.resetAllMocks()
  vi.mocked(startExam).mockResolvedValue({ WorkId: 'new' })
})
afterEach(() => void vi.useRealTimers())

test.each([
  ['has opened an attempt', 'first', undefined, 'first'],
  ['has replaced the unfinished one', 'first', 'old', 'first'],
  ['did not arrive', null, undefined, 'Offline'],
  ['did not arrive, with the unfinished one still open', 'old', 'old', 'Offline'],
])('a start whose reply is lost and which %s', async (name, open, unfinished, expected) => {
  // Fails once only: a second start would succeed with "new", which no row expects.
  vi.mocked(startExam).mockRejectedValueOnce(lost)
  namesOpen(open)
  const outcome = await startAttempt({ ExamId: name }, unfinished).catch((error) => error)
  expect(outcome.Message ?? outcome).toBe(expected)
  expect(outcome.Unanswered).toBeUndefined()
  expect(startExam).toHaveBeenCalledOnce()
})

test('while nobody can tell what a start has done, no other follows it', async () => {
  const exam = { ExamId: 'unknown' }
  const start = async () => {
    // The failure is caught before the timers run, since the start may reject while they do.
    const outcome = startAttempt(exam).catch(() => 'failed')
    await vi.runAllTimersAsync()
    return outcome
  }
  vi.mocked(startExam).mockRejectedValueOnce(lost)
  vi.mocked(getConfirmInfo).mockRejectedValue({ ...lost, Unanswered: 'read' })
  // The second start begins after the first has ended. It finds the exam still recorded as started
  // and asks the confirmation first, and as that fails too, `startExam` is not reached again.
  expect([await start(), await start()]).toEqual(['failed', 'failed'])
  expect(startExam).toHaveBeenCalledOnce()
  namesOpen('first')
  expect(await start()).toBe('first')
})

test('an attempt waits until a page has shown it, unless the learner wants another in its place', async () => {
  const exam = { ExamId: 'left' }
  // From two pages: the first was left while its start was under way.
  const starts = [startAttempt(exam), startAttempt(exam, '')]
  // Set in time for the second start, which is chained behind the first and asks the confirmation
  // only when that has ended.
  namesOpen('new')
  expect(await Promise.all([...starts, startAttempt(exam)])).toEqual(['new', 'new', 'new'])
  expect(startExam).toHaveBeenCalledOnce()

  vi.mocked(startExam).mockResolvedValueOnce({ WorkId: 'second' }).mockResolvedValueOnce({ WorkId: 'third' })
  // The open attempt "new" is the very one to be replaced, so it does not count as found, and a
  // real start follows.
  expect(await startAttempt(exam, 'new')).toBe('second')
  // As if a page had shown the attempt: the next start no longer asks for it.
  forgetStart('left')
  expect(await startAttempt(exam)).toBe('third')
})

test.each([refusal, { ...lost, Unanswered: 'unsent' }])('%o is no doubt', async (failure) => {
  const exam = { ExamId: failure.Message }
  vi.mocked(startExam).mockRejectedValueOnce(failure)
  await expect(startAttempt(exam)).rejects.toBe(failure)
  // The failed start was forgotten, so this one goes straight to `startExam`.
  expect(await startAttempt(exam)).toBe('new')
  expect(getConfirmInfo).not.toHaveBeenCalled()
})

test.each<[string, () => Promise<object>, string | undefined]>([
  ['an open attempt', async () => ({ WorkId: 'open' }), 'open'],
  ['an open attempt under face checks', async () => ({ WorkId: 'open', FaceEnable: true }), undefined],
  [
    'an open attempt at the third try',
    async () =>
      vi.mocked(getConfirmInfo).mock.calls.length < 3 ? Promise.reject(refusal) : { WorkId: 'open' },
    'open',
  ],
  ['none', async () => ({ WorkId: '', FaceEnable: true }), 'new'],
  ['nothing, and refuses to', () => Promise.reject(refusal), 'new'],
  ['nothing, for want of a line', () => Promise.reject({ ...lost, Unanswered: 'unsent' }), 'Offline'],
])('without the confirmation, where the server tells of %s', async (name, answer, expected) => {
  // The row with the third try counts the call under way as well: calls one and two are refused,
  // and the third tells of the attempt.
  vi.mocked(getConfirmInfo).mockImplementation(answer as typeof getConfirmInfo)
  const outcome = continueOrStart({ ExamId: name }).catch((error) => error.Message)
  // Lets the pauses between the repeated questions pass.
  await vi.runAllTimersAsync()
  expect(await outcome).toBe(expected)
  expect(startExam).toHaveBeenCalledTimes(expected === 'new' ? 1 : 0)
})

test('nothing is started for a learner who has moved on meanwhile', async () => {
  namesOpen(null)
  const outcome = continueOrStart({ ExamId: 'left' })
  // The learner leaves while the confirmation is still awaited; the page was marked before that
  // request.
  openPage({ path: '/pages/index/index', query: {} }, 0, 'none')
  expect(await outcome).toBe(false)
  expect(startExam).not.toHaveBeenCalled()
})

test.each([
  ['work', 'Wait', false],
  [null, 'Wait', true],
  ['another', 'Error', true],
  [undefined, 'Complete', true],
  [undefined, 'Wait', undefined],
  [undefined, undefined, undefined],
] as const)(
  'with the attempt %s open and the judging at %s, is "work" closed? %s',
  async (open, State, closed) => {
    // Undefined makes the confirmation fail, so the judging has to decide. Null is an answer: no
    // attempt is open, so "work" is closed.
    if (open === undefined) vi.mocked(getConfirmInfo).mockRejectedValue(refusal)
    else namesOpen(open)
    if (State) vi.mocked(getJudgeState).mockResolvedValue({ ExamId: '', State })
    else vi.mocked(getJudgeState).mockRejectedValue(refusal)
    expect((await lookUpAttempt({ ExamId: 'exam', WorkId: 'work' })).closed).toBe(closed)
  },
)
