/*
 * Checks how a judged work's counts turn into a rate, stars and time, and how useJudging polls for
 * the judging and then for the points. The requests are mocked and the clock is fake, so a polling
 * test queues replies, moves time forward and reads the status at chosen moments. The helper judge
 * plays the page, with defaults that a test overrides where it matters.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import type { JudgeResult } from '@/api/answering'
import { getEnabledTaskType, getRecordIntegral } from '../requests'
import { correctRate, countFigures, cupStars, encouragement, timeUsedParts, workFigures } from './figures'
import type { JudgeRecord } from './records'
import { useJudging } from './useJudging'

vi.mock('../requests')

// 3 right, 1 wrong and 1 unanswered make 60 per cent, so ceil(6) - 5 gives 1 star. 149 of 250 is
// 59.6, which must not round up to a pass, and 199 of 200 is 99.5, which gets 5 stars and not 6.
// No counts at all make 100.
it.each([
  [{ Right: 149, Wrong: 101 }, 0, 'attention'],
  [{ Right: 3, Wrong: 1, NoAnswer: 1 }, 1, 'keepOn'],
  [{ Right: 2, Wrong: 1 }, 2, 'keepOn'],
  [{ Right: 7, Wrong: 3 }, 2, 'keepOn'],
  [{ Right: 9, NoAnswer: 1 }, 4, 'keepOn'],
  [{ Right: 199, Wrong: 1 }, 5, 'keepOn'],
  [undefined, 6, 'great'],
])('gives %j a cup of %i stars', (StateNumber, stars, tip) => {
  const rate = correctRate(countFigures({ State: 'Complete', StateNumber }))
  expect([cupStars(rate), encouragement(rate).split('.').at(-1)]).toEqual([stars, tip])
})

// 3725 seconds are 1 hour, 2 minutes and 5 seconds, of which the last are dropped. The join
// flattens the nested pairs into one string.
it.each([
  [3725, '1,global.hours,2,global.minutes'],
  [60, '1,global.minutes,0,global.seconds'],
  [0, '0,global.seconds'],
])('shows %i seconds in its largest units', (seconds, parts) =>
  expect(timeUsedParts(seconds).join()).toBe(parts),
)

describe('polling', () => {
  const getState = vi.fn<() => Promise<JudgeResult>>()
  const askPoints = vi.mocked(getRecordIntegral)

  function judge(record: Partial<JudgeRecord<JudgeResult>>) {
    // Stopping this scope is what leaving the page amounts to for the code under test.
    const page = effectScope()
    const review: JudgeRecord<JudgeResult>['review'] = [
      '/pages/answer/result/result',
      { moduleId: '', projectId: '', workId: 'w' },
    ]
    const judging = page.run(() =>
      useJudging({ workId: 'w', seconds: 59, getState, figures: workFigures, review, ...record }),
    )!
    return { ...judging, close: () => page.stop() }
  }

  beforeEach(() => {
    vi.useFakeTimers()
    // The defaults below must come after the reset, which also drops replies that an earlier test
    // queued but never used.
    vi.resetAllMocks()
    getState.mockResolvedValue({ State: 'Complete' })
    askPoints.mockResolvedValue({ Integral: 5 })
    vi.mocked(getEnabledTaskType).mockResolvedValue({ List: ['RescourceCourseExam'] })
  })
  afterEach(() => vi.useRealTimers())

  it('asks each second until the work is judged, then until its points are settled', async () => {
    // Asked at 0, 1 and 2 seconds, the work is Wait, Doing and then Complete by the default.
    // Points follow at 2 seconds with null and at 3 with 5, so the looks at 1.5 and 2.5 seconds
    // fall between the replies.
    getState.mockResolvedValueOnce({ State: 'Wait' }).mockResolvedValueOnce({ State: 'Doing' })
    askPoints.mockResolvedValueOnce(null)
    const { status, figures, canLook, points } = judge({ points: {} })

    await vi.advanceTimersByTimeAsync(1500)
    expect([status.value?.kind, canLook.value, askPoints.mock.calls.length]).toEqual(['noscore', false, 0])
    await vi.advanceTimersByTimeAsync(1000)
    expect([status.value?.kind, canLook.value, figures.value?.seconds]).toEqual(['noscore', true, 59])
    await vi.advanceTimersByTimeAsync(9000)
    expect([status.value?.kind, points.value]).toEqual(['scored', 5])
    expect([getState.mock.calls.length, askPoints.mock.calls.length]).toEqual([3, 2])
  })

  // A module without a points task, such as 340101, is asked for points anyway; one whose task is
  // missing from the enabled list is not.
  it.each([
    [{ module: 'ResourceCourseStudy' }, 'scored'],
    [{ module: '340101' }, 'scored'],
    [{ module: 'IslandResourceQuestion' }, undefined],
    [{ module: 'IslandResourceQuestion', whenOff: 'noPoint' }, 'unscored'],
    [undefined, 'unscored'],
  ] as const)('with the points rule %j ends on the status %s', async (points, kind) => {
    const { status } = judge({ points })
    await vi.advanceTimersByTimeAsync(5000)
    expect(status.value?.kind).toBe(kind)
    expect(askPoints).toHaveBeenCalledTimes(kind === 'scored' ? 1 : 0)
  })

  it.each([
    ['has none yet', {}, null, ['noscore', 'unscored', 'scored']],
    ['has none for a work that hardly earns any', { quiet: true }, null, ['unscored', 'unscored', 'scored']],
    ['does not answer', {}, new Promise<never>(() => {}), ['noscore', undefined, undefined]],
  ])('counts points for three seconds at most when the server %s', async (_, points, reply, kinds) => {
    // The four queued replies serve 0 to 3 seconds, and the default of 5 points the request at 4.
    // Promise.resolve returns a given promise as it is, so in the last case the first request
    // never settles.
    for (let times = 0; times < 4; times++) askPoints.mockReturnValueOnce(Promise.resolve(reply))
    const { status } = judge({ points })
    const seen = []
    for (const wait of [0, 3000, 1000]) {
      await vi.advanceTimersByTimeAsync(wait)
      seen.push(status.value?.kind)
    }
    expect(seen).toEqual(kinds)
  })

  it('takes the points for enabled when the task list cannot be had', async () => {
    vi.mocked(getEnabledTaskType).mockRejectedValue({ State: 'Error' })
    const { points } = judge({ points: { module: 'IslandResourceQuestion' } })
    await vi.advanceTimersByTimeAsync(0)
    expect(points.value).toBe(5)
  })

  // A refused judging is asked 5 times, 3 seconds apart, and its message stays. Refused points are
  // asked once and leave no status line.
  it.each([
    ['the judging', getState, '成绩未公布', 5],
    ['the points', askPoints, undefined, 1],
  ])('tells what the server refuses, but not that nothing was earned: %s', async (_, call, text, times) => {
    vi.mocked(call).mockRejectedValue({ State: 'Forbidden', Message: '成绩未公布' })
    const { status } = judge({ points: {} })
    await vi.advanceTimersByTimeAsync(0)
    expect(status.value?.text).toBe(text)
    await vi.advanceTimersByTimeAsync(60_000)
    expect([status.value?.text, call.mock.calls.length]).toEqual([text, times])
  })

  it('shows the result that a busy server has refused at first', async () => {
    getState.mockRejectedValueOnce({ State: 'Error', Message: '系统繁忙' })
    const { status } = judge({ points: {} })
    await vi.advanceTimersByTimeAsync(5000)
    expect(status.value?.kind).toBe('scored')
  })

  it('stops at an error and tells its reason', async () => {
    getState.mockResolvedValue({ State: 'Error', Message: '判卷失败' })
    const { status, canLook } = judge({ points: {} })
    await vi.advanceTimersByTimeAsync(5000)
    expect([status.value?.text, canLook.value, getState.mock.calls.length]).toEqual(['判卷失败', false, 1])
  })

  // The page closes before the first reply is handled, so a completed state must not start the
  // points.
  it('starts nothing from a reply that comes after the page has gone', async () => {
    judge({ points: {} }).close()
    await vi.advanceTimersByTimeAsync(5000)
    expect(askPoints).not.toHaveBeenCalled()
  })
})
