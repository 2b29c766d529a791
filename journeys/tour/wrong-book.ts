/*
 * Visits the wrong book twice: with the stored guide flag, going on through four steps, and
 * without it.
 */
import { stop } from '../harness'

const PAGE = '/pages/wrongBook/index/index'

export default [
  stop(PAGE, {
    storage: { 'kv-wrong-guide-show': { value: true } },
    steps: {
      swiped: (app) => app.drag(app.front.locator('.kv-swipe-row').first(), { x: -150 }),
      sources: (app) => app.front.locator('.filter-button').tap(),
      async settings(app) {
        // The steps share one page, so this one first leaves what the step before it opened.
        await app.back()
        await app.front.locator('.kv-nav-bar button').last().tap()
      },
      async search(app) {
        await app.back()
        await app.front.locator('.search-row button').first().tap()
        await app.page.getByRole('searchbox').fill('作业')
        await app.page.keyboard.press('Enter')
      },
    },
  }),
  stop(PAGE, { name: 'guide' }),
]
