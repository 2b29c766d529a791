/*
 * Plays an `ExamSession` against a server, a face check and a countdown that the tests control.
 * `sit` starts a session whose saves, hand-ins and face checks each wait in a `line`, so that a
 * test picks the moment and the order of the replies, and then looks at what was sent and which
 * callbacks were called. Time passes on fake timers through `pass`. After the single scenarios,
 * `playAtRandom` mixes such steps with a seeded generator and checks the rules that must hold in
 * whatever order they come.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ExamProgress } from '@/api/exams'
import type { FaceOutcome } from '@/features/face'
import { ExamSession, RETRY_SECONDS, SAVE_SECONDS, type SessionRules } from './examSession'

/**
 * The defaults set no limit on leaving (-1), ask for no face check and allow an early hand-in.
 */
const RULES: SessionRules = {
  ExamTime: 600,
  MoveOutTimes: -1,
  AlreadyMoveOutTimes: 0,
  FaceAuthAbnormal: 0,
  IsFaceAuth: false,
  FaceAuthSumbitEnable: true,
  AdvanceSubmitEnable: true,
  ProjectId: 'project',
}

const refusal = { State: 'Error', Message: '本场考试已交卷' }

/**
 * Even without seconds it lets pending promises settle, so the session has reacted before the test
 * goes on.
 */
const pass = (seconds = 0) => vi.advanceTimersByTimeAsync(seconds * 1000)

/** Calls that wait until the test answers them. */
function line<Sent, Reply>() {
  // Keeps all calls, while `waiting` holds just those without a reply.
  const sent: Sent[] = []
  const waiting: { resolve(reply: Reply): void; reject(error: unknown): void }[] = []
  return {
    sent,
    waiting,
    call: (what: Sent) =>
      new Promise<Reply>((resolve, reject) => {
        sent.push(what)
        waiting.push({ resolve, reject })
      }),
    // An `index` of 1 answers the second waiting call before the first. With nothing waiting it
    // does nothing, which the random play relies on.
    answer: (reply: Reply, index = 0) => (waiting.splice(index, 1)[0]?.resolve(reply), pass()),
    fail: (index = 0, error: unknown = 'down') => (waiting.splice(index, 1)[0]?.reject(error), pass()),
  }
}

