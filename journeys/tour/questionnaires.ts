/*
 * Exports the stops for the questionnaire pages: the list, filling in, confirming and three
 * results that differ by survey. Result ids are derived from the survey and the learner, so the
 * learner must have answered each survey named here.
 */
import { responseId, surveyId } from '../../demo/questionnaires'
import { account } from '../../demo/stores'
import { stop, type App } from '../harness'

const RESULT = '/pages/questionnaire/result/result'

/**
 * Returns a function, so the account and response are looked up when the query is called.
 */
const resultOf = (key: string) => async () => ({ resultId: responseId(surveyId(key), account('learner')) })
const tab = (index: number) => (app: App) => app.front.getByRole('tab').nth(index).tap()

export default [
  stop('/pages/questionnaire/index/index', {
    query: { tab: true },
    steps: { completed: tab(1), pastdue: tab(2) },
  }),
  stop('/pages/questionnaire/fillin/fillin', {
    query: { surveyId: surveyId('needs') },
    steps: {
      async choices(app) {
        await app.front.getByRole('radio').nth(3).tap()
        await app.front.getByRole('checkbox').first().tap()
      },
      // Radios are counted over the whole page, not per question: index 7 is the eighth one,
      // beyond the index 3 chosen before.
      async rating(app) {
        await app.front.getByRole('radio').nth(7).tap()
        await app.front.locator('textarea').fill('希望多安排现场实操。')
      },
    },
  }),
  stop('/pages/questionnaire/confirm/confirm', { query: resultOf('online') }),
  stop(RESULT, {
    query: resultOf('online'),
    steps: {
      end: (app) => app.front.locator('.written').scrollIntoViewIfNeeded(),
      answerers: (app) => app.front.locator('.written button').tap(),
    },
  }),
  stop(RESULT, { name: 'statistics', query: resultOf('gear') }),
  stop(RESULT, { name: 'own-answers', query: resultOf('culture') }),
]
