/*
 * Covers the daily answer and the pages around it: calendar, history, ranking and awards. The
 * tests steer the demo's replies or the page's date, act through the pickers, and then check both
 * what is shown and the exact fields of the last request. Dates are built from the current day
 * with dayjs, so the expectations move with the day on which the tests run.
 */
import dayjs from 'dayjs'
import { DAY } from '../demo/frame'
import { dayPracticeApi } from '../src/api/daily-answer'
import { studyTaskApi } from '../src/api/points'
import { expect, test, type App } from './harness'
import { answerAll, expectFields, expectReviewFiled, GUIDE_SEEN, handIn } from './helpers/practiceSteps'

const HOME = '/pages/practice/index/index'

const todaysMark = (app: App) => app.front.locator('[aria-current=date] img')
const turnWheel = (app: App, wheel: number, by: 'next' | 'previous') => {
  const selected = app.dialog.locator('.van-picker-column__item--selected').nth(wheel)
  // On the preceding-sibling axis XPath counts backwards from the selected item, so [1] is the
  // direct neighbour in both directions.
  return selected.locator(`xpath=${by === 'next' ? 'following' : 'preceding'}-sibling::*[1]`).tap()
}

test.beforeEach(({ app }) => app.login('learner', { storage: GUIDE_SEEN }))

test("today's answer ends as a mark in the calendar", async ({ app, demo }) => {
  await app.controlClock()
  await app.open(HOME)
  await expect(todaysMark(app)).toHaveAttribute('alt', '未参加')
  await app.tap('去答题')
  await answerAll(app)
  await handIn(app, '/pages/practice/practice/judge')
  await expect(app.front.locator('.kv-figure').first()).toContainText('100.00')
  await expect(app.front.locator('.credit')).toHaveAttribute('src', /\/credit/)
  // Gathers the field names of all submitted answers into one list; Done belongs to the page and
  // must not be sent.
  expect(demo.lastData(dayPracticeApi.SubmitAnswer)?.Answers.map(Object.keys).flat()).not.toContain('Done')

  const { WorkId } = expectFields(demo.lastData(dayPracticeApi.SubmitAnswer), 'WorkId', 'Answers')
  expect(demo.lastData(dayPracticeApi.GetJudgeState)).toEqual({ WorkId })
  expect(demo.requests(studyTaskApi.GetRecordIntegral)).toEqual([])
  await expectReviewFiled(app, demo, { ProjectId: '', report: 330401, collect: 330401 })

  await app.tap('关闭')
  await expect(todaysMark(app)).toHaveAttribute('alt', '已参加-及格')
  await expect(app.front.locator('.kv-figure')).toHaveText([/100\s*得分/, /^\s*1\s*\/\d+排名/])
})

test("yesterday's used-up answers do not block a new day", async ({ app, demo }) => {
  // All 3 of 3 answers are used, which disables the button. The date is fixed here, so after the
  // skip of a day the same row belongs to yesterday and must no longer count.
  const usedUp = {
    AnswerDate: dayjs().format('YYYY/MM/DD HH:mm:ss'),
    AnswerTimes: 3,
    TotalTimes: 3,
    State: 0,
  }
  demo.answer(dayPracticeApi.GetAnswerDetail, { List: [usedUp] })
  await app.controlClock()
  await app.open(HOME)
  await expect(app.front.getByRole('button', { name: '明日再来' })).toBeDisabled()
  await app.background()
  await app.skip(DAY)
  await app.foreground()
  await expect(app.front.getByRole('button', { name: '去答题' })).toBeEnabled()
})

test('the calendar follows into a new month, and the start is free even without a reply', async ({
  app,
  demo,
}) => {
  const List = [
    { AnswerDate: dayjs().format('YYYY/MM/DD HH:mm:ss'), AnswerTimes: 3, TotalTimes: 3, State: 0 },
  ]
  demo.answer(dayPracticeApi.GetAnswerDetail, { List }, 1)
  await app.controlClock()
  await app.open(HOME)
  // dayjs cuts the added month to its last day before the day is set: 31 January becomes the end
  // of February and then 2 February, never a day in March.
  const nextMonth = dayjs().add(1, 'month').date(2)
  // The request for the new month fails, so the page has only last month's used-up row to go by,
  // and that must not block the start.
  demo.fail(dayPracticeApi.GetAnswerDetail)
  await app.background()
  await app.page.clock.setSystemTime(nextMonth.toDate())
  await app.foreground()
  await expect(app.front.getByText(nextMonth.format('YYYY年M月'))).toBeVisible()
  await expect(app.front.getByRole('button', { name: '去答题' })).toBeEnabled()
})

