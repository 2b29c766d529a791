/*
 * Stops at the daily practice: home, answering, judging, result, history, ranking and awards.
 * Stops that need a past or open practice make one in their query.
 */
import { dayPracticeApi } from '../../src/api/daily-answer'
import { stop, type App } from '../harness'
import { GUIDE_SEEN, judgedWork, played } from '../helpers/practiceSteps'

const HOME = '/pages/practice/index/index'

/**
 * Called with the number of wrong answers, it returns the query function, which makes the work
 * later.
 */
const judged = (wrong: number) => () => ({ workId: judgedWork('DailyPractice', wrong), time: 125 })
const tap = (selector: string) => (app: App) => app.front.locator(selector).first().tap()

export default [
  stop(HOME, {
    // Called for its effect: a judged practice exists before home opens, though the page itself
    // takes no query.
    query() {
      judgedWork('DailyPractice', 1)
      return {}
    },
    steps: { lastMonth: tap('.months button'), legend: tap('.links button') },
  }),
  stop(HOME, { name: 'no-strategy', account: 'limited' }),
  stop('/pages/practice/practice/practice', {
    // Starts the day's practice on the demo server to get the id the page needs.
    query: async (demo) => ({ workId: (await demo.call(dayPracticeApi.ToStartAnswer, undefined)).WorkId }),
    storage: GUIDE_SEEN,
  }),
  stop('/pages/practice/practice/judge', { query: judged(1), steps: { played } }),
  stop('/pages/practice/practice/judge', { name: 'no-credit', query: judged(2) }),
  stop('/pages/practice/practice/result', { query: judged(1) }),
  stop('/pages/practice/history/history', { steps: { range: tap('.kv-date-picker button') } }),
  stop('/pages/practice/ranking/ranking', {
    steps: {
      day: tap('.day-choice'),
      // The sheet of the step before is still open and has to be closed first.
      async position(app) {
        await app.dialog.locator('.sheet-close').tap()
        await tap('.choice-pill:not(.day-choice)')(app)
      },
    },
  }),
  stop('/pages/practice/awards/awards', { steps: { month: tap('.choice-pill') } }),
  stop('/pages/practice/awards/awards', { name: 'no-awards', account: 'learner2' }),
]
