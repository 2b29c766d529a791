import { expect } from '@playwright/test'
import { reset } from '../../demo/frame/store'
import type { Failure } from '../../demo/frame/traffic'
import { ENTRY_PAGE } from '../../src/core/navigation/routeTable'
import type { App } from './app'
import { findBlemishes } from './blemishes'
import { tourTest as test } from './fixtures'
import { loadTours, prepare } from './stops'

/** The first two reach a page alike, so each page meets one of them. */
const REJECTIONS: [name: string, Failure][] = [
  ['HTTP 500', 500],
  ['a dropped connection', 'drop'],
]
const DATA_NULL: [name: string, Failure] = ['Data null', { data: null }]

// All but the start-up chain's own requests, without which no page would open.
const DATA_REQUESTS =
  /^(?!.*(GetServerInfo|GetEncryptKey|GetClientVersion|GetAgreementList|IsNeedTwoStepAuth|IsNeedChangePassword)$)/i

async function expectNothingBusy({ page }: App) {
  const busy = async () => (await page.evaluate(findBlemishes)).filter(({ kind }) => kind === 'busy')
  await expect.poll(busy, { message: 'loading states that do not end' }).toEqual([])
}

/** The page may ask first, or tell of the failure in a dialog; its last button is the one that goes on. */
async function expectBackToLeave(app: App) {
  const depth = () => app.page.locator('section.page').count()
  const before = await depth()
  if (before === 1) return
  await expect(async () => {
    const button = app.dialog.getByRole('button').last()
    if ((await depth()) >= before) await ((await button.count()) ? button.tap({ timeout: 1000 }) : app.back())
    await expect.poll(depth, { timeout: 500 }).toBeLessThan(before)
  }, 'back leaves the page').toPass({ timeout: 10_000 })
}

for (const { feature, stops } of await loadTours()) {
  // One stop for each page is enough here, and keeps this tour short.
  const firstStops = stops.filter(({ path }, index) => stops.findIndex((s) => s.path === path) === index)
  for (const [index, stop] of firstStops.entries()) {
    test(`${feature}: ${stop.name} under faults`, async ({ app, demo }) => {
      for (const [name, failure] of [REJECTIONS[index % 2]!, DATA_NULL]) {
        await test.step(name, async () => {
          reset()
          const query = await prepare(app, demo, stop)
          await stop.arrive?.(app, demo)
          demo.fail(DATA_REQUESTS, failure, Infinity)
          await (stop.arrive ? app.page.reload() : app.launch(stop.path, query))

          // Not necessarily the stop's own page: that may have left when its request failed.
          if (stop.path !== ENTRY_PAGE) await expect(app.front).not.toHaveAttribute('data-path', ENTRY_PAGE)
          await app.settle()
          if (!stop.allow?.includes('busy')) await expectNothingBusy(app)
          if (failure !== DATA_NULL[1] && !stop.allow?.includes('empty'))
            await expect(app.front.locator('.kv-empty:not(.failed)'), 'a failure shown as empty').toHaveCount(
              0,
            )
          if (!stop.allow?.includes('no-back')) await expectBackToLeave(app)
          expect(app.errors.splice(0), 'page errors').toEqual([])
          await app.quit()
        })
      }
    })
  }
}
