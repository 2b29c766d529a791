/*
 * Exports the home page stops: global search, a scrolled page and variants for accounts with
 * different content or prompts. The search steps build on each other: the first opens the results
 * and the following ones switch tabs inside them.
 */
import { publishNotice } from '../../demo/notices'
import { account } from '../../demo/stores'
import { stop, type App } from '../harness'

const HOME = '/pages/index/index'

const closePrompt = (app: App) => app.dialog.getByRole('button').last().tap()

/**
 * Waiting for the first hit means the text must match something in the demo data, or the step
 * times out.
 */
async function search(app: App, text: string) {
  await app.front.locator('.kv-search').tap()
  await app.front.getByRole('searchbox').fill(text)
  await app.page.keyboard.press('Enter')
  await app.front.locator('.hits').first().waitFor()
}

const showKind = (tab: number) => (app: App) =>
  app.front.locator('.search-view').getByRole('tab').nth(tab).tap()

export default [
  stop(HOME, {
    steps: {
      search: (app) => search(app, '安全'),
      courses: showKind(1),
      banks: showKind(2),
      topics: showKind(3),
      classes: showKind(4),
      exams: showKind(6),
      questionnaires: showKind(7),
      articles: showKind(8),
      experience: showKind(9),
      // Tab 5 is left out of the run above because it needs another search text. Going back leaves
      // the current results before the new search starts.
      matrices: (app) =>
        app
          .back()
          .then(() => search(app, '外操'))
          .then(() => showKind(5)(app)),
    },
  }),
  stop(HOME, {
    name: 'scrolled',
    steps: {
      banner: (app) =>
        app.front
          .locator('main')
          .first()
          .evaluate((page) => page.scrollTo(0, 70)),
    },
  }),
  stop(HOME, {
    name: 'built-in',
    account: 'limited',
    steps: { filter: (app) => app.front.locator('.filter-button').first().tap() },
  }),
  stop(HOME, { name: 'prize', account: 'learner2', steps: { weekly: closePrompt } }),
  stop(HOME, {
    name: 'prompts',
    account: 'expert',
    // Changes the demo data before returning empty parameters: the expert loses the email address
    // and gets a notice that pops up. Closing one prompt then leads to the second.
    query() {
      account('expert').email = ''
      publishNotice({
        key: 'drill',
        title: '明日举行全厂应急演练',
        paragraphs: ['演练于上午九点开始，请各班组提前熟悉疏散路线，听到警报后到指定地点集合。'],
        popsUpFor: ['expert'],
      })
      return {}
    },
    steps: { second: closePrompt },
  }),
]
