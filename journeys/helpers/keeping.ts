import { expect, type Page } from '@playwright/test'

/** The release that the next start gets from the phone, if any. */
export const nextStart = (page: Page) =>
  page.evaluate(async () => {
    const root = new URL('./', location.href).href
    const state = await (await caches.match(`${root}state?`))?.json()
    return state?.current as string | undefined
  })

/** The addresses of all files on the phone, each with its hash. */
export const keptFiles = (page: Page) =>
  page.evaluate(async () => {
    const stores = await Promise.all((await caches.keys()).map((name) => caches.open(name)))
    return (await Promise.all(stores.map((store) => store.keys()))).flat().map(({ url }) => url)
  })

const serverRelease = (page: Page) =>
  page.evaluate(async () => /name="release" content="(\w+)"/.exec(await (await fetch('./')).text())?.[1])

/** Waits until the phone has all of the server's release. */
export async function untilKept({ page }: { page: Page }) {
  const release = await serverRelease(page)
  await expect.poll(() => nextStart(page), { timeout: 120_000, intervals: [200] }).toBe(release)
}

/** As a phone does overnight. What the service worker has not stored is gone. */
export async function stopWorkers(page: Page) {
  const session = await page.context().newCDPSession(page)
  await session.send('ServiceWorker.enable')
  await session.send('ServiceWorker.stopAllWorkers')
}
