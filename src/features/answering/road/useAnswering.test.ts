/*
 * Runs useAnswering in a bare effect scope, with no component, and drives its countdown, hand-in
 * and retries with fake timers. The two shared mocks submit and getState play the server: one
 * takes the answers, the other tells how far the judging is. A test sets their replies, advances
 * the time and then reads the page's state or the recorded calls.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import type { JudgeState } from '@/api/records'
import { redirectTo } from '@/core'
import { aQuestion } from '../questions/fixtures'
import type { AnswerRecord } from './records'
import { useAnswering } from './useAnswering'

const inFront = ref(true)
// The mock is hoisted above inFront, which works because the ref is read only when usePage is
// called.
vi.mock('@/platform/pages/lifecycle', () => ({ usePage: () => ({ inFront }), onUnload: () => {} }))
vi.mock('@/core/navigation/navigation')

const submit = vi.fn<NonNullable<AnswerRecord['submit']>>()
const getState = vi.fn<NonNullable<AnswerRecord['getState']>>()

function answering(record: Partial<AnswerRecord>) {
  // The work id comes with the reply, not the record, so nothing is kept between pages unless a
  // test passes workId.
  const load = async () => ({ WorkId: 'w', QuestionList: [aQuestion('a')] })
  return effectScope().run(() => useAnswering({ title: '', load, submit, getState, ...record }))!
}

beforeEach(() => {
  vi.useFakeTimers()
  // This also clears replies still queued by an earlier test, so the defaults must be set after
  // it.
  vi.resetAllMocks()
  submit.mockResolvedValue(null)
  getState.mockResolvedValue({ State: 'Error' })
})
afterEach(() => vi.useRealTimers())

it('submits when the countdown ends, once, however slow the reply', async () => {
  submit.mockImplementation(() => new Promise((resolve) => setTimeout(resolve, 3000)))
  const page = answering({ clock: { downFrom: 5 } })
  await vi.advanceTimersByTimeAsync(6000)
  // At 6 seconds the first hand-in, begun at 5, is still running; by the second call it has
  // succeeded. Neither may send again.
  await page.submit()
  await vi.advanceTimersByTimeAsync(6000)
  await page.submit()
  expect(submit.mock.calls).toEqual([[{ WorkId: 'w', Answers: [] }, 5]])
})

it('goes on to the next page only from the front, but submits on time', async () => {
  inFront.value = false
  const query = { moduleId: '', projectId: '', workId: 'w', time: 1 }
  answering({ clock: { downFrom: 1 }, next: () => ['/pages/answer/judge/judge', query] })
  await vi.advanceTimersByTimeAsync(5000)
  expect(submit).toHaveBeenCalledOnce()
  expect(redirectTo).not.toHaveBeenCalled()
  inFront.value = true
  await vi.advanceTimersByTimeAsync(0)
  expect(redirectTo).toHaveBeenCalledWith('/pages/answer/judge/judge', query, { wait: true })
})

/**
 * This failure leaves open whether the answers arrived, so the work's state is asked before
 * another try. A refusal is a definite no to that one try.
 */
const lost = { State: 'Error', Message: 'Offline', Unanswered: 'write' }
const refusal = { State: 'Error', Message: 'Busy' }

it('closes the questions at time-up, and hands in until the answers are there', async () => {
  submit.mockRejectedValue(lost).mockRejectedValueOnce(refusal)
  const { paper, submitted } = answering({ clock: { downFrom: 1 } })
  await vi.advanceTimersByTimeAsync(999)
  expect(paper.closed).toBe(false)
  await vi.advanceTimersByTimeAsync(60_000)
  expect([paper.closed, submitted.value, submit.mock.calls.length > 6]).toEqual([true, false, true])
  submit.mockRejectedValue(refusal)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(submitted.value).toBe(false)
  // The refusals have not erased the earlier doubt, so the next try asks first and finds the work
  // being judged.
  getState.mockResolvedValue({ State: 'Doing' })
  await vi.advanceTimersByTimeAsync(10_000)
  expect(submitted.value).toBe(true)
})

