import type { SaveStudyLogReply, StudyLogRef, StudyLogSave, StudyTarget, StudyWare } from '@/api/courses'

export interface StudyServer {
  startStudy(data: StudyTarget & { WareId: string }): Promise<{ LogId: string }>
  saveStudyLog(data: StudyLogSave): Promise<SaveStudyLogReply | null>
  debLocking(data: StudyLogRef): Promise<{ IsOk: boolean; Retry?: SaveStudyLogReply | null }>
}

export interface StudyTimer {
  /** Milliseconds on a clock that the user cannot set. */
  now(): number
  /** Returns what stops it. */
  every(ms: number, tick: () => void): () => void
  wait(ms: number): Promise<void>
}

export interface StudyListener {
  /** A log is open, and paused until `play`. */
  onOpen(ware: StudyWare): void
  /** The chapter's `AlreadyStudyTime` has changed. */
  onCredit(): void
  /** The study is paused until `passCheck` has succeeded. `failure` is why a passed check did not count. */
  onCheck(failure?: unknown): void
  /** The server counts again, from the next `play`. */
  onRelease(): void
  /** A check was left unanswered, and the log is over. */
  onTimeout(): void
  /** These seconds were played but not credited. Their log may have been over for a while. */
  onLoss(ware: StudyWare, seconds: number): void
  /** The log is over, or never opened. */
  onFailure(failure: unknown): void
}

export const realTimer: StudyTimer = {
  now: () => performance.now(),
  every(ms, tick) {
    const interval = setInterval(tick, ms)
    return () => clearInterval(interval)
  },
  wait: (ms) => new Promise((resolve) => setTimeout(resolve, ms)),
}
