import type { StudyWare } from '@/api/courses'
import type { StudyServer, StudyTimer } from './contracts'
import type { StudyLog } from './studyLog'

/** How long a call is waited for. Some never settle. */
const PATIENCE_SECONDS = 20

export type Logbook = ReturnType<typeof createLogbook>

/**
 * One learner's study logs, whichever page has opened them. A page may be gone before its last saves are, and the
 * server refuses those once another log has opened.
 */
export function createLogbook(server: StudyServer, timer: StudyTimer) {
  const logs = new Set<StudyLog>()
  let settled: Promise<unknown> = Promise.resolve()
  let unsettled = 0

  const withPatience =
    <In, Out>(call: (data: In) => Promise<Out>) =>
    (data: In) =>
      new Promise<Out>((resolve, reject) => {
        // Ticks are counted, so that a phone that wakes still finds its reply.
        let waited = 0
        const stop = timer.every(1000, () => {
          if (++waited < PATIENCE_SECONDS) return
          stop()
          reject(new Error('The server does not answer'))
        })
        call(data).then(resolve, reject).finally(stop)
      })

  return {
    timer,
    server: {
      startStudy: withPatience(server.startStudy),
      saveStudyLog: withPatience(server.saveStudyLog),
      debLocking: withPatience(server.debLocking),
    },

    /** Resolves when the logs that are now being opened or closed are so. */
    settled: () => settled,

    /** Opens or closes a log once those before it are settled; at once when they are, for the lesson comes first. */
    queue(work: () => Promise<void>) {
      settled = (unsettled++ ? settled.then(work) : work()).finally(() => unsettled--)
    },

    add(log: StudyLog) {
      logs.add(log)
      void log.closed.then(() => logs.delete(log))
    },

    /** A chapter's played seconds that the server has yet to confirm. */
    unconfirmed({ WareId }: StudyWare) {
      const own = [...logs].filter(({ chapter }) => chapter.WareId === WareId)
      return own.reduce((seconds, log) => seconds + log.unconfirmed(), 0)
    },

    /** The app is being hidden or unloaded. */
    closeAtOnce: () => logs.forEach((log) => log.closeAtOnce()),
  }
}
