/*
 * Exports the stops for the topic pages: list, history, study, question bank, exam and downloads.
 * Most share one topic, while two study stops show another topic and a page opened without any id.
 */
import { topicId } from '../../demo/topics'
import { stop } from '../harness'

/**
 * The same id also serves as the course value of the final stop, which ties that course page to
 * this topic.
 */
const query = { id: topicId('permits') }

export default [
  stop('/pages/special/index/index', {
    steps: { end: (app) => app.front.locator('.kv-load-more').scrollIntoViewIfNeeded() },
  }),
  stop('/pages/special/history/history', {
    steps: { range: (app) => app.front.locator('.date-range-field').tap() },
  }),
  stop('/pages/special/study/study', {
    query,
    steps: { remark: (app) => app.front.locator('.topic-remark').tap() },
  }),
  stop('/pages/special/study/study', { name: 'reached', query: { id: topicId('fire') } }),
  stop('/pages/special/study/study', { name: 'no-topic' }),
  stop('/pages/special/questionbank/questionbank', { query }),
  stop('/pages/special/exam/exam', { query }),
  stop('/pages/special/download/download', { query }),
  stop('/pages/courseLearning/study/study', {
    name: 'course',
    query: { course: query.id, moduleId: 320202 },
  }),
]
