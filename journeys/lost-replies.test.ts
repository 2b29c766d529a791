import { enrolments } from '../demo/classes/model'
import { attemptsOf, examIdOf, exams, pastAttemptId } from '../demo/exams'
import { account, works } from '../demo/stores'
import { topicId } from '../demo/topics'
import { trainingClassApi } from '../src/api/classes'
import { cyclePracticeApi } from '../src/api/cycle-practice'
import type { Endpoint } from '../src/api/endpoint'
import { theoryExamApi } from '../src/api/exams'
import { expect, test, type App, type Demo } from './harness'

interface CostlyWrite {
  endpoint: Pick<Endpoint, 'path'>
  /** Opens the page and fills in what is to be sent. */
  prepare(app: App, demo: Demo): Promise<unknown>
  /** The buttons that send it, one after the other. */
  send: (string | RegExp)[]
  /** How many the server has of what it makes. */
  count(): number
}

const worksOf = (module: string) => works.filter(({ spec }) => spec.module === module).length

const CASES: Record<string, CostlyWrite> = {
  'an attempt at an exam': {
    endpoint: theoryExamApi.startExam,
    prepare: (app) =>
      app.open('/pages/exam/confirm/confirm', { examId: examIdOf('electrical'), moduleId: 340101 }),
    send: ['确认无误，开始考试'],
    count: () => worksOf('ExaminationFormalExam'),
  },
  'another attempt from the result': {
    endpoint: theoryExamApi.startExam,
    prepare: (app) =>
      app.open('/pages/exam/judge/judge', {
        examId: examIdOf('chemicals'),
        workId: pastAttemptId('chemicals', 2),
        moduleId: 340101,
      }),
    send: [/再考一次/],
    count: () => worksOf('ExaminationFormalExam'),
  },
  'an exam that starts at once': {
    endpoint: theoryExamApi.startExam,
    prepare: (app) => app.open('/pages/special/exam/exam', { id: topicId('pumps') }),
    send: ['开始考试'],
    count: () => works.all().length,
  },
  'a hand-in': {
    endpoint: theoryExamApi.SubmitExam,
    async prepare(app, demo) {
      const examId = examIdOf('quarterly')
      const { WorkId: workId } = await demo.call(theoryExamApi.startExam, { ExamId: examId })
      await app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } })
      await app.open('/pages/exam/study/study', { examId, workId, moduleId: 340101 })
    },
    send: ['提交', '确认提交'],
    count: () => attemptsOf(account('learner'), exams.get(examIdOf('quarterly'))).length,
  },
  "a cycle's practice": {
    endpoint: cyclePracticeApi.StartPractice,
    prepare: (app) => app.open('/pages/practice/dailyPractice/list/index'),
    send: ['开始答题'],
    count: () => worksOf('PracticeCyclePractice'),
  },
  'a sign-up for a class': {
    endpoint: trainingClassApi.SignupTrainingClass,
    prepare: (app) => app.open('/pages/trainingClass/index/index'),
    send: ['立即报名'],
    count: () => enrolments.filter(({ userId }) => userId === account('learner').UserId).length,
  },
}

for (const [name, { endpoint, prepare, send, count }] of Object.entries(CASES)) {
  test(`${name} whose reply is lost is there once, though the learner tries again`, async ({ app, demo }) => {
    await prepare(app, demo)
    const before = count()
    demo.fail(endpoint.path, 'lose-reply')
    for (const button of send) await app.tap(button)
    await expect.poll(count).toBe(before + 1)

    // The page may go on by itself, behind its loading box; otherwise it still offers what has been done.
    await app.settle()
    await expect(app.page.locator('.toast-layer.blocking')).toHaveCount(0)
    await app.settle()
    for (const button of send) {
      const offered = app.front
        .or(app.dialog)
        .last()
        .getByRole('button', { name: button, exact: true })
        .first()
      if (await offered.isVisible()) await offered.tap()
    }
    await app.settle()
    expect(count()).toBe(before + 1)
  })
}
