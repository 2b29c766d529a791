import { expect, type Page } from '@playwright/test'

/** Runs in the page: whether the service worker has all of the running release. */
async function isKept() {
  const root = new URL('./', location.href).href
  const state = await (await caches.match(`${root}state`))?.json()
  return state?.kept?.release === document.querySelector<HTMLMetaElement>('meta[name="release"]')?.content
}

/** Waits for the end of the background fetch. */
export async function untilKept({ page }: { page: Page }) {
  await expect.poll(() => page.evaluate(isKept), { timeout: 50_000, intervals: [200] }).toBe(true)
}
