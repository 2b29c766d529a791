/*
 * Drives the study engine and its logbook through whole lessons on fake timers, against a scripted
 * server. `studying` opens a log for chapter "a" and returns the engine, the mocks and `script`,
 * which a test changes midway to alter replies, failures or the clock. Starts and saves are
 * written to `wire` in the order of sending. The fake server keeps its own sum in `credited`, so
 * that the tests can compare it with what the client adds to the chapter.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { SaveStudyLogReply, StudyLogSave } from '@/api/courses'
import { realTimer, type StudyServer } from './contracts'
import { chapter } from './fixtures'
import { createStudyEngine } from './studyEngine'
import { createLogbook } from './logbook'

// The clock is faked along with the timers, so the stopwatch and the ticks advance together, and
// only through `pass`.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const target = { ProjType: 310302, ProjId: 'course', Proj2Id: null }
/**
 * The async variant also lets promise callbacks run between timers, so `pass(0)` is enough to
 * deliver a reply that has no latency.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

/** Chapter "a" with an open log, on a server that credits as the real one does. */
async function studying(latency = 0) {
  const wire: string[] = []
  // Played seconds per chapter as the server counts them, independent of `AlreadyStudyTime`.
  const credited: Record<string, number> = { a: 0, b: 0, c: 0 }
  const statuses = new Map<string, number>()
  const script = { reply: { VerifyKey: 0 } as SaveStudyLogReply, failure: undefined as unknown, slept: 0 }
  const travel = () => (latency ? realTimer.wait(latency) : undefined)
  const server = {
    startStudy: vi.fn<StudyServer['startStudy']>(async ({ WareId }) => {
      // `push` returns the new length, so the first start gives "log 1", which later assertions
      // rely on.
      const LogId = `log ${wire.push(`start ${WareId}`)}`
      await travel()
      return { LogId }
    }),
    saveStudyLog: vi.fn(async ({ WareId, LogId, Timed, StudyStatus }: StudyLogSave) => {
      // Read when the save is sent, not when it is answered: a change of `script` leaves saves
      // already under way as they were.
      const { reply, failure } = script
      wire.push(`${WareId} ${['', 'playing', 'paused', 'ended'][StudyStatus]} ${Timed}`)
      // The save before this one decides whether its seconds count, so this must come before the
      // new status is stored.
      if (!failure && statuses.get(LogId) === 1) credited[WareId]! += Timed
      statuses.set(LogId, StudyStatus)
      await travel()
      if (failure) throw failure
      return reply
    }),
    debLocking: vi.fn<StudyServer['debLocking']>(async () => ({ IsOk: true })),
  }
  const heard = {
    ...{ onOpen: vi.fn(), onCredit: vi.fn(), onCheck: vi.fn(), onWait: vi.fn(), onClosing: vi.fn() },
    ...{ onRelease: vi.fn(), onTimeout: vi.fn(), onClosed: vi.fn(), onFailure: vi.fn() },
  }
  // `slept` moves the clock without firing a timer, as a sleeping phone would.
  const logbook = createLogbook(server, { ...realTimer, now: () => Date.now() + script.slept })
  const engine = createStudyEngine(target, logbook, heard)
  const a = chapter('a')
  engine.start(a)
  // Lets the reply to the start arrive, so the log is open when a test begins.
  await pass(latency / 1000)
  return { engine, logbook, a, wire, credited, script, server, heard }
}

/**
 * The first "playing" save is answered with a demand for a check. On return "a paused 0" has been
 * sent too, so `wire` holds three entries.
 */
async function checked() {
  const study = await studying()
  study.script.reply = { VerifyKey: 7, IsVerifyFace: true }
  study.engine.play()
  await pass(0)
  return study
}

test('saves at each change of state and every ten seconds, and credits only what was played', async () => {
  const { engine, a, wire, credited, server } = await studying()
  await pass(2)
  engine.play()
  await pass(17)
  engine.pause()
  // The repeated pause changes no state and must add no save.
  engine.pause()
  await pass(13)
  engine.play()
  await pass(4)
  engine.end()
  // After `end` the engine holds no log, so this must do nothing.
  engine.play()
  await pass(30)
  // Each save carries the time of the state before it: "playing 2" brings two paused seconds,
  // "paused 7" seven played ones. Played are 10 + 7 + 4 = 21.
  expect(wire.join(', ')).toBe(
    'start a, a playing 2, a playing 10, a paused 7, a paused 10, a playing 3, a ended 4',
  )
  expect([credited.a, a.AlreadyStudyTime, a.CurrentStudySeconds]).toEqual([21, 21, 21])
  expect(server.saveStudyLog).toHaveBeenLastCalledWith({
    ...target,
    ...{ WareId: 'a', LogId: 'log 1', VerifyKey: 0, Timed: 4, StudyStatus: 3 },
  })
})

