import type { UserAnswer } from '@/api/answering'
import { UNLIMITED_LEAVES, type ExamAnswerSettings, type ExamProgress } from '@/api/exams'
import { insist, isRefusal } from '@/core'
import type { FaceOutcome } from '@/features/face'
import { ExamClock, toSeconds, type Countdown } from './examClock'
import { ServerCopy } from './serverCopy'
import type { Unsaved } from './unsaved'

export const SAVE_SECONDS = 30
/** Between the tries of what cannot wait for the next save: a save that the clock needs, and a forced hand-in. */
export const RETRY_SECONDS = 5

export type SessionRules = Pick<
  ExamAnswerSettings,
  | 'ExamTime'
  | 'MoveOutTimes'
  | 'AlreadyMoveOutTimes'
  | 'FaceAuthAbnormal'
  | 'IsFaceAuth'
  | 'FaceAuthSumbitEnable'
  | 'AdvanceSubmitEnable'
  | 'ProjectId'
>

export interface SessionWorld {
  workId: string
  /** A changed answer is a new object. */
  answers(): UserAnswer[]
  setAnswers(answers: UserAnswer[]): void
  /** Keeps on the phone what the server may not have; nothing once there is none. */
  keep(unsaved?: Unsaved): void
  server: {
    save(progress: ExamProgress): Promise<{ RemainSecond?: unknown } | null>
    submit(progress: ExamProgress): Promise<unknown>
    /** Whether the attempt is closed, whoever closed it; undefined when it cannot be told. */
    isClosed(): Promise<boolean | undefined>
  }
  /** Keeps the learner from the answers while they are on their way. */
  whileHandingIn<Result>(work: () => Promise<Result>): Promise<Result>
  /** Its owner calls `timeUp` when it runs out. */
  clock: Countdown
  /** A `fixed` check cannot be dismissed. */
  checkFace(fixed: boolean): Promise<FaceOutcome>
  /** No answer may change any more. */
  onTimeUp(): void
  onTooEarly(): void
  onFailure(error: unknown): void
  onHandedIn(secondsUsed?: number): void
}

type Timer = ReturnType<typeof setTimeout> | undefined

/** The rules of one attempt, from the moment its questions are there until it is handed in. */
export class ExamSession {
  private readonly rules: SessionRules
  private readonly world: SessionWorld
  private readonly clock: ExamClock
  private readonly copy: ServerCopy
  private leaves: number
  private faceFailures: number
  /** A hand-in's failed check is no incident by itself; it goes on record with the next random check that fails. */
  private failedHandInChecks = 0
  private checkOwed = false
  private checkingFace = false
  private timeIsUp = false
  private handingIn = false
  /** A hand-in has got no answer, which does not prove that it did not arrive. */
  private mayBeThrough = false
  /** A forced hand-in has failed: it has met every rule, and only waits to get through. */
  private handInOwed = false
  private ended = false
  private newestSave = 0
  private saveTimer: Timer
  private retryTimer: Timer

  constructor(rules: SessionRules, world: SessionWorld) {
    this.rules = rules
    this.world = world
    this.leaves = rules.AlreadyMoveOutTimes ?? 0
    this.faceFailures = rules.FaceAuthAbnormal ?? 0
    this.clock = new ExamClock(world.clock)
    this.copy = new ServerCopy(this.progress())
  }

  get hasLeft() {
    return this.leaves > 0
  }

  /** How many more leaves hand the attempt in. */
  get leavesLeft() {
    const limit = this.rules.MoveOutTimes ?? UNLIMITED_LEAVES
    return limit <= UNLIMITED_LEAVES ? Infinity : Math.max(limit, 1) - this.leaves
  }

  private get forced() {
    return this.timeIsUp || this.leavesLeft <= 0
  }

  private get secondsUsed() {
    const { ExamTime } = this.rules
    if (this.clock.told === undefined || !ExamTime) return undefined
    return Math.max(ExamTime - this.world.clock.getTime(), 0)
  }

  private progress(): ExamProgress {
    return {
      Answers: this.world.answers(),
      WorkId: this.world.workId,
      MoveOutTimes: this.leaves,
      FaceAuthAbnormal: this.faceFailures,
    }
  }

  /** Reopening an attempt gets around neither its leave limit nor an announced check. */
  start({ answers = [], leaves = 0, faceFailures = 0, checkOwed = false }: Partial<Unsaved> = {}) {
    this.world.setAnswers(this.copy.stillNewer(answers))
    this.leaves = Math.max(this.leaves, leaves)
    this.faceFailures = Math.max(this.faceFailures, faceFailures)
    this.checkOwed = checkOwed
    this.keepUnsaved()
    if (this.leavesLeft <= 0) void this.handIn()
    void this.save()
  }

  stop() {
    this.ended = true
    clearTimeout(this.saveTimer)
    clearTimeout(this.retryTimer)
  }

  /** For its owner to call whenever an answer changes. */
  keepUnsaved() {
    if (this.ended) return
    const { copy, leaves, faceFailures, checkOwed } = this
    const progress = this.progress()
    const answers = copy.lacks(progress.Answers)
    const allSaved = !answers.length && copy.hasCounts(progress) && !checkOwed
    this.world.keep(allSaved ? undefined : { answers, leaves, faceFailures, checkOwed })
  }

