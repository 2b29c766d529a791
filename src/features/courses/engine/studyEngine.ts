import type { StudyTarget, StudyWare } from '@/api/courses'
import type { StudyListener, StudyServer, StudyTimer } from './contracts'
import { createStudyLog, type StudyLog } from './studyLog'

/** Records the study of one project. It never has two logs open, and only the newest start is heard of. */
export function createStudyEngine(
  target: StudyTarget,
  server: StudyServer,
  timer: StudyTimer,
  listener: StudyListener,
) {
  let log: StudyLog | undefined
  let newest = { ended: true }
  /** Settles when no log is being opened or closed. */
  let settled: Promise<unknown> = Promise.resolve()

  async function open(ware: StudyWare, start: typeof newest) {
    if (start.ended) return
    const onFailure = (failure: unknown) => start === newest && listener.onFailure(failure)
    try {
      const { LogId: logId } = await server.startStudy({ ...target, WareId: ware.WareId })
      if (!logId) throw new Error('The server opened no log')
      const opened = createStudyLog({
        target,
        ware,
        logId,
        server,
        timer,
        listener: { ...listener, onFailure },
      })
      if (start.ended) return await opened.close()
      log = opened
      listener.onOpen(ware)
    } catch (failure) {
      onFailure(failure)
    }
  }

  function end() {
    newest.ended = true
    settled = Promise.all([settled, log?.close()])
    log = undefined
  }

  function start(ware: StudyWare) {
    end()
    ware.CurrentStudySeconds = 0
    const mine = (newest = { ended: false })
    settled = settled.then(() => open(ware, mine))
  }

  return {
    start,
    end,
    play: () => log?.setPlaying(true),
    pause: () => log?.setPlaying(false),
    /** The learner has passed the check that `onCheck` demanded. */
    passCheck: () => void log?.passCheck(),
  }
}
