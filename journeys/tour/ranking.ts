/*
 * Exports the ranking stop, with steps for the second tab, its switch and the last select.
 */
import { stop } from '../harness'

export default [
  stop('/pages/rank/index/index', {
    steps: {
      async hours(app) {
        await app.front.getByRole('tab').nth(1).tap()
        await app.front.locator('.switch').tap()
      },
      company: (app) => app.front.locator('.kv-select').last().tap(),
    },
  }),
]
