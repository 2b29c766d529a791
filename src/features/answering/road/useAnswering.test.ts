import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { aQuestion } from '../questions/fixtures'
import type { AnswerRecord } from './records'
import { useAnswering } from './useAnswering'

const submit = vi.fn<NonNullable<AnswerRecord['submit']>>()

function answering(record: Partial<AnswerRecord>) {
  const load = async () => ({ WorkId: 'w', QuestionList: [aQuestion('a')] })
  return effectScope().run(() => useAnswering({ title: '', load, submit, ...record }))!
}

beforeEach(() => {
  vi.useFakeTimers()
  submit.mockReset()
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
