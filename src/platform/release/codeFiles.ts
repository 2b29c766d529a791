import { httpDownload, isSuccess, NETWORK_TIMEOUT } from '../http'
import { absoluteUrl } from '../urls'
import { SCRIPT_END } from './releaseList'
import { runningRelease, servingWorker } from './worker'

/** The first download, which later code names among its needs too. */
const atStart = [...document.querySelectorAll<HTMLScriptElement | HTMLLinkElement>('script, link')].map(
  (element) => ('src' in element ? element.src : element.href),
)
const arrivals = new Map<string, Promise<unknown>>()

/** The phone has the whole release, and the service worker brings it. The development server is at hand as well. */
async function isAtHand() {
  const release = runningRelease()
  const page = `${absoluteUrl('index.html')}?${release}`
  return !release || (!!servingWorker() && !!(await caches.match(page).catch(() => {})))
}

/** Nothing when it is not on the server; some answer every unknown address with the front page. */
async function download(address: string) {
  const { status, body } = await httpDownload(address)
  return isSuccess(status) && !body.type.includes('html') ? body : undefined
}

const isWhole = async (file: Blob) =>
  file.type.includes('css') || (await file.slice(-SCRIPT_END.length).text()) === SCRIPT_END

async function fetchFile(address: string) {
  // Whatever a page has downloaded by itself, Chrome compiles anew at every start.
  if (await isAtHand()) return
  const file = await download(address)
  if (file && (await isWhole(file))) return
  // What came in the middle of an upload the browser would keep for a year.
  const signal = AbortSignal.timeout(NETWORK_TIMEOUT)
  await (await fetch(address, { cache: 'reload', signal })).blob()
  if (!(await download(address))) throw new Error(`${address} is not on the server`)
}

function applyStyles(href: string) {
  const link = Object.assign(document.createElement('link'), { rel: 'stylesheet', href })
  return new Promise((resolve, reject) => {
    link.onload = resolve
    link.onerror = reject
    document.head.append(link)
  })
}

function once(step: string, run: () => Promise<unknown>) {
  const forget = (error: unknown) => {
    arrivals.delete(step)
    throw error
  }
  if (!arrivals.has(step)) arrivals.set(step, run().catch(forget))
  return arrivals.get(step)
}

/**
 * The build sends every `import()` through here. A browser never asks again for a module that has failed once,
 * and waits for one without end: so the files are downloaded first, and imported from its cache.
 */
export async function importCode<Code>(load: () => Promise<Code>, files: string[] = [], importer?: string) {
  const addresses = files
    .map((file) => new URL(file, importer).href)
    .filter((file) => !atStart.includes(file))
  await Promise.all(addresses.map((address) => once(address, () => fetchFile(address))))
  // In their order, in which a page's rules follow those of its components.
  const sheets = addresses.filter((address) => address.endsWith('.css'))
  const styled = sheets.map((sheet) => once(`apply ${sheet}`, () => applyStyles(sheet)))
  const [code] = await Promise.all([load(), ...styled])
  return code
}
