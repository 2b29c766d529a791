/*
 * Stops at the question banks: the list with its dialogs, a practice, and the judging, result and
 * view pages. The practice is created for its stop, while judging and result use a past one.
 */
import { bankId, pastPracticeId } from '../../demo/banks'
import { questionBankApi } from '../../src/api/banks'
import { stop, type App } from '../harness'

const safety = { bankId: bankId('safety') }
const past = { ...safety, workId: pastPracticeId('safety') }
const storage = { 'kv-exam-guide-show': { value: true } }

/** Closes what is open, then taps. */
const instead = (selector: string) => async (app: App) => {
  // Back must come first, as the step before left something open over the page.
  await app.back()
  await app.front.locator(selector).first().tap()
}

export default [
  stop('/pages/questionBank/index/index', {
    query: { tab: true },
    steps: {
      practice: (app) => app.front.locator('.question-button').nth(2).tap(),
      browse: instead('.question-button'),
      purchase: instead('.card-action .kv-button'),
      group: instead('.group-purchase'),
      async more(app) {
        await app.back()
        // Reaching the end of the list loads more; the eleventh card is looked for only after
        // that.
        await app.front.locator('.kv-load-more').scrollIntoViewIfNeeded()
        await app.front.locator('.kv-card').nth(10).scrollIntoViewIfNeeded()
      },
    },
  }),
  stop('/pages/questionBank/study/study', {
    storage,
    // Asks the demo server for a new practice of ten questions with no filter set, because the
    // page needs the id of an existing one.
    async query(demo) {
      const all = { QuestionType: null, Difficult: null, LastState: null, Keyword: [] }
      const selection = { ...all, QuestionBankId: safety.bankId, Number: 10 }
      return { ...safety, workId: (await demo.call(questionBankApi.CreatPractice, selection)).PracticeId }
    },
  }),
  stop('/pages/questionBank/judge/judge', { query: { ...past, time: 725 } }),
  stop('/pages/questionBank/result/result', { query: past }),
  stop('/pages/questionBank/view/view', { query: { ...safety, show: true }, storage }),
]