test.each([0, 300, 4000, 15000])(
  'credits the time played in odd stretches, with replies after %i ms',
  async (ms) => {
    const { engine, a, credited, server } = await studying(ms)
    let played = 0
    for (let round = 1; round <= 60; round++) {
      // Two rounds in three last under 900 ms, every third up to 26 s: round 1 gives 719 ms, round
      // 3 gives 23757. Parts of a second must add up over the rounds instead of being rounded away
      // in each.
      const stretch = (round * 7919) % (round % 3 ? 900 : 26000)
      engine.play()
      await pass(stretch / 1000)
      played += stretch
      engine.pause()
      await pass(((round * 3571) % 12000) / 1000)
    }
    engine.end()
    // With slow replies the rest needs several saves, one after the other, before the log has
    // ended.
    await pass(60)
    expect([credited.a, a.AlreadyStudyTime]).toEqual([Math.round(played / 1000), Math.round(played / 1000)])
    expect(Math.max(...server.saveStudyLog.mock.calls.map(([{ Timed }]) => Timed))).toBe(10)
  },
)

test('a sleeping phone earns nothing', async () => {
  const { engine, credited, script } = await studying()
  engine.play()
  await pass(3)
  script.slept = 3_600_000
  await pass(1)
  engine.end()
  // The gap of 3601 seconds is cut to 2, which with the 3 played before makes 5.
  expect(credited.a).toBeLessThanOrEqual(5)
})

test('a change of chapter waits for the closing save, and skips a chapter that was passed over', async () => {
  const { engine, wire, heard } = await studying(1000)
  engine.play()
  await pass(3)
  engine.start(chapter('b'))
  // This ends the start of "b" while it is still queued behind the closing of "a", so "b" is never
  // requested.
  engine.start(chapter('c'))
  await pass(1)
  expect(wire.at(-1)).toBe('a ended 3')
  await pass(2)
  expect(wire.slice(-2)).toEqual(['a ended 3', 'start c'])
  expect(heard.onOpen.mock.calls.map(([{ WareId }]) => WareId)).toEqual(['a', 'c'])
})

test('a log that opens after the learner has left is closed at once', async () => {
  const { engine, wire, heard } = await studying(1000)
  engine.start(chapter('b'))
  // "b" is requested after 1.1 s, once the closing save is answered and 100 ms have passed. Its
  // reply is thus still on the way when the learner leaves.
  await pass(1.5)
  engine.end()
  await pass(30)
  expect(wire.slice(-2)).toEqual(['start b', 'b ended 0'])
  expect(heard.onOpen).toHaveBeenCalledOnce()
})

test('a failed save ends the log, and its seconds are lost with those played since', async () => {
  const { engine, a, wire, credited, script, heard } = await studying(2000)
  engine.play()
  await pass(15)
  script.failure = 'offline'
  await pass(40)
  engine.end()
  expect([credited.a, a.AlreadyStudyTime, a.CurrentStudySeconds]).toEqual([10, 10, 10])
  // Lost are the 10 seconds of the failed save, sent at 20 s, and the 2 played until its failure
  // at 22 s.
  expect(heard.onClosed.mock.calls).toEqual([[a, 12]])
  expect(heard.onFailure.mock.calls).toEqual([['offline']])
  expect(wire).toHaveLength(4)
})

test('a failed closing save does not stop the next chapter', async () => {
  const { engine, a, script, heard } = await studying()
  engine.play()
  await pass(4)
  script.failure = 'offline'
  engine.start(chapter('b'))
  // A log that failed holds the next one back for 300 ms.
  await pass(0.3)
  expect(a.AlreadyStudyTime).toBe(0)
  expect(heard.onOpen).toHaveBeenCalledTimes(2)
  // The failure belongs to a start that is no longer the newest, so the listener is not told.
  expect(heard.onFailure).not.toHaveBeenCalled()
})

