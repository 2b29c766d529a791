/*
 * Plays the week practice as a learner against the demo server. One test finishes a week in two
 * attempts and checks what was submitted; the other makes a request for earlier months fail and
 * repeats it.
 */
import { WEEK_STRATEGY_ID } from '../demo/week-practice'
import { weekPracticeApi } from '../src/api/week-practice'
import { expect, test } from './harness'
import { answerAll, expectFields, expectReviewFiled, GUIDE_SEEN, handIn } from './helpers/practiceSteps'

const BOARD = '/pages/weekPractice/index/index'
const JUDGE = '/pages/weekPractice/judge/judge'

test.beforeEach(({ app }) => app.login('learner', { storage: GUIDE_SEEN }))

test('a week is done in two attempts, the second with only what was wrong', async ({ app, demo }) => {
  await app.controlClock()
  await app.open(BOARD)
  await app.tap('开始答题(本周尚未作答)')
  // Two of the questions are left for the second attempt: 60% right is 3 of 5, and the button then
  // counts 2.
  await answerAll(app, 2)
  expect(await app.stored('kv-week-practice-question-list')).toBeNull()
  await handIn(app, JUDGE)
  await expect(app.front).toContainText(/60%\s*正确率\s*需要引起重视了/)
  const { Year, Month, Week } = expectFields(
    demo.lastData(weekPracticeApi.ToStartAnswer),
    'Year',
    'Month',
    'Week',
    'r',
  )
  // The submission must name the week that was started, and toEqual lets no unexpected field
  // through.
  expect(demo.lastData(weekPracticeApi.SubmitPractice)).toEqual({
    ...demo.lastData(weekPracticeApi.GetJudgeState),
    Answers: expect.any(Array),
    Year,
    Month,
    Week,
    StrategyId: WEEK_STRATEGY_ID,
  })
  await expectReviewFiled(app, demo, { ProjectId: WEEK_STRATEGY_ID, report: 310101, collect: 3 })

  await app.tap('关闭')
  await app.tap('开始答题(2道题未答)')
  await answerAll(app)
  await handIn(app, JUDGE)
  await app.tap('关闭')
  await expect(app.front.getByRole('button', { name: '本周题目已全部作答完毕' })).toBeDisabled()
  // Weeks count from 1 and nth from 0, so week 1 is column 0.
  await expect(app.front.locator('.week-column').nth(Week - 1)).toContainText('5积分')
})

test('earlier months that failed to load are asked for again', async ({ app, demo }) => {
  await app.open(BOARD)
  await expect(app.front.getByRole('article')).toHaveCount(3)
  demo.fail(weekPracticeApi.GetStudentWeekPracticeList)
  await app.tap('点击查看更多')
  await app.settle()
  await app.tap('点击查看更多')
  await expect(app.front.getByRole('article')).toHaveCount(5)
  // The first request came with opening the board. The third must equal the failed second, or
  // those months would be skipped.
  const [, failed, repeated] = demo.requests(weekPracticeApi.GetStudentWeekPracticeList)
  expect(repeated?.data).toEqual(failed?.data)
})
