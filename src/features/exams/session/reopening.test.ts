/*
 * Plays random but repeatable histories of an exam attempt against a simulated server and expects
 * no rule to be broken. `attempt` sets up the server, a record of what the learner really did and
 * a queue of open requests, and `open` puts a real `ExamSession` on top. The returned `play` draws
 * up to 60 steps, lets the network recover and compares both sides. Violations gather in `broken`,
 * so an empty list means success.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import type { UserAnswer } from '@/api/answering'
import type { ExamConfirmInfo, ExamProgress } from '@/api/exams'
import { onClockBreak, useCountdown } from '@/components'
import { refreshServerTime } from '@/core'
import { clearStorage } from '@/platform'
import { lookUpAttempt } from '../openAttempt'
import { getConfirmInfo, getJudgeState } from '../requests'
import { ExamSession } from './examSession'
import { unsavedOf } from './unsaved'

vi.mock('@/core/lookups')
vi.mock('../requests')

const EXAM_MS = 1_800_000
const QUESTIONS = ['q1', 'q2', 'q3']

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * One attempt with real clocks and storage, against a server whose calls arrive and return when told to. It takes
 * nothing more for a closed attempt, forgets to answer, and half of its papers wait to be judged by hand.
 */
function attempt(seed: number) {
  // The seed alone decides the history: every draw advances `state`, so an added or moved draw
  // changes what follows. With seed 1 the first draw makes 7919 * 48271 = 382258049, which is odd,
  // so `below(2)` gives 1 and the paper is judged by hand.
  let state = seed * 7919
  const below = (bound: number) => (state = (state * 48271) % 0x7fffffff) % bound
  const workId = `work-${seed}`
  const broken = new Set<string>()

  const running = performance.now.bind(performance)
  /** Time in which no timer ran. `performance.now()` has seen only a part of it. */
  const slept = { all: 0, seen: 0 }
  const steady = vi.spyOn(performance, 'now').mockImplementation(() => running() + slept.seen)
  const began = running()
  // The true age of the attempt, which the server goes by. Setting the phone's date does not move
  // it, and a sleep counts in full even where `performance.now()` missed it.
  const elapsed = () => running() - began + slept.all
  vi.mocked(refreshServerTime).mockImplementation(async () => 1e12 + elapsed())

  const server = {
    answers: new Map<string, string>(),
    leaves: 0,
    faceFailures: 0,
    closed: false,
    down: false,
  }
  const byHand = !!below(2)
  vi.mocked(getConfirmInfo).mockImplementation(async () => {
    if (server.down) throw 'down'
    return { WorkId: server.closed ? null : workId } as unknown as ExamConfirmInfo
  })
  vi.mocked(getJudgeState).mockImplementation(async () => {
    if (server.down && byHand) throw 'down'
    return { ExamId: '', State: !server.closed ? 'Error' : byHand ? 'Wait' : 'Complete' }
  })
  /** What the learner has done, on whichever device. */
  const truth = { answers: new Map<string, string>(), leaves: 0, unpassed: 0, asked: false }
  // Requests under way. One that has arrived has no `arrive` left; failing it then means that the
  // server has the data and the phone does not know.
  const calls: { arrive?: () => unknown; reply: () => void; fail: () => void }[] = []
  let answerCount = 0

  function call<Reply>(progress: ExamProgress, reply: () => Reply) {
    return new Promise<Reply>((resolve, reject) => {
      const made: (typeof calls)[number] = {
        arrive() {
          if (server.closed) {
            const refuse = () => reject({ State: 'Error', Message: '本场考试已交卷' })
            return Object.assign(made, { arrive: undefined, reply: refuse })
          }
          for (const { QuestionRecordId, Answer } of progress.Answers)
            server.answers.set(QuestionRecordId, Answer!)
          server.leaves = Math.max(server.leaves, progress.MoveOutTimes)
          server.faceFailures = Math.max(server.faceFailures, progress.FaceAuthAbnormal)
          // The reply is made on arrival, not on delivery, so its `RemainSecond` may be old by the
          // time the session reads it.
          const given = reply()
          Object.assign(made, { arrive: undefined, reply: () => resolve(given) })
        },
        // Arriving replaces `made.reply`, so the second call runs the new function and not this
        // one again.
        reply: () => (made.arrive?.(), made.reply()),
        fail: () => reject('down'),
      }
      calls.push(made)
    })
  }

  const secondsLeft = () => (server.closed ? 0 : Math.max(0, Math.ceil((EXAM_MS - elapsed()) / 1000)))

  function open() {
    const paper = new Map<string, UserAnswer>()
    const setAnswers = (answers: UserAnswer[]) =>
      answers.forEach((one) => paper.set(one.QuestionRecordId, { ...one }))
    setAnswers([...server.answers].map(([QuestionRecordId, Answer]) => ({ QuestionRecordId, Answer })))
    const scope = effectScope()
    // The scope lets `close` stop the countdown and the clock watcher without a component. The
    // callbacks name `session` before it is declared, so none may run until the constructor has
    // returned.
    const countdown = scope.run(() => {
      onClockBreak(() => session.doubtClock())
      return useCountdown((overslept) => (overslept ? session.doubtClock() : session.timeUp()))
    })!
    const unsaved = unsavedOf(workId)
    const page = { judging: false, timeIsUp: false, owed: !!unsaved.read()?.checkOwed }
    // Without `MoveOutTimes` the leaves are unlimited, so here nothing but the end of the time can
    // force a hand-in.
    const session: ExamSession = new ExamSession(
      {
        ExamTime: EXAM_MS / 1000,
        AlreadyMoveOutTimes: server.leaves,
        FaceAuthAbnormal: server.faceFailures,
        IsFaceAuth: true,
        FaceAuthSumbitEnable: false,
        AdvanceSubmitEnable: true,
        ProjectId: 'project',
      },
      {
        workId,
        answers: () => [...paper.values()],
        setAnswers,
        keep: unsaved.write,
        server: {
          save: (progress) => call(progress, () => ({ RemainSecond: secondsLeft() })),
          submit(progress) {
            if (!truth.asked && secondsLeft() > 1) broken.add('handed in early')
            // No check ever passes here, so the count sent must equal the checks announced. With 2
            // announced and 1 sent, `shed` is 1, which is accepted only once time is up on this
            // page; a negative value means that too many were counted.
            const shed = truth.unpassed - progress.FaceAuthAbnormal
            // The end of the exam may have interrupted one.
            if ((shed < 0 || shed > Number(page.timeIsUp)) && !server.closed) broken.add('a check was shed')
            if (progress.MoveOutTimes !== truth.leaves) broken.add('a leave was shed')
            return call(progress, () => (server.closed = true))
          },
          isClosed: async () => (await lookUpAttempt({ ExamId: 'exam', WorkId: workId })).closed,
        },
        whileHandingIn: (work) => work(),
        clock: { getTime: () => countdown.seconds.value, countDown: countdown.start },
        checkFace: async () => 'error',
        onTimeUp: () => (page.timeIsUp = true),
        onTooEarly() {},
        onFailure() {},
        onHandedIn: () => (page.judging = true),
      },
    )
    session.start(unsaved.read())
    const wrong = QUESTIONS.some((id) => paper.get(id)?.Answer !== truth.answers.get(id))
    if (wrong && !server.closed) broken.add('not the newest answers')
    return Object.assign(page, {
      session,
      countdown,
      setAnswers,
      close: () => (session.stop(), scope.stop()),
    })
  }

  let page = open()
  const pass = (seconds = 0) => vi.advanceTimersByTimeAsync(seconds * 1000)
  const anyCall = () => calls.splice(below(calls.length || 1), 1)[0]

  function answer() {
    const given = { QuestionRecordId: QUESTIONS[below(3)]!, Answer: String(++answerCount) }
    truth.answers.set(given.QuestionRecordId, given.Answer)
    return given
  }

  // The leave is counted and stored before the page closes. Requests still open then either arrive
  // unanswered or are lost, so none of them can land after the new page has loaded.
  function reload(meanwhile?: () => unknown) {
    truth.leaves++
    page.session.leave()
    page.close()
    while (calls.length)
      if (below(2)) anyCall()?.arrive?.()
      else anyCall()
    meanwhile?.()
    page = open()
  }

  function answerElsewhere() {
    const { QuestionRecordId, Answer } = answer()
    server.answers.set(QuestionRecordId, Answer)
  }

  function sleep(ms: number, seen: boolean) {
    slept.all += ms
    if (seen) slept.seen += ms
    vi.setSystemTime(Date.now() + ms)
  }

  // One owed check at a time: the session holds a flag, so a second announcement would raise the
  // expected count and not the session's.
  function announce() {
    if (page.owed) return
    truth.unpassed++
    page.session.checkAnnounced()
  }

  // Drawn with equal chance, but a hand-in then goes ahead in about one of 8 cases and a closing
  // elsewhere in one of 20, which keeps histories from ending early. What `unsavedOf` keeps has to
  // outlive `clearStorage`.
  const steps = [
    () => (page.setAnswers([answer()]), page.session.keepUnsaved()),
    () => pass(below(40)),
    () => calls[below(calls.length || 1)]?.arrive?.(),
    () => anyCall()?.reply(),
    () => anyCall()?.fail(),
    () => void page.session.save(),
    () => vi.setSystemTime(Date.now() + (below(400) - 200) * 60_000),
    () => sleep(below(400) * 1000, !!below(2)),
    () => reload(),
    () => reload(clearStorage),
    () => reload(answerElsewhere),
    announce,
    () => below(8) || ((truth.asked = true), void page.session.submit()),
    () => below(20) || (server.closed = true),
  ]

  return async function play() {
    for (let i = 0; i < 60 && !page.judging; i++) {
      page.owed = !!unsavedOf(workId).read()?.checkOwed
      // Down in about a third of the steps. This affects the look-ups; saves and hand-ins fail by
      // a step of their own.
      server.down = !below(3)
      await steps[below(steps.length)]!()
      await pass()
    }

    // The network recovers.
    server.down = false
    // These 45 seconds outlast `SAVE_SECONDS`, so a regular save can get its reply and set the
    // clock before the comparison.
    for (let i = 0; i < 45; i++) {
      while (calls.length) calls.shift()!.reply()
      await pass(1)
    }
    const left = secondsLeft()
    if (page.judging !== server.closed) broken.add('the judge page and the server disagree')
    if (!left && !server.closed && elapsed() > EXAM_MS + 5000) broken.add('time is up unheeded')
    if (left && Math.abs(page.countdown.seconds.value - left) > 2) broken.add('the clock is wrong')
    page.close()
    // The next attempt binds `performance.now` anew and must not find this attempt's spy there.
    steady.mockRestore()
    return [...broken]
  }
}

test('clock jumps, sleeps, reloads and a second device cost no answer and no time, and shed nothing', async () => {
  for (let seed = 1; seed <= 200; seed++) expect(await attempt(seed)(), `seed ${seed}`).toEqual([])
})

// Each write keeps the last nine other attempts and adds its own, so after 30 writes `left-20` to
// `left-29` remain.
test('what is kept of attempts that were never reopened does not pile up', () => {
  const unsaved = { answers: [], leaves: 1, faceFailures: 0, checkOwed: false }
  for (let i = 0; i < 30; i++) unsavedOf(`left-${i}`).write(unsaved)
  expect([unsavedOf('left-19').read(), unsavedOf('left-20').read()]).toEqual([undefined, unsaved])
})
