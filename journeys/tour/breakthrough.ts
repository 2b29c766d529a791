/*
 * Stops at the breakthrough levels: the map, both ways of answering a level, and the judging and
 * result pages. The judging page is visited three times, for a passed, a failed and a still
 * waiting work.
 */
import { FAILED_WORK_ID, levels, PASSED_WORK_ID } from '../../demo/breakthrough'
import { pointAnswerApi } from '../../src/api/breakthrough'
import { stop } from '../harness'
import { GUIDE_SEEN, played } from '../helpers/practiceSteps'

const JUDGE = '/pages/breakthrough/judge/judge'

/**
 * The third level. The list must hold at least three, or loading this module fails.
 */
const level = { query: { pointId: levels[2]!.id, time: 180 }, storage: GUIDE_SEEN }
const passed = { pointId: levels[1]!.id, workId: PASSED_WORK_ID, time: 75 }

export default [
  stop('/pages/breakthrough/index/index', {
    steps: { played, end: (app) => app.front.getByRole('listitem').last().scrollIntoViewIfNeeded() },
  }),
  stop('/pages/breakthrough/index/index', { name: 'as-tab', account: 'learner2', query: { tab: true } }),
  stop('/pages/breakthrough/study/study', level),
  stop('/pages/breakthrough/study/practice', level),
  stop(JUDGE, { query: passed, steps: { played } }),
  stop(JUDGE, { name: 'judge-failed', query: { workId: FAILED_WORK_ID, time: 40 }, steps: { played } }),
  stop(JUDGE, {
    name: 'judge-waiting',
    query(demo) {
      // Must be set before the page opens; the query is otherwise that of the passed work.
      demo.answer(pointAnswerApi.GetJudgeState, { State: 'Doing' })
      return passed
    },
    steps: { played },
  }),
  stop('/pages/breakthrough/result/result', { query: passed }),
]
