import type { StudyTarget, StudyWare } from '@/api/courses'
import type { StudyListener } from './contracts'
import type { Logbook } from './logbook'
import { createStudyLog, type StudyLog } from './studyLog'

/** Records the study of one project. It never has two logs open, and only the newest start is heard of. */
export function createStudyEngine(target: StudyTarget, logbook: Logbook, listener: StudyListener) {
  const { server, timer } = logbook
  let log: StudyLog | undefined
  let newest = { ended: true }

  async function open(chapter: StudyWare, start: typeof newest) {
    if (start.ended) return
    const onFailure = (failure: unknown) => start === newest && listener.onFailure(failure)
    try {
      const { LogId: logId } = await server.startStudy({ ...target, WareId: chapter.WareId })
      if (!logId) throw new Error('The server opened no log')
      const opened = createStudyLog({
        target,
        chapter,
        logId,
        server,
        timer,
        listener: { ...listener, onFailure },
      })
      if (start.ended) {
        opened.close()
        return await opened.closed
      }
      logbook.add((log = opened))
      // The saves of the log before may have added to it since the start.
      chapter.CurrentStudySeconds = 0
      listener.onOpen(chapter)
    } catch (failure) {
      onFailure(failure)
    }
  }

  function end() {
    newest.ended = true
    if (!log) return
    log.close()
    const { closed } = log
    logbook.queue(() => closed)
    log = undefined
  }

  function start(chapter: StudyWare) {
    end()
    chapter.CurrentStudySeconds = 0
    const mine = (newest = { ended: false })
    logbook.queue(() => open(chapter, mine))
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
