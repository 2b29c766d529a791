import type { ReleaseList } from './releaseList'
import { absoluteUrl } from '../urls'

const SCRIPT = 'service-worker.js'

export interface PackageContent {
  html: string
  list: ReleaseList
  files: { path: string; hash: string; content: Blob }[]
}

/** What public/service-worker.js answers. */
interface Questions {
  update(): boolean
  hasTried(about: { name: string }): boolean
  refuse(about: { name: string }): void
  install(about: { name: string } & PackageContent): void
  isOnTrial(): boolean
  endTrial(): void
}

/** None under the development server. */
export const runningRelease = () => document.querySelector<HTMLMetaElement>('meta[name="release"]')?.content

/** Browsers have none over plain http. */
export const hasWorker = () => 'serviceWorker' in navigator

/** The worker that has served this page, unless it belongs to another site further up the address. */
export function servingWorker(): ServiceWorker | undefined {
  const worker = navigator.serviceWorker?.controller
  return worker?.scriptURL === absoluteUrl(SCRIPT) ? worker : undefined
}

async function activeWorker(): Promise<ServiceWorker> {
  const { active, installing, waiting } = await navigator.serviceWorker.register(SCRIPT)
  if (active) return active
  const worker = (installing ?? waiting)!
  return new Promise((resolve, reject) => {
    worker.addEventListener('statechange', () => {
      if (worker.state === 'activated') resolve(worker)
      if (worker.state === 'redundant') reject(new Error('The service worker did not start'))
    })
  })
}

export async function askWorker<Question extends keyof Questions>(
  question: Question,
  ...[about]: Parameters<Questions[Question]>
): Promise<ReturnType<Questions[Question]>> {
  const { port1, port2 } = new MessageChannel()
  const worker = servingWorker() ?? (await activeWorker())
  worker.postMessage({ question, release: runningRelease(), ...about }, [port2])
  const { data } = await new Promise<MessageEvent>((resolve) => (port1.onmessage = resolve))
  port1.close()
  if ('error' in data) throw new Error(data.error)
  return data.answer
}
