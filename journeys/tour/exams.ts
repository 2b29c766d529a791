/*
 * Exports the stops for the exam pages, from the exam list through joining, confirming and
 * answering to judging, results and practice on wrong answers. Small builders turn a demo key into
 * the ids a page expects in its query. Pages about a past attempt take ids computed from a key and
 * an age in days, while pages about running work first call the demo exam API to create that work.
 * Those calls happen inside query functions, so importing the list starts no exam.
 */
import { examIdOf, pastAttemptId } from '../../demo/exams'
import { MINUTE, now } from '../../demo/frame'
import { works } from '../../demo/stores'
import { theoryExamApi } from '../../src/api/exams'
import { stop, type App, type Demo } from '../harness'

const storage = { 'kv-exam-guide-show': { value: true } }
/**
 * The module id and the count of 5 are the same for whichever key is passed; the exam id alone
 * varies.
 */
const exam = (key: string) => ({ examId: examIdOf(key), moduleId: 340101, examTimes: 5 })
/**
 * Adds the attempt to the exam's own fields, so sat('fire', 18) holds the fire exam's id, 340101,
 * 5 and the work id for 18 days ago. The key and age must match a seeded attempt.
 */
const sat = (key: string, daysAgo: number) => ({ ...exam(key), workId: pastAttemptId(key, daysAgo) })
const tab = (index: number) => (app: App) => app.front.getByRole('tab').nth(index).tap()

async function started(demo: Demo, key: string) {
  const { WorkId } = await demo.call(theoryExamApi.startExam, { ExamId: examIdOf(key) })
  return { ...exam(key), workId: WorkId }
}

/**
 * Turns the past fire attempt into a finished practice round: it asks for the wrong questions of
 * that attempt, which yields a new WorkId, then submits that work with no answers. The id returned
 * belongs to the practice, not to the attempt it came from.
 */
async function practised(demo: Demo) {
  const { examId, workId } = sat('fire', 18)
  const { WorkId } = await demo.call(theoryExamApi.GetWrongQuestionResult, { WorkId: workId })
  await demo.call(theoryExamApi.SubmintStudy, { WorkId, Answers: [] })
  // Must follow the submit call, because it overwrites the submission time on the stored work with
  // one minute ago.
  works.get(WorkId).submittedAt = now() - MINUTE
  return { examId, workId: WorkId, time: 95 }
}

export default [
  stop('/pages/exam/index/index', {
    query: { tab: true },
    steps: {
      more: (app) => app.front.locator('.kv-card').last().scrollIntoViewIfNeeded(),
      completed: tab(1),
      pastdue: tab(2),
      async search(app) {
        await app.front.locator('.search-row button').first().tap()
        await app.page.getByRole('searchbox').fill('岗位')
        await app.page.getByRole('searchbox').press('Enter')
      },
    },
  }),
  stop('/pages/exam/myhistory/myhistory', {
    steps: {
      filter: (app) => app.front.locator('.filter-button').tap(),
    },
  }),
  stop('/pages/exam/myhistory/myhistory', { name: 'myhistory-empty', account: 'limited' }),
  stop('/pages/exam/history/history', {
    query: {
      ...exam('fire'),
      title: '消防安全月专项考试',
      times: 3,
      max: 100,
      min: 60,
      avg: 82.2,
      showMode: 2,
    },
  }),
  stop('/pages/exam/joinExam/index', { query: { ExamId: examIdOf('contractors') } }),
  stop('/pages/exam/joinExam/index', { name: 'join-outside' }),
  stop('/pages/exam/confirm/confirm', { query: exam('hot-work') }),
  stop('/pages/exam/confirm/confirm', {
    name: 'confirm-unfinished',
    // The result of started has to be awaited before it is spread; spreading the promise itself
    // would add no ids.
    query: async (demo) => ({ ...(await started(demo, 'chemicals')), isLoop: true }),
  }),
  stop('/pages/exam/study/study', {
    query: (demo) => started(demo, 'quarterly'),
    storage,
    steps: { sheet: (app) => app.front.locator('.answer-bar .action').tap() },
  }),
  stop('/pages/exam/judge/judge', { query: sat('fire', 15) }),
  stop('/pages/exam/judge/judge', { name: 'judge-again', query: sat('chemicals', 2) }),
  stop('/pages/exam/judge/judge', { name: 'judge-score', query: sat('first-aid', 55) }),
  stop('/pages/exam/judge/judge', { name: 'judge-secret', query: sat('promotion', 40) }),
  stop('/pages/exam/result/result', { query: sat('fire', 18) }),
  stop('/pages/exam/wrong/wrong', { query: sat('fire', 18), storage }),
  stop('/pages/exam/wrong/judge/judge', { query: practised }),
  stop('/pages/exam/wrong/result/result', { query: practised }),
]
