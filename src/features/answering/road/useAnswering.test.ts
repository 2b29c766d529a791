import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { redirectTo } from '@/core'
import { aQuestion } from '../questions/fixtures'
import type { AnswerRecord } from './records'
import { useAnswering } from './useAnswering'

const inFront = ref(true)
vi.mock('@/platform/pages/lifecycle', () => ({ usePage: () => ({ inFront }) }))
vi.mock('@/core/navigation/navigation')

const submit = vi.fn<NonNullable<AnswerRecord['submit']>>()

function answering(record: Partial<AnswerRecord>) {
  const load = async () => ({ WorkId: 'w', QuestionList: [aQuestion('a')] })
  return effectScope().run(() => useAnswering({ title: '', load, submit, ...record }))!
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.resetAllMocks()
  submit.mockResolvedValue(null)
})
afterEach(() => vi.useRealTimers())

it('submits when the countdown ends, once, however slow the reply', async () => {
  submit.mockImplementation(() => new Promise((resolve) => setTimeout(resolve, 3000)))
  const page = answering({ clock: { downFrom: 5 } })
  await vi.advanceTimersByTimeAsync(6000)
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

const lost = { State: 'Error', Message: 'Offline', Unanswered: 'write' }
const refusal = { State: 'Error', Message: 'Handed in already' }

it('closes the questions at time-up, and hands in until the server has answered', async () => {
  submit.mockRejectedValue(lost)
  const { paper, submitted } = answering({ clock: { downFrom: 1 } })
  await vi.advanceTimersByTimeAsync(999)
  expect(paper.closed).toBe(false)
  await vi.advanceTimersByTimeAsync(60_000)
  expect([paper.closed, submitted.value, submit.mock.calls.length > 6]).toEqual([true, false, true])
  submit.mockRejectedValue(refusal)
  await vi.advanceTimersByTimeAsync(5000)
  expect(submitted.value).toBe(true)
})

it.each([
  ['got no answer, and was taken all the same', [lost, refusal], true, 2],
  ['is refused', [refusal], false, 1],
  ['does not get through', [lost, lost, lost], false, 3],
])('a hand-in on demand that %s', async (_, failures, through, tries) => {
  for (const failure of failures) submit.mockRejectedValueOnce(failure)
  const page = answering({})
  await vi.advanceTimersByTimeAsync(0)
  void page.submit()
  await vi.advanceTimersByTimeAsync(10_000)
  expect([page.submitted.value, page.submitting.value, submit.mock.calls.length]).toEqual([
    through,
    false,
    tries,
  ])
})

it('submits nothing without a work, nor for a time that is none', async () => {
  answering({ clock: { downFrom: NaN } })
  answering({ workId: 'w', clock: { downFrom: 1 }, load: () => Promise.reject(new Error('refused')) })
  await vi.advanceTimersByTimeAsync(2000)
  expect(submit).not.toHaveBeenCalled()
})

it('leaves the countdown and its end to a page that has rules of its own', async () => {
  const onTimeUp = vi.fn()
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
    load: () => new Promise((resolve) => setTimeout(resolve, 3000, paper)),
  })
  await vi.advanceTimersByTimeAsync(5000)
  expect(submit.mock.calls).toEqual([[{ WorkId: 'late', Answers: [] }, 1]])
})
