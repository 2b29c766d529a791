import { test as base, expect, type Page } from '@playwright/test'
import { startDeployment } from '../../demo/frame/deployment'
import type { Addresses } from '../../demo/frame/environment'
import { reset } from '../../demo/frame/store'
import { problems } from '../../demo/frame/traffic'
import { App } from './app'
import { steer, type Demo } from './demo'
import { phone } from './phone'

interface Fixtures {
  demo: Demo
  app: App
  /** A second phone, for what takes two. */
  otherApp: App
}

export const test = base.extend<Fixtures, { addresses: Addresses }>({
  addresses: [
    // eslint-disable-next-line no-empty-pattern -- Playwright reads a fixture's needs from this pattern.
    async ({}, use) => {
      const deployment = await startDeployment()
      await use(deployment.addresses)
      deployment.close()
    },
    { scope: 'worker' },
  ],

  demo: [
    async ({ addresses }, use) => {
      reset()
      await use(steer(addresses))
      expect(problems.all(), 'faults of the demo deployment').toEqual([])
    },
    { auto: true },
  ],

  app: async ({ page, demo }, use) => {
    const app = new App(page, demo.addresses)
    await use(app)
    expect(app.errors, 'page errors').toEqual([])
  },

  otherApp: async ({ browser, demo }, use) => {
    const app = new App(await browser.newPage(), demo.addresses)
    await use(app)
    await app.page.close()
    expect(app.errors, 'page errors on the other phone').toEqual([])
  },
})

let keptPage: Page | undefined

/** The tours' stops share one tab for each worker: opening a new one costs more than visiting a stop. */
export const tourTest = test.extend({
  app: async ({ browser, demo }, use, { errors }) => {
    const page = keptPage ?? (await browser.newPage(phone))
    keptPage = undefined
    page.setDefaultTimeout(10_000)
    const app = new App(page, demo.addresses)
    await use(app)
    expect(app.errors, 'page errors').toEqual([])

    // After a failure Playwright takes its screenshot and starts a new worker.
    if (errors.length) return
    if (app.ownsClock) return page.close()
    await app.quit()
    for (const event of ['pageerror', 'console', 'request', 'requestfinished', 'requestfailed', 'response']) {
      page.removeAllListeners(event)
    }
    keptPage = page
  },
})
