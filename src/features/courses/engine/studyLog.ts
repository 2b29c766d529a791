import { StudyStatus, type SaveStudyLogReply, type StudyTarget, type StudyWare } from '@/api/courses'
import type { StudyListener, StudyServer, StudyTimer } from './contracts'
import { SAVE_SECONDS, Stopwatch } from './stopwatch'

interface LogSetup {
  target: StudyTarget
  ware: StudyWare
  logId: string
  server: StudyServer
  timer: StudyTimer
  listener: StudyListener
}

export type StudyLog = ReturnType<typeof createStudyLog>

/** One open log: it reports its time at every change of state and every ten seconds, and heeds the server's checks. */
export function createStudyLog({ target, ware, logId, server, timer, listener }: LogSetup) {
  const stopwatch = new Stopwatch(timer.now)
  let state: 'open' | 'checking' | 'over' = 'open'
  let verifyKey = 0

  const reference = () => ({ ...target, WareId: ware.WareId, LogId: logId, VerifyKey: verifyKey })

  const stopTicking = timer.every(1000, () => {
    if (stopwatch.read() >= SAVE_SECONDS)
      void save(stopwatch.playing ? StudyStatus.Playing : StudyStatus.Paused)
  })

  function stop() {
    state = 'over'
    stopTicking()
  }

  function credit(seconds: number) {
    if (!seconds) return
    ware.AlreadyStudyTime += seconds
    ware.CurrentStudySeconds = Math.max(0, (ware.CurrentStudySeconds ?? 0) + seconds)
    listener.onCredit()
  }

  /** Resolves to whether the server took it. */
  async function save(status: StudyStatus): Promise<boolean> {
    const { seconds, played } = stopwatch.lap(status === StudyStatus.Playing)
    credit(played)
    try {
      heed(await server.saveStudyLog({ ...reference(), Timed: seconds, StudyStatus: status }))
      return true
    } catch (failure) {
      // It is not sent again: a save whose reply got lost would count twice.
      credit(-played)
      stop()
      listener.onLoss(ware, played + stopwatch.lap(false).played)
      listener.onFailure(failure)
      return false
    }
  }

  function heed(reply?: SaveStudyLogReply | null) {
    if (!reply || state === 'over') return
    if (reply.VerifyTimeout) {
      stop()
      return listener.onTimeout()
    }
    const key = reply.VerifyKey || 0
    // The late reply to an earlier save must not make a pending check forget its key.
    if (key === verifyKey || (!key && state === 'checking')) return
    verifyKey = key
    if (!key || !(reply.IsVerify || reply.IsVerifyFace) || state === 'checking') return
    setPlaying(false)
    state = 'checking'
    listener.onCheck()
  }

  function setPlaying(playing: boolean) {
    if (state === 'open' && playing !== stopwatch.playing)
      void save(playing ? StudyStatus.Playing : StudyStatus.Paused)
  }

  const checking = () => state === 'checking'

  async function passCheck() {
    if (!checking()) return
    try {
      const { IsOk, Retry } = await server.debLocking(reference())
      if (!IsOk) heed(Retry)
      if (!checking()) return
      if (!IsOk) return listener.onCheck()
      state = 'open'
      listener.onRelease()
    } catch (failure) {
      if (checking()) listener.onCheck(failure)
    }
  }

  /** Sends the closing save at once; resolves when the next log may open. */
  async function close() {
    if (state === 'over') return
    stop()
    await timer.wait((await save(StudyStatus.Ended)) ? 100 : 300)
  }

  return { setPlaying, passCheck, close }
}
