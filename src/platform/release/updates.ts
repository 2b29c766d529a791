import { quietLine } from './quietLine'
import { askWorker, hasWorker, runningRelease, servingWorker } from './worker'

export const appManifest = { name: 'Oskavel培训', versionName: '4.1', versionCode: 2024082201 } as const

/**
 * Starts the app afresh, on the page in front. Without a network that could trade the app for the browser's
 * error page, so the app stays.
 */
export function restartApp(): void {
  if (navigator.onLine) location.reload()
}

/**
 * Loads the rest of the running release's code, and has the server's release fetched for the next start, in the pauses
 * between the learner's own requests. Rejects when the network fails; another call goes on from there.
 */
export async function keepUpToDate(loadCode: () => Promise<unknown>): Promise<void> {
  if (!runningRelease()) return
  await quietLine()
  await loadCode()
  while (hasWorker() && (await askWorker('update'))) await quietLine()
}

export const canInstallPackages = hasWorker

/** A package that is mended under its old version is another package. */
const nameOf = (version: string, digest = '') => `${version} ${digest.toLowerCase()}`

const failuresKey = (name: string) => `kv-failed-package ${name}`
const failuresOf = (name: string) => Number(sessionStorage.getItem(failuresKey(name)))

/** After its second failure the app goes on without a package, until it is opened anew. */
export function noteFailedPackage(version: string, digest?: string): void {
  const name = nameOf(version, digest)
  sessionStorage.setItem(failuresKey(name), String(failuresOf(name) + 1))
}

/** False for the package that runs, for one that has proved useless, and for one that failed twice just now. */
export async function isWorthInstalling(version: string, digest?: string): Promise<boolean> {
  const name = nameOf(version, digest)
  return failuresOf(name) < 2 && !(await askWorker('hasTried', { name }))
}

/** The next start runs the package. A failure at any point leaves the running version in place. */
export async function installPackage(zip: Blob, version: string, digest?: string): Promise<void> {
  const { checkDigest, unpackPackage } = await import('./uiPackage')
  const name = nameOf(version, digest)
  const bytes = new Uint8Array(await zip.arrayBuffer())
  let isAsSent = failuresOf(name) > 0
  try {
    await checkDigest(bytes, digest)
    isAsSent = true
    await askWorker('install', { name, ...unpackPackage(bytes) })
  } catch (error) {
    // Another download would fail alike, every day.
    if (isAsSent) await askWorker('refuse', { name })
    throw error
  }
}

/** A new release, be it from a package or from the server, stays only if it gets here and passes `test`. */
export async function confirmRelease(test: () => Promise<unknown>): Promise<void> {
  if (!servingWorker() || !(await askWorker('isOnTrial'))) return
  await test()
  await askWorker('endTrial')
}