const unsent = { State: 'Error', Message: 'Offline', Unanswered: 'unsent' }
// The columns are the failures of submit, the replies of getState, whether the hand-in ends as
// submitted, and the number of sends. Once the queues are used up, submit succeeds and getState
// says Error. The 20 Waits cover two rounds of 10 questions, one before the second send and one
// after its refusal.
it.each<[string, object[], JudgeState[], boolean, number]>([
  ['got no answer, and is being judged', [lost], ['Wait', 'Wait', 'Doing'], true, 1],
  ['got no answer, and was not taken', [lost], ['Error'], true, 2],
  ['got no answer, and then a refusal', [lost, refusal], ['Error', 'Error'], false, 2],
  ['got no answer, and then a refusal because it was taken', [lost, refusal], ['Error', 'Complete'], true, 2],
  ['stays in a queue or is none', [lost, refusal], Array(20).fill('Wait'), false, 2],
  ['is refused', [refusal], [], false, 1],
  ['does not get through', [lost, lost, lost], [], false, 3],
  ['is sent without a line', [unsent], [], false, 1],
])('a hand-in on demand that %s', async (_, failures, states, through, tries) => {
  for (const failure of failures) submit.mockRejectedValueOnce(failure)
  for (const State of states) getState.mockResolvedValueOnce({ State })
  const page = answering({})
  await vi.advanceTimersByTimeAsync(0)
  // Not awaited: the hand-in waits on fake timers, which only the next line moves.
  void page.submit()
  await vi.advanceTimersByTimeAsync(30_000)
  expect([page.submitted.value, page.submitting.value, submit.mock.calls.length]).toEqual([
    through,
    false,
    tries,
  ])
})

it('submits nothing without a work, nor for a time that is none', async () => {
  answering({ clock: { downFrom: NaN } })
  // The load fails, so there are no questions, and the countdown's end sends nothing although the
  // work id is known.
  answering({ workId: 'w', clock: { downFrom: 1 }, load: () => Promise.reject(new Error('refused')) })
  await vi.advanceTimersByTimeAsync(2000)
  expect(submit).not.toHaveBeenCalled()
})

it('leaves the countdown and its end to a page that has rules of its own', async () => {
  const onTimeUp = vi.fn()
  // Without downFrom the clock stands still, and onTimeUp takes the place of the built-in
  // submission.
  const { clock } = answering({ clock: {}, onTimeUp })
  await vi.advanceTimersByTimeAsync(5000)
  expect(onTimeUp).not.toHaveBeenCalled()
  clock.countDown(2)
  await vi.advanceTimersByTimeAsync(5000)
  expect([onTimeUp.mock.calls.length, submit.mock.calls.length]).toEqual([1, 0])
})

it('submits a work that arrives after its countdown has ended', async () => {
  const paper = { WorkId: 'late', QuestionList: [aQuestion('a')] }
  answering({
    clock: { downFrom: 1 },
    // At 1 second there is no work to send, so the questions are only closed. When the paper opens
    // at 3 seconds it finds them closed and submits, with the countdown's 1 second as time used.
    load: () => new Promise((resolve) => setTimeout(resolve, 3000, paper)),
  })
  await vi.advanceTimersByTimeAsync(5000)
  expect(submit.mock.calls).toEqual([[{ WorkId: 'late', Answers: [] }, 1]])
})

it('shows the answers again that were given before the app was closed, until they are handed in', async () => {
  const open = async () => {
    // The answers are kept under the record's workId, and a second page with the same id stands
    // for the reopened app.
    const page = answering({ workId: 'kept' })
    await vi.advanceTimersByTimeAsync(1000)
    return page
  }
  const { paper } = await open()
  paper.answer(paper.questions[0]!, { Answer: 'B' })
  await vi.advanceTimersByTimeAsync(1000)
  const again = await open()
  expect(again.answers()).toMatchObject([{ Answer: 'B' }])
  await again.submit()
  expect((await open()).answers()).toEqual([])
})

it('finds a hand-in that was on its way when the app was closed', async () => {
  const open = async () => {
    const page = answering({ workId: 'sent' })
    await vi.advanceTimersByTimeAsync(1000)
    void page.submit()
    await vi.advanceTimersByTimeAsync(1000)
    return page
  }
  // This reply never comes, but the doubt was noted before sending and so outlives the page.
  submit.mockReturnValueOnce(new Promise(() => {}))
  await open()
  // A new send would be refused, so only the state Complete can make the hand-in count as
  // submitted.
  submit.mockRejectedValue(refusal)
  getState.mockResolvedValue({ State: 'Complete' })
  expect((await open()).submitted.value).toBe(true)
})
