/*
 * Takes the daily practice cycle from its calendar through a failed and a continued attempt to the
 * points and the answered paper, then checks that the calendar keeps to the month asked for last.
 * The first test needs its order, as each step starts from the page that the one before it left
 * open.
 */
import dayjs from 'dayjs'
import { cyclePracticeApi } from '../src/api/cycle-practice'
import { expect, test } from './harness'
import { answerAll, handIn, questionOnScreen } from './helpers/practiceSteps'

const LIST = '/pages/practice/dailyPractice/list/index'
const JUDGE = '/pages/practice/dailyPractice/judge/judge'

test("today's cycle is failed, continued, passed and reviewed", async ({ app, demo }) => {
  await app.controlClock()
  await app.open(LIST)
  await app.tap('开始答题')
  await answerAll(app, 3)
  await handIn(app, JUDGE)
  await app.tap('关闭')
  await app.tap('继续答题')
  await answerAll(app)
  await handIn(app, JUDGE)
  await expect(app.front.getByRole('status')).toHaveText('本次答题获得 3 积分')
  // The expected ids come from the other requests of the same attempt, and UseSecond from the
  // judge page's own query, so all of them must agree. dayjs counts months from 0, hence the 1
  // added.
  expect(demo.lastData(cyclePracticeApi.Submit)).toEqual({
    WorkId: demo.lastData(cyclePracticeApi.GetJudgeState)?.Id,
    Answers: expect.any(Array),
    MonthNumber: dayjs().month() + 1,
    CycleIndex: demo.lastData(cyclePracticeApi.StartPractice)?.CycleIndex,
    UseSecond: app.query().time,
  })

  await app.tap('查看答卷')
  await expect(questionOnScreen(app).locator('.number')).toHaveText('1/5')
  await expect(app.front.getByRole('button', { name: /纠错|收藏/ })).toHaveCount(0)
  await app.tap('关闭')
  await app.expectPage(JUDGE)
  await app.tap('关闭')
  await expect(app.front.locator('[aria-current=date]')).toContainText(/3\s*积分\s*已完成/)
})

test('a slow month does not replace the one asked for after it', async ({ app, demo }) => {
  await app.open(LIST)
  await expect(app.front.getByRole('button', { name: '下个月' })).toBeDisabled()
  const release = demo.hold(cyclePracticeApi.GetMonthCycles)
  await app.tap('上个月')
  await app.tap('下个月')
  await expect(app.front.getByRole('button', { name: '开始答题' })).toBeVisible()
  release()
  await app.settle()
  await expect(app.front.getByRole('button', { name: '开始答题' })).toBeVisible()
  const lastMonth = dayjs().subtract(1, 'month')
  // Entry 0 is the current month, asked for when the list opened; entry 1 is the held request for
  // the month before, whose late reply must not take over the calendar.
  expect(demo.requests(cyclePracticeApi.GetMonthCycles)[1]?.data).toEqual({
    Year: lastMonth.format('YYYY'),
    Month: lastMonth.format('MM'),
  })
})
