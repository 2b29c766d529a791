/*
 * Exports the stops for the expert pages, seen partly from the asking side and partly from the
 * expert account. The detail page is opened with one shared query under both accounts, so the two
 * views concern the same expert.
 */
import { expertId, expertQuestionId } from '../../demo/experts'
import { stop, type App } from '../harness'

const expert = { expertId: expertId('expert'), isInLine: true }
const secondTab = (app: App) => app.front.getByRole('tab').nth(1).tap()

export default [
  stop('/pages/expert/index/index', { steps: { field: secondTab } }),
  stop('/pages/expert/detail/detail', { query: expert }),
  stop('/pages/expert/detail/detail', {
    name: 'own',
    account: 'expert',
    query: expert,
    steps: { open: secondTab },
  }),
  stop('/pages/expert/question/question', { query: { ...expert, questionId: expertQuestionId('shift') } }),
  stop('/pages/expert/answer/answer', {
    account: 'expert',
    query: { questionId: expertQuestionId('shift') },
  }),
  stop('/pages/expert/history/history'),
]
