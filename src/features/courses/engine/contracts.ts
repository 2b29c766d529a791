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
  onOpen(chapter: StudyWare): void
  /** The server has confirmed seconds, and the chapter's `AlreadyStudyTime` has grown. */
  onCredit(): void
  /** While `waiting`, the player must stand still: the server is silent, and what is played would be lost. */
  onWait(waiting: boolean): void
  /** The study is paused until `passCheck` has succeeded. `failure` is why a passed check did not count. */
  onCheck(failure?: unknown): void
  /** The server counts again, from the next `play`. */
  onRelease(): void
  /** A check was left unanswered, and the log is over. */
  onTimeout(): void
  /** A log counts no more, and these played seconds are not confirmed yet. The app may be gone before `onClosed`. */
  onClosing(chapter: StudyWare, unconfirmed: number): void
  /** Its last save has been answered or given up, and these played seconds were not credited. */
  onClosed(chapter: StudyWare, lost: number): void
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
