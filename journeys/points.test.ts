/*
 * Checks the points pages: tasks, monthly sums, rankings and weekly goals. Points are granted
 * straight into the demo's stores, while replies that are empty, failing or need exact figures are
 * planted per endpoint. Several tests then read back the last request, because the choice made in
 * a picker shows most exactly in what is sent. A figure that could not be loaded is expected as "-
 * -", never as zero or an older value.
 */
import { account, grantPoints } from '../demo/stores'
import { milePostApi, pointsRankingApi, studyTaskApi, weeklyCompletionApi } from '../src/api/points'
import { surveyApi } from '../src/api/questionnaires'
import { expect, test } from './harness'

test('the tasks show what is done and what can be done', async ({ app, demo }) => {
  grantPoints(account('learner'), { task: 'PracticeUserPK', points: 4, title: '对战' })
  // No open survey means nothing to do, which must disable the button, unlike 课程学习 below.
  demo.answer(surveyApi.StudentGetSurveyCount, 0)
  await app.open('/pages/integral/index/index')
  const button = (task: string) =>
    app.front.getByRole('listitem').filter({ hasText: task }).getByRole('button')
  // A finished login has no button at all, whereas a finished battle keeps one that reads 已完成.
  await expect(button('每日登录')).toHaveCount(0)
  await expect(button('双人对战')).toHaveText('已完成')
  await expect(button('问卷调查')).toBeDisabled()
  await expect(button('课程学习')).toBeEnabled()
})

test("a month's sum leads to its grants", async ({ app, demo }) => {
  // The ampersand must come through to the page as a plain character, neither cut off nor escaped.
  grantPoints(account('learner'), { task: 'PracticeUserPK', points: 2.5, title: '对战 A&B' })
  await app.open('/pages/integral/myIntegral/myIntegral')
  await app.tap(/双人对战/)
  await expect(app.front).toContainText('对战 A&B')

  await app.tap('双人对战')
  await app.page.getByRole('radio', { name: '每日登录' }).tap()
  await app.page.getByRole('button', { name: '确定' }).tap()
  await expect(app.front).not.toContainText('对战 A&B')
  // getMonth counts from 0, hence the + 1 below: January is sent as 1.
  const now = new Date()
  expect(demo.lastData(studyTaskApi.GetDetail)).toEqual({
    Year: now.getFullYear(),
    Month: now.getMonth() + 1,
    TaskType: 'CommonPeopleOnline',
  })
})

test("a month that fails to load does not keep the other month's total", async ({ app, demo }) => {
  grantPoints(account('learner'), { task: 'PracticeUserPK', points: 2, title: '对战' })
  await app.open('/pages/integral/myIntegral/myIntegral')
  const total = app.front.locator('.total b')
  // A real total has to stand there first, or the later "- -" would not prove that it was cleared.
  await expect(total).not.toHaveText('0.0')
  demo.fail(studyTaskApi.GetUserTypeStatistics)
  await app.front.locator('.kv-select').first().tap()
  // Picks a row that is not selected, so the month really changes whatever today's date is.
  await app.dialog.locator('.van-picker-column__item:not(.van-picker-column__item--selected)').first().tap()
  await app.tap('确定')
  await expect(total).toHaveText('- -')
  await app.tap('刷新')
  // The other month's sum is not fixed by this test, so its form is checked: digits and one
  // decimal.
  await expect(total).toHaveText(/^\d+\.\d$/)
})

