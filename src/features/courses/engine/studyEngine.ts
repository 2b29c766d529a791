import type { StudyTarget, StudyWare } from '@/api/courses'
import type { StudyListener } from './contracts'
import type { StudyLine } from './studyLine'
import { createStudyLog, type StudyLog } from './studyLog'

/** Records the study of one project. It never has two logs open, and only the newest start is heard of. */
export function createStudyEngine(target: StudyTarget, line: StudyLine, listener: StudyListener) {
  const { server, timer } = line
  let log: StudyLog | undefined
  let newest = { ended: true }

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
      if (start.ended) {
        opened.close()
        return await opened.closed
      }
      line.add((log = opened))
      // The saves of the log before may have added to it since the start.
      ware.CurrentStudySeconds = 0
      listener.onOpen(ware)
    } catch (failure) {
      onFailure(failure)
    }
  }

  function end() {
    newest.ended = true
    if (!log) return
    log.close()
    const { closed } = log
    line.queue(() => closed)
    log = undefined
  }

  function start(ware: StudyWare) {
    end()
    ware.CurrentStudySeconds = 0
    const mine = (newest = { ended: false })
    line.queue(() => open(ware, mine))
  }

  return {
    start,
    end,
    play: () => log?.setPlaying(true),
    pause: () => log?.setPlaying(false),
    /** The learner has passed the check that `onCheck` demanded. */
    passCheck: async () => log?.passCheck(),
  }
}
