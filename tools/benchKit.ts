import { mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { resolve } from 'node:path'
import { chromium, type Browser } from '@playwright/test'
import { build } from 'vite'
import { startDeployment } from '../demo/frame/deployment'
import type { Addresses } from '../demo/frame/environment'
import { reset } from '../demo/frame/store'
import { App } from '../journeys/harness/app'
import { steer } from '../journeys/harness/demo'
import { launchOptions, phone } from '../journeys/harness/phone'

const RUNS = 5
const SLOW_NETWORK = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 94_000 }

async function newPhone(browser: Browser, addresses: Addresses, slow = true) {
  const page = await browser.newPage({ ...phone, reducedMotion: 'no-preference' })
  const session = await page.context().newCDPSession(page)
  await session.send('Network.enable')
  if (slow) {
    await session.send('Network.emulateNetworkConditions', SLOW_NETWORK)
    await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  }
  // tsx names functions through this helper, also those that are sent to the page.
  await page.addInitScript('window.__name = (fn) => fn')

  const loaded: { url: string; bytes: number }[] = []
  const urls = new Map<string, string>()
  session.on('Network.requestWillBeSent', ({ requestId, request }) => urls.set(requestId, request.url))
  session.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    loaded.push({ url: urls.get(requestId) ?? '', bytes: encodedDataLength })
  })

  return {
    page,
    app: new App(page, addresses),
    demo: steer(addresses),
    /** The compressed KB that have arrived so far, of all addresses or of the matching ones. */
    kilobytes: (pattern = /./) =>
      loaded.reduce((sum, { url, bytes }) => sum + (pattern.test(url) ? bytes : 0), 0) / 1024,
    /** Waits for an element, and gives the ms since the document began to load. */
    async timeUntil(selector: string) {
      const found = await page.waitForFunction(
        (css) => document.querySelector(css) && performance.now(),
        selector,
      )
      return Number(await found.jsonValue())
    },
  }
}

/** Builds a page of its own from this entry script, as the app is built, and returns its path on the deployment. */
async function buildPage(name: string, script: string) {
  const root = resolve('.cache/bench', name)
  mkdirSync(root, { recursive: true })
  writeFileSync(`${root}/main.ts`, script)
  writeFileSync(
    `${root}/index.html`,
    '<!doctype html><meta name="viewport" content="width=device-width"><link rel="icon" href="data:,">' +
      '<div id="app"></div><script type="module" src="./main.ts"></script>',
  )
  await build({
    mode: 'demo',
    logLevel: 'error',
    build: {
      outDir: 'dist/bench',
      emptyOutDir: false,
      copyPublicDir: false,
      rollupOptions: { input: `${root}/index.html` },
    },
  })
  return `bench/.cache/bench/${name}/index.html`
}

export async function startBench() {
  // Attended, so that replies are compressed as a real server's are.
  const deployment = await startDeployment({ attended: true })
  const browser = await chromium.launch(launchOptions())
  type Phone = Awaited<ReturnType<typeof newPhone>>

  const bench = {
    addresses: deployment.addresses,
    page: async (name: string, script: string) => deployment.addresses.app + (await buildPage(name, script)),

    /** For counting rather than timing. */
    fastPhone: () => (reset(), newPhone(browser, deployment.addresses, false)),

    /** Measures five times, each on a new slow phone and fresh demo data, and gives each figure's median. */
    async median<Name extends string>(measure: (phone: Phone) => Promise<Record<Name, number>>) {
      const runs: Record<Name, number>[] = []
      while (runs.length < RUNS) {
        reset()
        const each = await newPhone(browser, deployment.addresses)
        runs.push(await measure(each))
        await each.page.close()
      }
      const middle = (name: Name) => runs.map((run) => run[name]).sort((a, b) => a - b)[Math.floor(RUNS / 2)]
      const names = Object.keys(runs[0]!) as Name[]
      return Object.fromEntries(names.map((name) => [name, middle(name)])) as Record<Name, number>
    },
  }

  async function close() {
    await browser.close()
    deployment.close()
    rmSync('dist/bench', { recursive: true, force: true })
  }

  return { bench, close }
}

export type BenchLine = (
  bench: Awaited<ReturnType<typeof startBench>>['bench'],
) => Promise<{ text: string; met: boolean }>
