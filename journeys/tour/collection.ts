/*
 * Stops at the collection page: filled, with its guide, and empty.
 */
import { stop, type App } from '../harness'

const PAGE = '/pages/collection/collection'
const storage = { 'kv-collect-guide-show': { value: true } }

const tab = (index: number) => (app: App) => app.front.getByRole('tab').nth(index).tap()
/**
 * The panes stay in the page side by side, so the row is sought within one of them.
 */
const firstRow = (app: App, pane: number) =>
  app.front.locator('.pane').nth(pane).locator('.kv-swipe-row').first()

export default [
  stop(PAGE, {
    storage,
    steps: {
      swiped: (app) => app.drag(firstRow(app, 0), { x: -150 }),
      banks: tab(1),
      documents: tab(3),
      questions: tab(2),
      // Relies on the questions tab, opened last for this reason.
      question: (app) => firstRow(app, 2).tap(),
      solution: (app) => app.dialog.getByRole('radio').first().tap(),
    },
  }),
  stop(PAGE, { name: 'guide' }),
  stop(PAGE, { name: 'empty', account: 'learner2' }),
]
