/*
 * Journeys through the special topics: the list, a topic's stages, tests and banks, and the
 * history. The tests change the demo records directly, before the app reads them, and then compare
 * what the pages show with what the demo server was asked. Several hold an answer back to place a
 * user's action between a request and its reply.
 */
import { examIdOf, exams } from '../demo/exams'
import { day, SECOND } from '../demo/frame'
import { topicId, topics } from '../demo/topics'
import { theoryExamApi } from '../src/api/exams'
import { subjectApi, subjectExamApi } from '../src/api/topics'
import { expect, test, type App } from './harness'
import { studyFor } from './helpers/studySteps'

const LIST = '/pages/special/index/index'
const TOPIC = '/pages/special/study/study'
const COURSE = '/pages/courseLearning/study/study'
const LATE = '截止日期已到，无法继续学习了'

/**
 * Matches any card that contains the text. Playwright refuses to tap when several cards match, so
 * the name must fit one card on the page in front.
 */
const card = (app: App, name: string) => app.front.locator('.kv-card', { hasText: name })

/**
 * Tapping the search bar comes first, as it brings up the box to type in. It works on the page in
 * front, so home, the list and the history can share it.
 */
async function search(app: App, text: string) {
  await app.front.locator('.kv-search').tap()
  await app.front.getByRole('searchbox').fill(text)
  await app.front.getByRole('searchbox').press('Enter')
}

test('studying the priority topic to its end opens the others', async ({ app }) => {
  // Renames the demo topic before the list is read and keeps the same string for the comparison.
  // The &, % and # would break a query that is not escaped.
  const stageName = (topics.get(topicId('winter')).Name = '冬季安全 & 100% #禁令')
  await app.controlClock()
  await app.open(LIST)
  // No toast is expected here, but the next tap needs the list still in front, so this one must
  // lead nowhere.
  await card(app, '暂未开放').tap()
  await card(app, '机泵').tap()
  await app.expectToast('请完成优先学习课程后，再学习其他课程')

  await card(app, '冬季安全').tap()
  await app.expectPage(COURSE, { course: topicId('winter'), moduleId: 320202, stageName })
  await expect(app.front).toContainText(stageName)
  await app.front.locator('.chapter').nth(1).tap()
  await studyFor(app, 12)
  await app.back()
  await expect(card(app, '冬季安全')).toContainText('课程已学完')
  // The card that was refused above now opens, because the priority topic is finished.
  await card(app, '机泵').tap()
  await app.expectPage(COURSE, { course: topicId('pumps') })
})

test('from the home search through the study page to a test that starts at once', async ({ app }) => {
  await app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } })
  await app.controlClock()
  await app.open('/pages/index/index')
  await search(app, '零故障')
  await card(app, '零故障').tap()
  await app.expectPage(COURSE, { course: topicId('pumps') })
  await app.front.getByRole('button', { name: /考试/ }).tap()
  await app.expectPage('/pages/special/exam/exam', { id: topicId('pumps') })
  await app.tap('开始考试')
  await app.expectPage('/pages/exam/study/study', { moduleId: 320202 })
  // Questions off screen are inert, so this picks the first option of the visible one. The test is
  // then handed in and ends as failed in the list.
  await app.front.locator('article:not([inert]) .option > button').first().tap()
  await app.tap('提交')
  await app.tap('确认提交')
  await app.expectPage('/pages/exam/judge/judge')
  await app.skip(3 * SECOND)
  await expect(app.front.getByRole('button', { name: '再考一次(2/3)' })).toBeVisible()

  await app.open(LIST)
  await expect(card(app, '零故障')).toContainText('考试未及格')
})

test('a test that was left in the middle goes on, though no other is allowed', async ({ app, demo }) => {
  // With a single try allowed, a second start would be turned down if it counted as a new one.
  exams.get(examIdOf('机泵巡检要点测验')).ExamTimes = 1
  await app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } })
  const start = async () => {
    await app.open('/pages/special/exam/exam', { id: topicId('pumps') })
    await app.tap('开始考试')
    await app.expectPage('/pages/exam/study/study')
  }
  await start()
  await app.front.locator('article:not([inert]) .option > button').first().tap()
  await app.settle()
  await start()
  await expect(app.front.getByRole('radio', { checked: true })).toHaveCount(1)
  // Two passes through the start button but one request: the second pass went on with the same
  // test.
  expect(demo.requests(theoryExamApi.startExam)).toHaveLength(1)
})

