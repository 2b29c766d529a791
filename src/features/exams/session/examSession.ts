import type { UserAnswer } from '@/api/answering'
import { UNLIMITED_LEAVES, type ExamAnswerSettings, type ExamProgress } from '@/api/exams'
import type { FaceOutcome } from '@/features/face'
import type { Unsaved } from './unsaved'

export const SAVE_SECONDS = 30
/** Between the tries of what cannot wait for the next save: the first save, and a forced hand-in. */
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
  /** Keeps on the phone what the server may not have; nothing once there is none. */
  keep(unsaved?: Unsaved): void
  server: {
    save(progress: ExamProgress): Promise<{ RemainSecond?: number | null } | null>
    submit(progress: ExamProgress): Promise<unknown>
    /** Whether the attempt is handed in already: by a request whose reply was lost, or by the server itself. */
    isClosed(): Promise<boolean>
  }
  /** Its owner calls `timeUp` when it runs out. */
  clock: { getTime(): number; countDown(seconds: number): void }
  /** A `fixed` check cannot be dismissed. */
  checkFace(fixed: boolean): Promise<FaceOutcome>
  onTooEarly(): void
  onFailure(error: unknown): void
  onHandedIn(secondsUsed: number): void
}

type Timer = ReturnType<typeof setTimeout> | undefined

/** The rules of one attempt, from the moment its questions are there until it is handed in. */
export class ExamSession {
  private readonly rules: SessionRules
  private readonly world: SessionWorld
  private leaves: number
  private faceFailures: number
  /** A hand-in's failed check is no incident by itself; it goes on record with the next random check that fails. */
  private failedHandInChecks = 0
  /** As the server last told them. */
  private toldSeconds?: number
  private timeIsUp = false
  private checkingFace = false
  private sending = false
  /** A forced hand-in has failed: it has met every rule, and only waits to get through. */
  private owed = false
  private ended = false
  private newestSave = 0
  private confirmed?: Unsaved
  private saveTimer: Timer
  private retryTimer: Timer

  constructor(rules: SessionRules, world: SessionWorld) {
    this.rules = rules
    this.world = world
    this.leaves = rules.AlreadyMoveOutTimes ?? 0
    this.faceFailures = rules.FaceAuthAbnormal ?? 0
  }

  /** How many more leaves hand the attempt in. */
  get leavesLeft() {
    const limit = this.rules.MoveOutTimes ?? UNLIMITED_LEAVES
    return limit <= UNLIMITED_LEAVES ? Infinity : Math.max(limit, 1) - this.leaves
  }

  private get forced() {
    return this.timeIsUp || this.leavesLeft <= 0
  }

  private progress(): ExamProgress {
    return {
      Answers: this.world.answers(),
      WorkId: this.world.workId,
      MoveOutTimes: this.leaves,
      FaceAuthAbnormal: this.faceFailures,
    }
  }

  /** Reopening an attempt does not get around its leave limit. */
  start() {
    if (this.leavesLeft <= 0) void this.send()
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
    const saved = new Set(this.confirmed?.Answers)
    const Answers = this.world.answers().filter((answer) => !saved.has(answer))
    const allSaved = !Answers.length && this.leaves === this.confirmed?.MoveOutTimes
    this.world.keep(allSaved ? undefined : { Answers, MoveOutTimes: this.leaves })
  }

  /** Only the newest save sets the clock and arms the next, whether it succeeds or not. */
  async save() {
    if (this.ended) return
    clearTimeout(this.saveTimer)
    const mine = ++this.newestSave
    const progress = this.progress()
    const reply = await this.world.server.save(progress).catch(() => undefined)
    if (this.ended || mine !== this.newestSave) return
    if (reply) {
      this.confirmed = progress
      this.keepUnsaved()
      if (reply.RemainSecond != null) this.setClock(reply.RemainSecond)
    }
    const seconds = this.toldSeconds === undefined ? RETRY_SECONDS : SAVE_SECONDS
    this.saveTimer = setTimeout(() => this.save(), seconds * 1000)
  }

  private setClock(seconds: number) {
    const isNews = this.toldSeconds === undefined || (seconds !== 0 && seconds !== this.toldSeconds)
    this.toldSeconds = seconds
    if (isNews && !this.timeIsUp) this.world.clock.countDown(seconds)
  }

  /** The learner has left the app. */
  leave() {
    this.leaves++
    this.keepUnsaved()
    if (this.leavesLeft <= 0) void this.send()
    void this.save()
  }

  randomCheckFailed() {
    // A hand-in that waits for the same check hears of it, too.
    if (this.checkingFace) return
    this.faceFailures += 1 + this.failedHandInChecks
    this.failedHandInChecks = 0
  }

  timeUp() {
    if (this.timeIsUp) return
    this.timeIsUp = true
    void this.handIn()
  }

  async handIn(): Promise<void> {
    if (this.ended || this.sending || this.checkingFace) return
    if (this.owed || this.leavesLeft <= 0) return this.send()

    const { IsFaceAuth, FaceAuthSumbitEnable, ProjectId, AdvanceSubmitEnable } = this.rules
    // Without a project no check can open, and that must not cost the learner the exam.
    if (IsFaceAuth && FaceAuthSumbitEnable && ProjectId && !(await this.passFaceCheck())) return
    if (!AdvanceSubmitEnable && !this.forced) return this.world.onTooEarly()
    return this.send()
  }

  /** After time-up the check is asked for until it passes. */
  private async passFaceCheck() {
    this.checkingFace = true
    const outcome = await this.world.checkFace(this.timeIsUp)
    this.checkingFace = false
    if (outcome === 'error') this.failedHandInChecks++
    if (outcome !== 'pass' && this.timeIsUp) this.retryIn(outcome === 'error' ? 0 : RETRY_SECONDS)
    return outcome === 'pass'
  }

  private async send() {
    if (this.ended || this.sending) return
    const { server, clock } = this.world
    const secondsUsed = this.toldSeconds === undefined ? 0 : this.rules.ExamTime - clock.getTime()
    this.sending = true
    const through = await server.submit(this.progress()).then(
      () => true,
      (error) => this.closedDespite(error),
    )
    this.sending = false
    if (this.ended) return
    if (through) {
      this.stop()
      this.world.keep()
      this.world.onHandedIn(Math.max(secondsUsed, 0))
    } else if (this.forced) {
      this.owed = true
      this.retryIn(RETRY_SECONDS)
    }
  }

  private async closedDespite(error: unknown) {
    const closed = await this.world.server.isClosed().catch(() => false)
    if (!closed && !this.ended) this.world.onFailure(error)
    return closed
  }

  private retryIn(seconds: number) {
    clearTimeout(this.retryTimer)
    if (!this.ended)
      this.retryTimer = setTimeout(() => (this.owed ? this.send() : this.handIn()), seconds * 1000)
  }
}
