/*
 * Stops at the cycle practice: its list, then study, judging and result, each with a judged work.
 */
import { stop } from '../harness'
import { judgedWork } from '../helpers/practiceSteps'

/**
 * A function, so the work is made when a stop asks for its query and not on loading.
 */
const work = () => judgedWork('PracticeCyclePractice', 2)

export default [
  stop('/pages/practice/dailyPractice/list/index', {
    steps: { legend: (app) => app.front.locator('.kv-nav-bar .right button').tap() },
  }),
  stop('/pages/practice/dailyPractice/study/study', { query: () => ({ WorkId: work() }) }),
  stop('/pages/practice/dailyPractice/judge/judge', { query: () => ({ WorkId: work(), time: 59 }) }),
  stop('/pages/practice/dailyPractice/result/result', { query: () => ({ workId: work() }) }),
]
