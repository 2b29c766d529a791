/*
 * Exports the stops for the personal page, under two accounts, and the about page.
 */
import { feedQrCode } from '../helpers/qrCamera'
import { stop } from '../harness'

export default [
  stop('/pages/personal/index/index', {
    steps: {
      async scan(app) {
        // The camera feed must be in place before the tap that starts scanning.
        await feedQrCode(app.page, null)
        await app.front.locator('.kv-icon-button').last().tap()
        await app.dialog.waitFor()
      },
    },
  }),
  stop('/pages/personal/index/index', { name: 'limited', account: 'limited' }),
  stop('/pages/personal/about/about', {
    steps: { share: (app) => app.front.locator('.kv-menu-row').first().tap() },
  }),
]
