/*
 * Checks that the points and study-hours rankings show what belongs to the chosen tab, period and
 * company, and that paging keeps its place after a failure. Expected figures come from the demo
 * standings, while the requests recorded by `demo` show which filters were sent. In the rows on
 * screen the learner's own comes first, so place n stands at index n.
 */
import { ranking } from '../demo/ranking/standings'
import { account } from '../demo/stores'
import { pointsRankingApi } from '../src/api/points'
import { learnTimeRankingApi } from '../src/api/ranking'
import { expect, test } from './harness'

const RANKING = '/pages/rank/index/index'

test('late replies of the points ranking leave the study hours alone', async ({ app, demo }) => {
  const releases = [demo.hold(pointsRankingApi.GetRanking), demo.hold(pointsRankingApi.GetMyRanking)]
  await app.launch(RANKING)
  // The request has to be on its way before the tab changes, or there would be no late reply to
  // ignore.
  await expect.poll(() => demo.requests(pointsRankingApi.GetRanking)).toHaveLength(1)
  await app.tap('学时排行榜')
  const rows = app.front.locator('.kv-rank-row')
  await expect(rows.nth(10)).toBeAttached()
  for (const release of releases) release()
  await app.settle()

  const entries = ranking('StudyTime', {})
  const mine = entries.find(({ UserId }) => UserId === account('learner').UserId)!
  // Places count from 1 and the array from 0: for place 5 the one above is `entries[3]`. Place 1
  // gives index -1, hence undefined, and the gap is not checked.
  const above = entries[mine.RankNumber - 2]
  // Values are divided by 60 and shown with two decimals, so 90 reads 1.50.
  await expect(rows.nth(1)).toContainText((entries[0]!.StudyTime / 60).toFixed(2))
  await expect(rows.first()).toContainText((mine.StudyTime / 60).toFixed(2))
  if (above)
    await expect(rows.first()).toContainText(`${((above.StudyTime - mine.StudyTime) / 60).toFixed(2)}分钟）`)
  expect(demo.lastData(learnTimeRankingApi.GetMyRanking)).not.toHaveProperty('PeriodId')
})

test('the list and the own row follow the same choices', async ({ app, demo }) => {
  await app.open(RANKING)
  const Year = new Date().getFullYear()
  expect(demo.lastData(pointsRankingApi.GetRanking)).toMatchObject({
    Year,
    PeriodId: `${Year}`,
    Company: null,
  })

  await app.front.getByRole('tab', { name: '周榜' }).tap()
  await app.tap('单位筛选')
  await app.dialog.getByText('炼油分公司').tap()
  await app.tap('确定')
  await app.settle()
  const week = { DateType: 'week', Year: null, ReRanking: 1 }
  expect(demo.lastData(pointsRankingApi.GetRanking)).toMatchObject({ ...week, Company: 100100 })
  // The same company goes out as a number for the list and as a string for the own row.
  expect(demo.lastData(pointsRankingApi.GetMyRanking)).toMatchObject({ ...week, Company: '100100' })
})

test('a failed page skips no places', async ({ app, demo }) => {
  await app.open(RANKING)
  demo.fail(pointsRankingApi.GetRanking)
  const more = app.front.locator('.kv-load-more')
  await more.scrollIntoViewIfNeeded()
  await expect.poll(() => demo.requests(pointsRankingApi.GetRanking).length).toBeGreaterThan(1)
  await app.settle()
  // Going up and down again brings the end of the list into view anew, which asks for the failed
  // page once more.
  await app.front.locator('.kv-rank-row').first().scrollIntoViewIfNeeded()
  await app.settle()
  await more.scrollIntoViewIfNeeded()
  // Had the failed page been counted as loaded, a later place would stand here.
  await expect(app.front.locator('.kv-rank-row .place').nth(11)).toHaveText('11')
})