test('the history filters by a whole range of days and by state', async ({ app, demo }) => {
  const lastMonth = dayjs().subtract(1, 'month').format('YYYY-MM')
  await app.open('/pages/practice/history/history')
  await app.front.locator('.kv-date-picker button').tap()
  await app.tap('上个月')
  // The later day is tapped first. One day alone cannot be confirmed, and the request below must
  // still begin with the 3rd at midnight and end with the last second of the 12th.
  await app.tap(`${lastMonth}-12`)
  await expect(app.dialog.getByRole('button', { name: '确认' })).toBeDisabled()
  await app.tap(`${lastMonth}-03`)
  await app.tap('确认')
  await expect(app.front.getByRole('article')).toHaveCount(10)

  await app.tap('全部')
  await app.front.getByRole('radio', { name: '不及格' }).tap()
  await app.tap('确定')
  await expect(app.front.getByRole('article')).toHaveCount(0)
  const { data, page } = demo.requests(dayPracticeApi.GetAnswerHistory).at(-1)!
  expect(data).toEqual({
    State: 2,
    BeginTime: `${lastMonth}-03T00:00:00`,
    EndTime: `${lastMonth}-12T23:59:59`,
  })
  expect(page).toEqual({ PageSize: 12, CurrentPageIndex: 0, SortField1: 'BeginTime', SortType1: 'desc' })
})

test('the ranking begins with the first position and follows the chosen one and day', async ({
  app,
  demo,
}) => {
  await app.open('/pages/practice/ranking/ranking')
  const [day, position] = [0, 1].map((index) => app.front.locator('.choice-pill').nth(index))
  await expect(app.front.locator('.kv-rank-row').first()).toBeVisible()
  const first = demo.lastData(dayPracticeApi.GetRanking)!
  // The first request carries a UTC time, marked by the Z. A chosen day is sent without a zone, as
  // the last second of that day.
  expect(first.RankingTime).toMatch(/Z$/)

  await position!.tap()
  await turnWheel(app, 0, 'next')
  await app.settle()
  await app.tap('确认')
  await expect.poll(() => demo.lastData(dayPracticeApi.GetRanking)?.PositionId).not.toBe(first.PositionId)

  const date = dayjs().format('YYYY-MM-02')
  await day!.tap()
  await app.tap(date)
  await app.tap('确认')
  await expect.poll(() => demo.lastData(dayPracticeApi.GetRanking)?.RankingTime).toBe(`${date}T23:59:59`)
})

test("awards add up in cents, and never stand under another month's label", async ({ app, demo }) => {
  // As floating-point numbers 0.1 + 0.2 make 0.30000000000000004; counted in cents, 10 + 20 make
  // 30, shown as 0.3.
  const List = [0.1, 0.2].map((Amount) => ({ DetailId: `${Amount}`, CreatTime: '', RuleType: '', Amount }))
  demo.answer(dayPracticeApi.GetMyRewardList, { List }, 1)
  await app.open('/pages/practice/awards/awards')
  await expect(app.front.locator('.total')).toHaveText('当月总奖励 0.3 元')

  // With no reply for the month chosen next, the total must turn to dashes; the 0.3 belongs to the
  // month before the change. Wheel 0 holds the year, so the request goes one year back in the same
  // month.
  demo.fail(dayPracticeApi.GetMyRewardList)
  await app.front.locator('.choice-pill').tap()
  await turnWheel(app, 0, 'previous')
  await app.tap('确认')
  await app.settle()
  await expect(app.front.locator('.total')).toHaveText('当月总奖励 - - 元')
  expect(demo.lastData(dayPracticeApi.GetMyRewardList)).toEqual({
    year: dayjs().year() - 1,
    month: dayjs().month() + 1,
  })
})
