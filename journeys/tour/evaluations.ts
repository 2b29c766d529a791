/*
 * Exports the stops for the evaluation pages. The list page is shown on its further tabs, and the
 * detail form appears twice: answered in part and sent, then opened with show set.
 */
import { assessmentId } from '../../demo/evaluations'
import { stop, type App } from '../harness'

const FORM = '/pages/evaluation/detail/detail'

/**
 * Waiting for the last card keeps the step from ending while the tab is still without a list.
 */
const tab = (index: number) => async (app: App) => {
  await app.front.getByRole('tab').nth(index).tap()
  await app.front.locator('.kv-card').last().waitFor()
}

export default [
  stop('/pages/evaluation/index/index', { steps: { completed: tab(1), pastdue: tab(2) } }),
  stop(FORM, {
    query: { assessmentId: assessmentId('rescue') },
    steps: {
      async unfinished(app) {
        await app.front.getByRole('radio').nth(3).tap()
        await app.front.locator('.kv-bar-container .kv-button').tap()
      },
    },
  }),
  stop(FORM, { name: 'written', query: { assessmentId: assessmentId('first-aid'), show: true } }),
]