test('a test opens though its list comes anew meanwhile, and not for a learner who has left', async ({
  app,
  demo,
}) => {
  const exam = exams.get(examIdOf('机泵巡检要点测验'))
  await app.open(TOPIC, { id: topicId('pumps') })
  await app.tap(/测验&考试/)
  await app.settle()
  // The learner leaves while the confirmation is on its way. Its late answer must not start a
  // test.
  let release = demo.hold(theoryExamApi.GetTheoryExamConfirmInfo)
  await app.tap('开始考试')
  await app.tap('返回')
  release()
  await app.settle()
  await app.tap(/测验&考试/)
  await app.settle()
  expect(demo.requests(theoryExamApi.startExam)).toEqual([])

  // Now the learner stays, and the list is loaded again during the wait. The new pass mark of 75
  // on screen proves that the fresh list has arrived before the answer is released.
  release = demo.hold(theoryExamApi.GetTheoryExamConfirmInfo)
  await app.tap('开始考试')
  exam.PassScore = 75
  await app.background()
  await app.foreground()
  await expect(app.front).toContainText('75分')
  release()
  await app.expectPage('/pages/exam/study/study')
})

test('stages open in order, and none after the deadline', async ({ app, demo }) => {
  await app.controlClock()
  await app.open(TOPIC, { id: topicId('permits') })
  await card(app, '第三阶段').getByRole('button').tap()
  await app.expectToast('当前章节未学完')
  await card(app, '第二阶段').getByRole('button').tap()
  await app.expectPage(COURSE, { course: topicId('permits'), stageName: '动火作业全过程管控' })
  await app.settle()
  await app.back()
  // One request came from opening the page and one from returning to it, so progress made in the
  // course is read anew.
  await expect.poll(() => demo.requests(subjectApi.GetSubject)).toHaveLength(2)

  await app.open(TOPIC, { id: topicId('handover') })
  await card(app, '第一阶段').getByText('交接班要求').tap()
  await app.expectToast(LATE)
})

test("the topic's banks are practised, and its tests are pulled down for new results", async ({
  app,
  demo,
}) => {
  await app.open(TOPIC, { id: topicId('permits') })
  await app.tap(/测验&考试/)
  await expect(card(app, '结业测验')).toBeVisible()
  await app.settle()
  // Counted after the page has settled, so that the pull adds exactly one to whatever was asked
  // before.
  const asked = demo.requests(subjectExamApi.GetExams).length
  await app.drag(card(app, '阶段测验'), { y: 150 })
  await expect.poll(() => demo.requests(subjectExamApi.GetExams)).toHaveLength(asked + 1)

  await app.back()
  await app.tap(/练习题库/)
  await card(app, '监护人题库').getByRole('button', { name: '开始练习' }).tap()
  await expect(app.dialog).toBeVisible()
})

test('the history waits for both ends of a range, and a search ignores it', async ({ app, demo }) => {
  const { GetHistorySubjects } = subjectApi
  // Keeps the first ten characters, the date, and sets the time to midnight. The default range
  // thus runs from ten days ago to today.
  const midnight = (days: number) => day(days).slice(0, 10) + ' 00:00:00'
  await app.open(LIST)
  await app.tap('学习历史')
  await card(app, '交接班').tap()
  await app.expectToast(LATE)
  expect(demo.lastData(GetHistorySubjects)).toEqual({ RangTime: [midnight(-10), midnight(0)] })

  // The first confirmation settles only the start of the range: the dialog asks for the end and
  // the count stays at 1. The second one sends the request.
  await app.front.locator('.date-range-field').tap()
  await app.tap('确定')
  await expect(app.dialog).toContainText('结束时间')
  expect(demo.requests(GetHistorySubjects)).toHaveLength(1)
  await app.tap('确定')
  await expect.poll(() => demo.requests(GetHistorySubjects)).toHaveLength(2)

  await search(app, '危险化学品')
  await expect(card(app, '储运专项整治')).toBeVisible()
  // The range chosen above is still set, yet the search sends an empty one.
  expect(demo.lastData(GetHistorySubjects)).toEqual({ SearchText: '危险化学品', RangTime: [] })
})
