import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { CompareReview, FaceCompareResult } from '@/api/face'
import { awaitVerdict } from './compare'
import { getResult, getResultLasSeconds } from './requests'

vi.mock('./requests')

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.resetAllMocks()
  vi.useRealTimers()
})

type Reply = FaceCompareResult | 'lost' | 'silence'

/** The server gives these replies in turn, the last one for ever. */
async function compare(replies: Reply[], reviews: CompareReview[] = []) {
  vi.mocked(getResult).mockImplementation(async () => {
    const Result = replies.length > 1 ? replies.shift()! : replies[0]!
    if (Result === 'lost') throw new Error(Result)
    return Result === 'silence' ? new Promise(() => {}) : { Result, SimilarityRate: 0 }
  })
  vi.mocked(getResultLasSeconds).mockResolvedValue({ List: reviews })

  const start = Date.now()
  const subject = { ModuleId: '310102', ProjectId: 'p', RecordId: 'work' }
  const ending = awaitVerdict('c', subject, () => true).then((verdict) => [verdict, Date.now() - start])
  await vi.runAllTimersAsync()
  return [...(await ending), vi.mocked(getResult).mock.calls.length]
}

test.each<[Reply[], verdict: string, ms: number, polls: number]>([
  [['OK'], 'pass', 1500, 1],
  [['lost', 'Wait', 'OK'], 'pass', 3500, 3],
  [['Wait', 'Fail'], 'error', 2000, 2],
  [['NoTarget'], 'photo', 1000, 1],
  [['Wait'], 'time-out', 16_000, 16],
  [['silence'], 'time-out', 16_000, 1],
])('%j ends in %s', async (replies, ...expected) => {
  expect(await compare(replies)).toEqual(expected)
})

test('only a finished review with 0 lets a failed compare through', async () => {
  const approved = { Reviewer: 7, ReviewTime: '2025-03-01T10:00:00', Review: 0 }
  const others = [
    { ...approved, Review: 1 },
    { ...approved, Reviewer: null },
    { ...approved, ReviewTime: null },
  ]
  expect((await compare(['Fail'], others))[0]).toBe('error')
  expect((await compare(['Fail'], [...others, approved]))[0]).toBe('reviewed')
  expect(getResultLasSeconds).toHaveBeenCalledWith({
    ModuleId: '310102',
    ProjectId: 'p',
    RecordId: null,
    LastSeconds: 300,
  })
})
