import { StudyStatus, type SaveStudyLogReply, type StudyTarget, type StudyWare } from '@/api/courses'
import type { StudyListener, StudyServer, StudyTimer } from './contracts'
import { createPresenceCheck } from './presenceCheck'
import { SAVE_SECONDS, Stopwatch } from './stopwatch'

/** How long a save may be under way before the player waits for it. What is played meanwhile would be lost with it. */
const RUN_ON_SECONDS = 10

const { Playing, Paused, Ended } = StudyStatus

interface LogSetup {
  target: StudyTarget
  chapter: StudyWare
  logId: string
  server: StudyServer
  timer: StudyTimer
  listener: StudyListener
}

export type StudyLog = ReturnType<typeof createStudyLog>

/**
 * One open log: it reports its time at every change of state and every ten seconds.
 *
 * The server credits a save's seconds only when the save before it said "playing". So one save is under way at a
 * time, and the next is made up when that one is answered, of all that has happened meanwhile.
 */
export function createStudyLog({ target, chapter, logId, server, timer, listener }: LogSetup) {
  const stopwatch = new Stopwatch(timer.now)
  let open = true
  let failed = false
  let waiting = false
  /** What the latest save said. */
  let status: StudyStatus = Paused
  /** Played seconds that have been sent and not credited. */
  let sent = 0
  /** While a save is unanswered. It resolves to false when the server may not have left the paused state. */
  let underWay: Promise<boolean> | undefined
  /** For how many seconds it has been. */
  let unanswered = 0
  let onClosed: (pause: Promise<void>) => void
  /** Resolves when the next log may open. */
  const closed = new Promise<void>((resolve) => (onClosed = resolve))

  const reference = () => ({ ...target, WareId: chapter.WareId, LogId: logId, VerifyKey: check.key })
  const check = createPresenceCheck({
    report: () => server.debLocking(reference()),
    onCheck(failure) {
      stopwatch.playing = false
      if (open) listener.onCheck(failure)
    },
    onRelease: () => open && listener.onRelease(),
    onDeadEnd: () => open && listener.onFailure(new Error('The server keeps the study locked')),
    onTimeout() {
      if (!open) return
      fail()
      step()
      listener.onTimeout()
    },
  })
  const stopTicking = timer.every(1000, () => {
    unanswered++
    // A stopwatch that is not read for long takes it for sleep.
    played()
    step()
  })

  const played = () => stopwatch.read('played')
  const unconfirmed = () => sent + played()
  const counted = () => (status === Playing ? 'played' : 'paused')

  function nextStatus() {
    const playedLeft = played() > (status === Playing ? SAVE_SECONDS : 0)
    // To wait is not to pause. Under a check the server credits nothing that says "playing".
    if ((stopwatch.playing || waiting || playedLeft) && !check.pending) return Playing
    return open ? Paused : Ended
  }

  /** Does what is due: after every second, change of state and reply. */
  function step() {
    if (!underWay && (failed || status === Ended)) return finish()
    if (!underWay && (nextStatus() !== status || stopwatch.read(counted()) >= SAVE_SECONDS))
      send(nextStatus())
    if (open && mustWait() !== waiting) listener.onWait((waiting = !waiting))
  }

  function mustWait() {
    if (!underWay || check.pending) return false
    // Once it stands still, it waits until one save can take what is left.
    if (waiting) return unanswered > RUN_ON_SECONDS || played() > SAVE_SECONDS
    // A player that the learner has paused is not made to wait, for it would start afterwards.
    return stopwatch.playing && unanswered > RUN_ON_SECONDS
  }

  function send(StudyStatus: StudyStatus) {
    const wasPlaying = status === Playing
    const Timed = stopwatch.take(counted())
    const earned = wasPlaying ? Timed : 0
    sent += earned
    status = StudyStatus
    unanswered = 0
    const answered = server.saveStudyLog({ ...reference(), Timed, StudyStatus }).then(heed, refused)
    const mine = Promise.all([answered, underWay ?? true]).then(([taken, inOrder]) => {
      if (taken && inOrder) credit(earned)
      if (underWay === mine) {
        underWay = undefined
        step()
      }
      return taken || wasPlaying
    })
    underWay = mine
  }

  function heed(reply: SaveStudyLogReply | null) {
    check.heed(reply)
    return !reply?.VerifyTimeout
  }

  // It is not sent again: a save whose reply got lost would count twice.
  function refused(failure: unknown) {
    fail()
    listener.onFailure(failure)
    return false
  }

  function credit(seconds: number) {
    if (!seconds) return
    sent -= seconds
    chapter.AlreadyStudyTime += seconds
    chapter.CurrentStudySeconds = (chapter.CurrentStudySeconds ?? 0) + seconds
    listener.onCredit()
  }

  function stop() {
    if (!open) return
    open = waiting = stopwatch.playing = false
    stopTicking()
    listener.onClosing(chapter, unconfirmed())
  }

  function fail() {
    failed = true
    stop()
  }

  function finish() {
    listener.onClosed(chapter, unconfirmed())
    onClosed(timer.wait(failed ? 300 : 100))
  }

  return {
    chapter,
    closed,
    unconfirmed,
    passCheck: check.pass,

    setPlaying(playing: boolean) {
      if (!open || check.pending) return
      stopwatch.playing = playing
      step()
    },

    close() {
      if (!open) return
      stop()
      step()
    },

    /** The app may be gone in a moment, so the closing save does not wait its turn, unless it has nothing to bring. */
    closeAtOnce() {
      stop()
      if (!failed && status !== Ended && (!underWay || (status === Playing && played()))) send(Ended)
    },
  }
}