function sit(rules: Partial<SessionRules> = {}, onSubmit?: (progress: ExamProgress) => void) {
  const saves = line<ExamProgress, { RemainSecond?: unknown }>()
  const handIns = line<ExamProgress, void>()
  const faces = line<boolean, FaceOutcome>()
  const paper = { answer: 'A', seconds: 450 }
  const server = { closed: false as boolean | undefined }
  const heard = {
    keep: vi.fn(),
    onTimeUp: vi.fn(),
    onTooEarly: vi.fn(),
    onFailure: vi.fn(),
    onHandedIn: vi.fn(),
  }
  // Setting the countdown changes `paper.seconds`, but passing time does not: a test that needs it
  // run down sets it by hand.
  const countDown = vi.fn((seconds: number) => (paper.seconds = seconds))
  const session = new ExamSession(
    { ...RULES, ...rules },
    {
      ...heard,
      workId: 'work',
      answers: () => [{ QuestionRecordId: 'q', Answer: paper.answer }],
      setAnswers() {},
      server: {
        save: saves.call,
        // `onSubmit` is called before the hand-in joins the line, so it can see whether an earlier
        // one is still waiting.
        submit: (progress) => (onSubmit?.(progress), handIns.call(progress)),
        // Read at each call, so a test can close the attempt midway. Undefined means that the
        // server cannot tell.
        isClosed: async () => server.closed,
      },
      whileHandingIn: (work) => work(),
      clock: { getTime: () => paper.seconds, countDown },
      checkFace: faces.call,
    },
  )
  session.start()
  return { session, saves, handIns, faces, paper, server, countDown, ...heard }
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('saving goes on after failures, and sooner while the clock is unknown', async () => {
  const { saves, countDown } = sit()
  await saves.fail()
  await pass(RETRY_SECONDS)
  await saves.answer({ RemainSecond: 500 })
  await pass(SAVE_SECONDS)
  await saves.fail()
  await pass(SAVE_SECONDS - 1)
  // The first save, its early repeat and the one that has just failed. Now that the time is known,
  // a failure brings the next save no sooner.
  expect(saves.sent).toHaveLength(3)
  await pass(1)
  expect(saves.sent).toHaveLength(4)
  expect(countDown.mock.calls).toEqual([[500]])
})

test('the clock follows neither what is no time, a zero, a repeat nor an overtaken reply', async () => {
  const { session, saves, countDown, onTimeUp } = sit()
  // The first four tell no time and '500' starts the countdown. Of the rest only 410 moves it:
  // null is no time, 500 a repeat, and 0 comes from an attempt that is still open.
  for (const RemainSecond of [null, 'soon', undefined, NaN, '500', null, 500, 0, 410]) {
    await saves.answer({ RemainSecond })
    await pass(SAVE_SECONDS)
  }
  void session.save()
  // The later of two waiting saves is answered first. The 380 of the earlier one then comes too
  // late and must not turn the clock back up from 370.
  await saves.answer({ RemainSecond: 370 }, 1)
  await saves.answer({ RemainSecond: 380 })
  expect([countDown.mock.calls, onTimeUp.mock.calls]).toEqual([[[500], [410], [370]], []])
})

test('a reply that has waited through a sleep does not set the clock back', async () => {
  const { saves, paper } = sit()
  await saves.answer({ RemainSecond: 3600 })
  await pass(SAVE_SECONDS + 1200)
  // The reply waits 1200 seconds, so its 3570 may be as old as that, and anything from 2370 to
  // 3570 agrees with it. The countdown stands at 2370 and is left alone.
  paper.seconds = 2370
  await saves.answer({ RemainSecond: 3570 })
  expect(paper.seconds).toBe(2370)
})

test.each([
  { RemainSecond: 300, closed: false, handedIn: 0 },
  { RemainSecond: 0, closed: false, handedIn: 1 },
  { RemainSecond: null, closed: false, handedIn: 1 },
  { RemainSecond: null, closed: undefined, handedIn: 0 },
])(
  'a count that has run out in a sleep waits for the server: %o',
  async ({ RemainSecond, closed, handedIn }) => {
    const { session, saves, handIns, paper, server } = sit()
    await saves.answer({ RemainSecond: 500 })
    paper.seconds = 0
    server.closed = closed
    session.doubtClock()
    // A count at zero is not enough once the clock is in doubt. Only the reply decides: 300
    // seconds let the exam go on, none left or no time told hands in an attempt known to be open,
    // and nothing happens where the server cannot tell.
    expect(handIns.sent).toHaveLength(0)
    await saves.answer({ RemainSecond })
    expect(handIns.sent).toHaveLength(handedIn)
  },
)

test('a hand-in whose reply was lost ends the attempt, and is not told as a failure', async () => {
  const { session, handIns, server, onFailure, onHandedIn } = sit()
  void session.submit()
  await handIns.fail()
  // The first hand-in had arrived, and only its reply was lost. The repeat a second later is
  // therefore refused, which here means success.
  server.closed = true
  await pass(1)
  await handIns.fail(0, refusal)
  expect([onFailure.mock.calls.length, onHandedIn.mock.calls.length]).toEqual([0, 1])
})

test('a server that tells a closed attempt by having no time left is understood', async () => {
  const { saves, server, onHandedIn } = sit()
  await saves.answer({ RemainSecond: 500 })
  await pass(SAVE_SECONDS)
  server.closed = true
  // From an open attempt a zero changes nothing; together with the closed state it ends the
  // session.
  await saves.answer({ RemainSecond: 0 })
  expect(onHandedIn).toHaveBeenCalledOnce()
})

test.each([
  [true, 1],
  [false, 0],
  [undefined, 0],
])('a refused save is told, and ends an attempt that is closed: %s', async (closed, handedIn) => {
  const { saves, server, onFailure, onHandedIn } = sit()
  server.closed = closed
  await saves.fail(0, refusal)
  expect([onFailure.mock.calls, onHandedIn.mock.calls.length]).toEqual([[[refusal]], handedIn])
  await pass(SAVE_SECONDS)
  // An ended attempt is saved no more, while an open one gets its next save in spite of the
  // refusal.
  expect(saves.sent).toHaveLength(2 - handedIn)
})

test.each([
  { MoveOutTimes: 1, end: 'leave', FaceAuthAbnormal: 1 },
  { MoveOutTimes: -1, end: 'timeUp', FaceAuthAbnormal: 0 },
] as const)('a check that is interrupted by $end: %o', ({ end, FaceAuthAbnormal, MoveOutTimes }) => {
  const { session, handIns } = sit({ MoveOutTimes })
  // The check is announced and never ended. Leaving during it is reported as abnormal, running out
  // of time is not.
  session.checkAnnounced()
  session[end]()
  expect(handIns.sent).toMatchObject([{ FaceAuthAbnormal }])
})

test('a hand-in on demand takes the answers as they are after its face check, and is not repeated unasked', async () => {
  const { session, saves, handIns, faces, paper, onFailure, onHandedIn } = sit({ IsFaceAuth: true })
  await saves.answer({ RemainSecond: 500 })
  void session.submit()
  await faces.answer('error')
  void session.submit()
  // Changed while the face check is still open: the hand-in must carry B, not the answer from the
  // moment of asking.
  paper.answer = 'B'
  await faces.answer('pass')
  await handIns.fail(0, refusal)
  // A refused hand-in on demand is not tried again by itself, however long the learner waits.
  await pass(100)
  expect(handIns.sent).toEqual([
    {
      Answers: [{ QuestionRecordId: 'q', Answer: 'B' }],
      WorkId: 'work',
      MoveOutTimes: 0,
      FaceAuthAbnormal: 0,
    },
  ])
  expect(onFailure).toHaveBeenCalledWith(refusal)

  // A check during the exam that ends in an error shows as 2 in the next hand-in; the failed check
  // before the first hand-in had left it at 0.
  session.checkAnnounced()
  session.checkEnded('error')
  void session.submit()
  await faces.answer('pass')
  await handIns.answer()
  expect(faces.sent).toEqual([false, false, false])
  expect(handIns.sent[1]?.FaceAuthAbnormal).toBe(2)
  // The 100 is the time that `pass` has let go by since the start.
  expect(onHandedIn.mock.calls).toEqual([[100]])
})

test('at time-up the face is checked until it passes, then the hand-in repeated until the attempt is closed', async () => {
  const { session, handIns, faces, server, onFailure, onHandedIn } = sit({ IsFaceAuth: true })
  void session.submit()
  // Time runs out during the check that the learner's own hand-in had asked for. When that check
  // fails, a forced one follows, which `faces.sent` shows as true.
  session.timeUp()
  await faces.answer('error')
  await faces.answer('none')
  await pass(RETRY_SECONDS)
  await faces.answer('pass')
  // The pauses between the repeats grow from 1 second to 3 and then to `RETRY_SECONDS`.
  for (const pause of [1, 3, RETRY_SECONDS]) {
    await handIns.fail()
    await pass(pause)
  }
  server.closed = true
  await handIns.fail(0, refusal)
  expect(faces.sent).toEqual([false, true, true])
  expect(onFailure).toHaveBeenCalledOnce()
  expect(onHandedIn).toHaveBeenCalledOnce()
})

test('an early hand-in is refused where the exam forbids it', async () => {
  const { session, handIns, onTooEarly } = sit({ AdvanceSubmitEnable: false, MoveOutTimes: 0 })
  await session.submit()
  expect(onTooEarly).toHaveBeenCalledOnce()
  expect(handIns.sent).toHaveLength(0)
  // Time-up hands in although the exam forbids doing so early.
  session.timeUp()
  expect(handIns.sent).toHaveLength(1)
})

test.each([
  { MoveOutTimes: 2, AlreadyMoveOutTimes: 0, forcedAfter: 2 },
  { MoveOutTimes: 3, AlreadyMoveOutTimes: 2, forcedAfter: 1 },
  { MoveOutTimes: 0, AlreadyMoveOutTimes: 0, forcedAfter: 1 },
  { MoveOutTimes: 2, AlreadyMoveOutTimes: 2, forcedAfter: 0 },
  { MoveOutTimes: -1, AlreadyMoveOutTimes: 7, forcedAfter: undefined },
  { MoveOutTimes: null, AlreadyMoveOutTimes: 1, forcedAfter: undefined },
])('the leave limit: %o', ({ forcedAfter, ...rules }) => {
  const { session, saves, handIns, faces } = sit({ ...rules, IsFaceAuth: true, AdvanceSubmitEnable: false })
  // Leaves counted before this session use up the limit too: with 2 of 3 gone, the first leave
  // forces the hand-in, and with 2 of 2 gone it is sent without one.
  for (let i = 0; i < 4; i++) session.leave()
  const leaves = handIns.sent.map(({ MoveOutTimes }) => MoveOutTimes - rules.AlreadyMoveOutTimes)
  expect(leaves).toEqual(forcedAfter === undefined ? [] : [forcedAfter])
  // Leaves are still counted and saved after the hand-in has been forced.
  expect(saves.sent.at(-1)?.MoveOutTimes).toBe(rules.AlreadyMoveOutTimes + 4)
  // A hand-in forced by leaving skips the face check even where the exam asks for one.
  expect(faces.sent).toEqual([])
})

/** The server refuses, forgets to answer, cannot always tell, and has closed the attempt for another device. */
async function playAtRandom(seed: number) {
  // The same seed gives the same play, so a failing one can be run again. The products stay below
  // 2 to the 53rd, so the arithmetic is exact.
  let state = seed * 7919
  const below = (bound: number) => (state = (state * 48271) % 0x7fffffff) % bound
  const rules = { MoveOutTimes: below(2) ? -1 : 3, IsFaceAuth: !!below(2), AdvanceSubmitEnable: !!below(3) }
  const learner = { tries: 0, timeIsUp: false, leaves: 0 }
  // From here on a hand-in needs no request by the learner.
  const forced = () => learner.timeIsUp || (rules.MoveOutTimes > 0 && learner.leaves >= rules.MoveOutTimes)
  const broken: string[] = []
  let isClosed = false

  const { session, saves, handIns, faces, paper, server, onHandedIn } = sit(rules, ({ Answers }) => {
    if (handIns.waiting.length || onHandedIn.mock.calls.length) broken.push('a second hand-in')
    if (Answers[0]?.Answer !== paper.answer) broken.push('old answers')
    // Each request by the learner allows three hand-ins, because one whose reply is lost may be
    // repeated. A face check that does not pass takes them back.
    if (!forced() && !(learner.tries-- > 0 && rules.AdvanceSubmitEnable)) broken.push('unasked')
  })

  // Tells 1000 to 1599 seconds, so no reply ends the time; that is left to the step that calls
  // `timeUp`.
  const answerSave = (index = 0) =>
    isClosed ? saves.fail(index, refusal) : saves.answer({ RemainSecond: 1000 + below(600) }, index)

  function answerHandIn() {
    if (!handIns.waiting.length) return
    if (isClosed) return handIns.fail(0, refusal)
    // The attempt is closed even when the reply is then lost, as when a hand-in arrives but its
    // answer does not.
    isClosed = true
    return below(2) ? handIns.answer() : handIns.fail()
  }

  // `below(n) ||` lets a step act in about one of n draws, which keeps the events that end an
  // attempt rare enough for the others to mix.
  const steps = [
    () => (paper.answer = String(below(1000))),
    () => pass(below(40)),
    () => answerSave(below(2)),
    () => saves.fail(below(2), below(2) ? 'down' : refusal),
    () => void session.save(),
    () => handIns.fail(0, below(2) ? 'down' : refusal),
    () => below(4) || answerHandIn(),
    () => faces.answer('pass'),
    () => faces.waiting.length && ((learner.tries = 0), faces.answer(below(2) ? 'error' : 'none')),
    () => (session.checkAnnounced(), session.checkEnded('error')),
    () => ((learner.tries = 3), void session.submit()),
    () => below(3) || (learner.leaves++, session.leave()),
    () => below(6) || ((learner.timeIsUp = true), session.timeUp()),
    () => below(20) || (isClosed = true),
  ]
  for (let i = 0; i < 60; i++) {
    // In about one step of three the server cannot tell whether the attempt is closed.
    server.closed = below(3) ? isClosed : undefined
    await steps[below(steps.length)]!()
  }

  // The network recovers: what is owed gets through, and an open attempt is still being saved.
  const savesBefore = saves.sent.length
  for (let i = 0; i < 4; i++) {
    server.closed = isClosed
    // Answering one save may bring on another, so the line is emptied in a loop.
    while (saves.waiting.length) await answerSave()
    await faces.answer('pass')
    await answerHandIn()
    // Answering the hand-in may just have closed the attempt, and the session must be able to
    // learn of it before time moves on.
    server.closed = isClosed
    await pass(SAVE_SECONDS)
  }
  const handedIn = onHandedIn.mock.calls.length
  // Exactly one hand-in is told where the attempt is closed or was forced to end, and none
  // otherwise.
  if (handedIn !== Number(isClosed || forced())) broken.push(`handed in ${handedIn} times`)
  if (!handedIn && saves.sent.length < savesBefore + 4) broken.push('saving stopped')
  if (handedIn && vi.getTimerCount()) broken.push('a timer outlives the attempt')
  // An attempt that is still open would keep its timers running into the next seed.
  session.stop()
  return broken
}

test('whatever happens in whatever order, no answer is lost and nothing is handed in unasked', async () => {
  for (let seed = 1; seed <= 300; seed++) expect(await playAtRandom(seed), `seed ${seed}`).toEqual([])
})