  /** Only the newest save sets the clock and arms the next, whether it succeeds or not. */
  async save() {
    if (this.ended) return
    clearTimeout(this.saveTimer)
    const mine = ++this.newestSave
    const sentAt = performance.now()
    const reply = await this.copy.save(this.progress(), this.world.server.save).catch((error) => {
      this.saveFailed(error)
      return undefined
    })
    this.keepUnsaved()
    if (this.ended || mine !== this.newestSave) return
    const seconds = toSeconds(reply?.RemainSecond)
    if (seconds !== undefined) this.setClock(seconds, (performance.now() - sentAt) / 1000)
    this.saveIn(this.clock.needsReply ? RETRY_SECONDS : SAVE_SECONDS)
    const cutShort = seconds === 0 && this.world.clock.getTime() > RETRY_SECONDS
    const unheeded = this.clock.ranOut && !this.timeIsUp
    if (cutShort || unheeded || this.mayBeThrough) void this.askIfClosed()
  }

  /** An attempt that was closed elsewhere refuses every save, and so does one that is just being handed in. */
  private saveFailed(error: unknown) {
    if (this.ended || this.handingIn || !isRefusal(error)) return
    this.world.onFailure(error)
    void this.askIfClosed()
  }

  private saveIn(seconds: number) {
    clearTimeout(this.saveTimer)
    this.saveTimer = setTimeout(() => this.save(), seconds * 1000)
  }

  private setClock(seconds: number, waited: number) {
    if (this.timeIsUp) return
    this.clock.tell(seconds, waited)
    if (this.clock.ranOut) this.timeUp()
  }

  /** The phone has slept or its date has jumped, so only the server knows how much time is left. */
  doubtClock() {
    if (this.timeIsUp) return
    this.clock.inDoubt = true
    void this.save()
  }

  timeUp() {
    if (this.timeIsUp) return
    this.timeIsUp = true
    this.clock.inDoubt = false
    // A check that the end of the exam interrupts has not been failed.
    this.checkOwed = false
    this.world.onTimeUp()
    void this.submit()
  }

  /** The learner has left the app. */
  leave() {
    this.leaves++
    this.keepUnsaved()
    if (this.leavesLeft <= 0) void this.handIn()
    void this.save()
  }

  checkAnnounced() {
    this.checkOwed = true
    this.keepUnsaved()
  }

  /** Whichever check comes first settles the one that was announced. */
  checkEnded(outcome: FaceOutcome) {
    if (!this.checkOwed || outcome === 'none') return
    this.checkOwed = false
    if (outcome === 'error') {
      this.faceFailures += 1 + this.failedHandInChecks
      this.failedHandInChecks = 0
    }
    this.keepUnsaved()
  }

  async submit(): Promise<void> {
    if (this.handInOwed || this.leavesLeft <= 0) return this.handIn()
    if (this.ended || this.handingIn || this.checkingFace) return

    const { IsFaceAuth, FaceAuthSumbitEnable, ProjectId, AdvanceSubmitEnable } = this.rules
    const needsCheck = (IsFaceAuth && FaceAuthSumbitEnable) || this.checkOwed
    // Without a project no check can open, and that must not cost the learner the exam.
    if (needsCheck && ProjectId && !(await this.passFaceCheck())) return
    if (!AdvanceSubmitEnable && !this.forced) return this.world.onTooEarly()
    return this.handIn()
  }

  /** After time-up the check is asked for until it passes. */
  private async passFaceCheck() {
    const wasAnnounced = this.checkOwed
    this.checkingFace = true
    const outcome = await this.world.checkFace(this.timeIsUp)
    this.checkingFace = false
    if (outcome === 'error' && !wasAnnounced) this.failedHandInChecks++
    this.checkEnded(outcome)
    if (outcome !== 'pass' && this.timeIsUp) this.retryIn(outcome === 'error' ? 0 : RETRY_SECONDS)
    return outcome === 'pass'
  }

  private async handIn() {
    if (this.ended || this.handingIn) return
    // A hand-in that cannot wait for an announced check counts it as failed.
    this.checkEnded('error')
    const { secondsUsed } = this
    this.handingIn = true
    const failure = await this.world.whileHandingIn(() => this.send())
    this.handingIn = false
    if (failure) this.handInFailed(failure.error)
    else this.finish(secondsUsed)
  }

  /** A hand-in without an answer is sent again: if the first has arrived, the server refuses it and tells why. */
  private async send() {
    const { submit, isClosed } = this.world.server
    try {
      await insist(async () => this.ended || submit(this.progress()))
    } catch (error) {
      if (!(await isClosed())) return { error }
    }
  }

  private handInFailed(error: unknown) {
    if (this.ended) return
    this.world.onFailure(error)
    const refused = isRefusal(error)
    if (!refused && !this.mayBeThrough) this.saveIn(RETRY_SECONDS)
    this.mayBeThrough ||= !refused
    this.handInOwed = this.forced
    if (this.handInOwed) this.retryIn(refused ? SAVE_SECONDS : RETRY_SECONDS)
  }

  private async askIfClosed() {
    const closed = await this.world.server.isClosed()
    if (closed) this.finish(this.secondsUsed)
    // The server can be reached, and yet no save tells the time.
    else if (closed === false && this.clock.ranOut) this.timeUp()
  }

  private finish(secondsUsed?: number) {
    if (this.ended) return
    this.stop()
    this.world.keep()
    this.world.onHandedIn(secondsUsed)
  }

  private retryIn(seconds: number) {
    clearTimeout(this.retryTimer)
    if (!this.ended) this.retryTimer = setTimeout(() => this.submit(), seconds * 1000)
  }
}
