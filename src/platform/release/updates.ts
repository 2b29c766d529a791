import { promiseTimeout } from '@vueuse/core'
import { askWorker, hasWorker, servingWorker } from './worker'

export const appManifest = { name: 'Oskavel培训', versionName: '4.1', versionCode: 2024082201 } as const

/**
 * Starts the app afresh, on the page in front. Without a network that could trade the app for the browser's
 * error page, so the app stays.
 */
export function restartApp(): void {
  if (navigator.onLine) location.reload()
}

/** A little longer than the worker waits for the server. */
const WORKER_PATIENCE = 6000

/** The page came from the phone, and the server has since turned out to have a new release or new settings. */
export async function isOutdated(): Promise<boolean> {
  if (!servingWorker()) return false
  const silence = promiseTimeout(WORKER_PATIENCE).then(() => false)
  return Promise.race([askWorker('isOutdated').catch(() => false), silence])
}

export const canInstallPackages = hasWorker

/** A package that is mended under its old version is another package. */
const nameOf = (version: string, digest = '') => `${version} ${digest.toLowerCase()}`

/** False for the package that runs, and for one that has proved useless. */
export async function isWorthInstalling(version: string, digest?: string): Promise<boolean> {
  return !(await askWorker('hasTried', { name: nameOf(version, digest) }))
}

/** The next start runs the package. A failure at any point leaves the running version in place. */
export async function installPackage(zip: Blob, version: string, digest?: string): Promise<void> {
  const { checkDigest, unpackPackage } = await import('./uiPackage')
  const name = nameOf(version, digest)
  const bytes = new Uint8Array(await zip.arrayBuffer())
  await checkDigest(bytes, digest)
  try {
    await askWorker('install', { name, ...unpackPackage(bytes) })
  } catch (error) {
    // It arrived as it was sent: another download would fail alike, and keep the learner out for good.
    await askWorker('refuse', { name })
    throw error
  }
}

/** A package that has just been installed stays only if it gets here, and passes `test`. */
export async function confirmPackage(test: () => Promise<unknown>): Promise<void> {
  if (!servingWorker() || !(await askWorker('isOnTrial'))) return
  await test()
  await askWorker('endTrial')
}
