import { NETWORK_TIMEOUT } from '../http'
import { quietLine } from './quietLine'
import { listPath, type ReleaseList } from './releaseList'
import { readStorage, writeStorage } from '../storage'
import { askWorker, hasWorker, runningRelease } from './worker'

/** Few enough to leave the learner most of the line, and of the browser's six connections. */
const AT_ONCE = 3
const CACHED_RELEASE = 'kv-cached-release'

async function fetchQuietly(path: string) {
  await quietLine()
  return fetch(path, { priority: 'low', signal: AbortSignal.timeout(NETWORK_TIMEOUT) })
}

async function fetchAll(paths: string[]) {
  const left = paths.values()
  async function lane() {
    for (const path of left) await (await fetchQuietly(path)).blob()
  }
  await Promise.all(Array.from({ length: AT_ONCE }, lane))
}

/**
 * Fetches what the phone lacks of the running release, in the pauses between the learner's own requests.
 * The service worker keeps it as it passes; without one, the browser's cache does. Rejects when the network fails.
 */
export async function keepFiles(loadCode: () => Promise<unknown>): Promise<void> {
  const release = runningRelease()
  const reply = release && (await fetchQuietly(listPath(release)))
  // No list: the server has gone on to another release, which the next start finds.
  if (!reply || reply.status === 404) return
  const { ahead } = (await reply.json()) as ReleaseList
  await loadCode()

  const missing = hasWorker() && (await askWorker('beginKeeping').catch(() => undefined))
  if (missing) {
    await fetchAll(missing)
    await askWorker('endKeeping')
  } else if (readStorage(CACHED_RELEASE) !== release) {
    await fetchAll(Object.keys(ahead))
    writeStorage(CACHED_RELEASE, release, { lasting: true })
  }
}
