/*
 * Drives the questionnaire pages in a browser against a demo server whose replies a test can lose,
 * hold back or look up. `app` acts as the learner and `demo` steers or reads the server side, so
 * what is on screen can be compared with what was requested. Two journeys submit answers under bad
 * timing, one ends a questionnaire while it is in view, and one reads the sort fields that the
 * tabs send.
 */
import { MINUTE } from '../demo/frame'
import { surveyApi } from '../src/api/questionnaires'
import { expect, test, type App } from './harness'

const LIST = '/pages/questionnaire/index/index'

/**
 * Matches by contained text, so a question's number such as "1." finds its card as well as a title
 * does. An action on it fails if two cards match.
 */
const card = (app: App, name: string) => app.front.locator('.kv-card', { hasText: name })

test('a questionnaire with an open question and a lost network, through to its results', async ({
  app,
  demo,
}) => {
  await app.open(LIST)
  await card(app, '年度培训需求').getByRole('button', { name: '参与问卷' }).tap()
  await app.expectPage('/pages/questionnaire/fillin/fillin')

  await app.front.getByRole('radio', { name: '其他方式' }).tap()
  await card(app, '1.').getByRole('textbox').fill('师带徒')
  // Leaves the free-text option and comes back to it. The typed text has to survive this, as the
  // results show it further down.
  await app.front.getByRole('radio', { name: '现场实操' }).tap()
  await app.front.getByRole('radio', { name: '其他方式' }).tap()
  await app.front.getByRole('checkbox', { name: '应急处置' }).tap()
  await app.front.getByRole('radio', { name: '4' }).tap()
  // Two choices and the rating make 3; the open question is the fourth.
  await expect(app.front.locator('.answer-progress')).toHaveText('3 /4')
  // Scrolls away from the open question, so that finding it in view afterwards proves that the
  // refused submission scrolled there.
  await card(app, '1.').scrollIntoViewIfNeeded()
  await app.tap('提交')
  await app.expectToast('问卷未完成，暂无法提交')
  await expect(app.front.locator('textarea')).toBeInViewport()
  await app.front.locator('textarea').fill('多讲事故案例')

  demo.fail(surveyApi.StudentSubimitAnswer, 'drop')
  await app.tap('提交')
  await app.settle()
  const release = demo.hold(surveyApi.StudentSubimitAnswer)
  // Both clicks fall into one task, before a reply can come between them. They may send one
  // request, which makes 2 with the lost one.
  await app.front.getByRole('button', { name: '提交' }).evaluate((button: HTMLElement) => {
    button.click()
    button.click()
  })
  release()
  await app.expectPage('/pages/questionnaire/confirm/confirm')
  expect(demo.requests(surveyApi.StudentSubimitAnswer)).toHaveLength(2)

  await app.tap('查看结果')
  // The list must match in number and order: three answers carry `.chosen`, and the open one is
  // read from its dialog instead.
  await expect(app.front.locator('.chosen')).toHaveText([/其他方式\s*师带徒/, /应急处置/, /^4 分/])
  await app.tap('填写结果')
  await expect(app.dialog).toContainText('多讲事故案例')
  await app.tap('关闭')
  await expect(app.dialog).toBeHidden()
  await app.back()
  await app.expectPage(LIST)
  await expect(card(app, '年度培训需求')).toHaveCount(0)
  expect(await demo.call(surveyApi.StudentGetSurveyCount, {})).toBe(2)
})

test('a questionnaire that arrives after the learner has gone back leaves the list', async ({
  app,
  demo,
}) => {
  const survey = card(app, '检修期间')
  await app.open(LIST)
  await survey.getByRole('button').tap()
  await app.tap('告诉班组长')
  await app.front.getByRole('radio', { name: '4' }).tap()
  await app.front.locator('textarea').fill('照明不足')
  // Held until the learner is back on the list, so the card first stays and then has to go by the
  // late reply alone.
  const release = demo.hold(surveyApi.StudentSubimitAnswer)
  await app.tap('提交')
  await app.back()
  await expect(survey).toBeVisible()
  release()
  await expect(survey).toHaveCount(0)
})

test('a questionnaire that ends on screen stops at zero and cannot be joined', async ({ app }) => {
  // Has to precede opening, so that the page's countdown runs on the controlled clock.
  await app.controlClock()
  await app.open(LIST)
  await app.skip(41 * MINUTE)
  await expect(card(app, '检修期间').getByRole('timer')).toHaveText('0分钟0秒')
  await expect(card(app, '检修期间').getByRole('button')).toBeDisabled()
})

test('each tab sorts by its own date, and starts descending', async ({ app, demo }) => {
  // Undefined while no list was requested, which the polls below simply retry.
  const lastPage = () => demo.requests(surveyApi.StudentGetSurveyList).at(-1)?.page
  await app.open(LIST)
  await app.tap('开始时间')
  await expect.poll(lastPage).toMatchObject({ SortField1: 'BeginTime', SortType1: 'ASC' })
  await app.front.getByRole('tab', { name: '已完成' }).tap()
  // `toEqual` also rules out extra fields, such as a leftover of the first tab's BeginTime
  // sorting.
  await expect
    .poll(lastPage)
    .toEqual({ isPage: true, pageSize: 10, currentPageIndex: 0, SortField1: 'filltime', SortType1: 'desc' })

  await card(app, '班组安全文化').getByRole('button', { name: '查看问卷' }).tap()
  await expect(app.front).toContainText('平均分')
  await expect(app.front.getByRole('progressbar')).toHaveCount(0)
})