test('a month wheel beyond a shorter year rests on its last month', async ({ app, demo }) => {
  // All twelve months of 2021 but two of 2022, so that March exists in one year and not in the
  // other.
  const span = { BeginTime: '2021-01-01T00:00:00', EndTime: '2022-02-28T23:59:59' }
  demo.answer(milePostApi.GetMilePost, {
    List: [{ Id: 7, Name: '第一期', Integral: 0, RankNumber: 1, ...span }],
  })
  await app.login('learner', { locale: 'en' })
  await app.open('/pages/integral/myIntegral/myIntegral', { id: 7 })
  await app.tap(/2022/)
  // March is chosen under 2021; turning to 2022 then leaves the wheel beyond its end, and it must
  // fall back to February. Each row has to be selected before the next tap, as the wheels move.
  for (const row of ['2021', 'February', 'March', '2022']) {
    await app.dialog.getByRole('button', { name: row }).tap()
    await expect(app.dialog.locator('.van-picker-column__item--selected', { hasText: row })).toBeVisible()
  }
  await expect(app.dialog.locator('.van-picker-column__item--selected').last()).toHaveText('February')
  await app.tap('Confirm')
  await expect(app.front.locator('.sums')).toHaveAttribute('aria-busy', 'false')
  expect(demo.lastData(studyTaskApi.GetUserTypeStatistics)).toEqual({ Year: 2022, Month: 2 })
})

test('nobody is named under another requirement', async ({ app, demo }) => {
  await app.open('/pages/exposure/index/index')
  await expect(app.front.getByRole('tab')).toHaveText(['未达15分', '未达30分'])
  await expect(app.front.locator('.person').first()).toBeVisible()
  // Set once the first tab has its people, so the failure meets the second tab's request.
  demo.fail(weeklyCompletionApi.GetUncompletions)
  await app.drag(app.front.getByRole('tabpanel'), { x: -250 })
  await expect(app.front.getByRole('tab', { selected: true })).toHaveText('未达30分')
  await expect(app.front.locator('.person')).toHaveCount(0)
})

test('a range of months narrows the weekly goals', async ({ app, demo }) => {
  const year = new Date().getFullYear()
  await app.open('/pages/exposure/list/list')
  await app.tap(/开始时间/)
  await app.dialog.getByRole('button', { name: `${year - 1}年` }).tap()
  // Exact, because 2月 is also part of 12月.
  await app.dialog.getByRole('button', { name: '2月', exact: true }).first().tap()
  await app.tap('确定')
  await expect(app.dialog.getByRole('tab', { selected: true })).toHaveText('结束时间')
  // The first 确定 only turns to the end of the range; the list keeps its open range until both ends
  // are confirmed.
  expect(demo.lastData(weeklyCompletionApi.GetCompletions)).toEqual({ StartDate: null, EndDate: null })

  await app.tap('确定')
  await expect(app.front).toContainText(`${year - 1}年2月 ~ ${year}年1月`)
  await app.settle()
  // Months become whole days: from the first second of February to the last second of January,
  // twelve months in all.
  expect(demo.requests(weeklyCompletionApi.GetCompletions).at(-1)).toMatchObject({
    data: { StartDate: `${year - 1}-02-01 00:00:00`, EndDate: `${year}-01-31 23:59:59` },
    page: { PageSize: 12, CurrentPageIndex: 0, SortField1: 'WeekIdx', SortType1: 'DESC' },
  })
})

test('the showcase learns nothing of the login', async ({ app }) => {
  // Listening starts before the page opens, or the request could be gone by the time anyone waits
  // for it.
  const asked = app.page.waitForRequest(/showcase/)
  await app.open('/pages/weichuangxin/index/index')
  expect(await (await asked).allHeaders()).not.toHaveProperty('referer')
  // That token would let a sandboxed frame keep its real origin.
  await expect(app.front.locator('iframe')).not.toHaveAttribute('sandbox', /allow-same-origin/)
})

test('hundredths show, and between two ranking periods no figure stands for the unknown', async ({
  app,
  demo,
}) => {
  // One decimal would turn 0.04 into 0.0 and hide the gain.
  demo.answer(studyTaskApi.GetTodayIntegral, { Integral: 0.04 })
  demo.answer(pointsRankingApi.GetPeriodList, { List: [] })
  await app.open('/pages/integral/index/index')
  await expect(app.front).toContainText('今天已获取0.04积分')
  await expect(app.front.locator('.total b')).toHaveText('- -')
})
