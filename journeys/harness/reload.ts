import type { Page } from '@playwright/test'
import { OPEN_PAGE_KEY, type OpenPageRecord } from '../../src/core/navigation/openPageRecord'

const ASKED = 'journey-starts-as-reload'
const prepared = new WeakSet<Page>()

/** Leaves the tab as the app does before a reload: with its record of the open page, on an entry of its own. */
export async function startNextAsReload(page: Page, record: OpenPageRecord) {
  if (!prepared.has(page))
    await page.addInitScript((asked) => {
      if (top !== window || origin === 'null' || !sessionStorage.getItem(asked)) return
      sessionStorage.removeItem(asked)
      history.replaceState({ position: 0, cameFromElsewhere: true }, '')
    }, ASKED)
  prepared.add(page)
  await page.evaluate((values) => void Object.assign(sessionStorage, values), {
    [ASKED]: 'yes',
    [OPEN_PAGE_KEY]: JSON.stringify(record),
  })
}