test('a player waits only for a server that is silent for more than ten seconds, and that is no pause', async () => {
  const { engine, wire, credited, heard } = await studying(13_000)
  // Acts as a player would: it stands still while told to wait, then plays on.
  heard.onWait.mockImplementation((waiting) => (waiting ? engine.pause() : engine.play()))
  engine.play()
  await pass(10)
  expect(heard.onWait).not.toHaveBeenCalled()
  await pass(50)
  engine.end()
  await pass(40)
  expect(heard.onWait.mock.calls.flat()).toEqual([true, false, true, false, true, false, true, false])
  expect(wire.slice(1).map((save) => save.split(' ')[1])).not.toContain('paused')
  // The player runs for 11 s, then waits 2 s for the reply. Four such rounds and the last 8 s make
  // 52.
  expect(credited.a).toBe(52)
})

test('the closing save at hiding overtakes a slow one only when it has seconds to bring', async () => {
  const playing = await studying(4000)
  playing.engine.play()
  await pass(12)
  playing.logbook.closeAtOnce()
  // The save of 10 is unanswered until 14 s, yet the closing one leaves at 12 s with the 2 seconds
  // played since.
  expect(playing.wire.slice(-2)).toEqual(['a playing 10', 'a ended 2'])

  const paused = await studying(4000)
  paused.engine.play()
  await pass(7)
  paused.engine.pause()
  paused.logbook.closeAtOnce()
  // The 7 seconds are already on their way, so the closing save waits for that reply.
  expect(paused.wire.at(-1)).toBe('a paused 7')
  await pass(9)
  expect([paused.wire.at(-1), paused.a.AlreadyStudyTime, playing.a.AlreadyStudyTime]).toEqual([
    expect.stringContaining('ended'),
    7,
    12,
  ])
})

test('a demanded check pauses the study until the server has released it', async () => {
  const { engine, wire, credited, server, heard } = await checked()
  // Ignored, since a check is pending.
  engine.play()
  await pass(25)
  expect(wire.slice(2)).toEqual(['a paused 0', 'a paused 10', 'a paused 10'])

  engine.passCheck()
  await pass(0)
  expect(server.debLocking).toHaveBeenCalledWith({ ...target, WareId: 'a', LogId: 'log 1', VerifyKey: 7 })
  expect(heard.onRelease).toHaveBeenCalledOnce()
  engine.play()
  await pass(10)
  expect(credited.a).toBe(10)
  // Later replies still carry key 7, but a key already known is no new demand.
  expect(heard.onCheck).toHaveBeenCalledOnce()
})

test('seconds that a check finds unsent wait for its release, and are credited then', async () => {
  const { engine, wire, credited, script } = await studying(2000)
  script.reply = { VerifyKey: 7, IsVerify: true }
  await pass(10)
  engine.play()
  await pass(6)
  // The demand arrives at 12 s, after 2 s of play that no save has carried yet.
  expect(wire.slice(1)).toEqual(['a paused 10'])
  engine.passCheck()
  await pass(6)
  // The next tick sends "playing" first, and only the save after that can bring the 2 seconds.
  expect(credited.a).toBe(2)
})

test.each([
  ['fails', () => Promise.reject(new Error('offline')), 7],
  ['is not enough', async () => ({ IsOk: false, Retry: { VerifyKey: 7, IsVerify: true } }), 7],
  ['brings a new demand', async () => ({ IsOk: false, Retry: { VerifyKey: 8, IsVerify: true } }), 8],
])('the check is demanded again when its report %s', async (_, reply, VerifyKey) => {
  const { engine, server, heard } = await checked()
  server.debLocking.mockImplementationOnce(reply)
  engine.passCheck()
  await pass(0)
  // One call for the first demand and one for the failed report; a new key must not add a third.
  expect(heard.onCheck).toHaveBeenCalledTimes(2)
  expect(heard.onRelease).not.toHaveBeenCalled()
  engine.passCheck()
  expect(server.debLocking).toHaveBeenLastCalledWith(expect.objectContaining({ VerifyKey }))
})

test('a pass that the server does not take, though it demands nothing else, ends the study', async () => {
  const { engine, server, heard } = await checked()
  server.debLocking.mockResolvedValue({ IsOk: false, Retry: null })
  engine.passCheck()
  await pass(0)
  // With no `Retry` there is nothing left to pass, so a failure is reported instead of a second
  // check.
  expect([heard.onCheck, heard.onFailure].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
})

test('a check that times out ends the log', async () => {
  const { engine, wire, script, heard } = await checked()
  script.reply = { VerifyKey: 7, IsVerify: true, VerifyTimeout: true }
  await pass(60)
  engine.passCheck()
  engine.end()
  expect(heard.onTimeout).toHaveBeenCalledOnce()
  // The reply to "paused 10" brings the timeout, which stops the ticks; neither the pass nor the
  // end sends another save.
  expect(wire.slice(2)).toEqual(['a paused 0', 'a paused 10'])
})
