/*
 * Lists five visits to the week practice pages: the board twice, then study, judge and result. The
 * study page finds its questions in storage, while the last two name a work in their query.
 */
import { CHOICE_TYPES, pickQuestions, questionRecord } from '../../demo/stores'
import { WEEK_STRATEGY_ID as strategyId } from '../../demo/week-practice'
import { stop } from '../harness'
import { GUIDE_SEEN, judgedWork } from '../helpers/practiceSteps'

const BOARD = '/pages/weekPractice/index/index'

const QuestionList = pickQuestions({ baseTypes: CHOICE_TYPES, count: 5 }).map((asked) =>
  questionRecord(asked),
)
/**
 * A function, so the work is looked up when it is called, not while this module loads.
 */
const query = () => ({ strategyId, workId: judgedWork('PracticeWeekPractice', 1), time: 125 })

export default [
  stop(BOARD),
  stop(BOARD, { name: 'unconfigured', account: 'limited', query: { tab: true } }),
  stop('/pages/weekPractice/study/study', {
    storage: { ...GUIDE_SEEN, 'kv-week-practice-question-list': { WorkId: 'week', QuestionList } },
  }),
  stop('/pages/weekPractice/judge/judge', { query }),
  stop('/pages/weekPractice/result/result', { query }),
]
