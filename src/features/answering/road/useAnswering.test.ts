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

it('submits nothing without a work', async () => {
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
