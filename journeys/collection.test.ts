/*
 * Browser journeys through the collection page, driven by `app` against the `demo` server. The
 * page shows tabs of swipeable rows; small helpers find a tab's pane and rows, and `cancelFirst`
 * swipes the first row and taps its button. The tests compare what the page shows with the
 * requests that the demo server received. The first test opens the page without `storage`, to see
 * the gesture guide; the others log in with it.
 */
import { collectedQuestions } from '../demo/collection'
import { SECOND } from '../demo/frame'
import { questionBankApi } from '../src/api/banks'
import { collectionApi, questionsCollectionApi } from '../src/api/collection'
import { courseApi } from '../src/api/courses'
import { expect, test, type App } from './harness'

const PAGE = '/pages/collection/collection'
/**
 * The same value that the first test finds stored once the guide has been shown, so a login with
 * it begins as if the gesture had been seen.
 */
const storage = { 'kv-collect-guide-show': { value: true } }

const pane = (app: App, name: string) => app.front.getByRole('tabpanel', { name }).last()
const rows = (app: App, name: string) => pane(app, name).locator('.kv-swipe-row')
const turnTo = (app: App, name: string) => app.front.getByRole('tab', { name }).tap()

async function cancelFirst(app: App, name: string) {
  const row = rows(app, name).first()
  // Playwright's hover scrolls the row into view, so the drag starts on something visible.
  await row.hover()
  await app.drag(row, { x: -150, rest: true })
  await row.getByRole('button', { name: '取消收藏' }).tap()
}

test('the page turns to the first tab with entries, and shows the gesture once', async ({ app, demo }) => {
  // With no courses to show, the page has to pass over their tab and select the banks.
  demo.answer(courseApi.GetList, { List: [], TotalCount: 0 })
  await app.controlClock()
  await app.open(PAGE)
  await expect(app.front.getByRole('tab', { selected: true })).toHaveText('题库收藏')
  const guide = app.page.getByRole('button', { name: '向左滑动' })
  await expect(guide).toBeVisible()
  await app.pass(4 * SECOND)
  await expect(guide).toBeHidden()
  await turnTo(app, '题目收藏')
  await expect(rows(app, '题目收藏').first()).toBeVisible()
  await expect(guide).toBeHidden()
  expect(await app.stored('kv-collect-guide-show')).toEqual({ value: true })
})

test('a bank is sorted, acted on and cancelled at the second try', async ({ app, demo }) => {
  await app.login('learner', { storage })
  await app.open(PAGE)
  await turnTo(app, '题库收藏')
  await pane(app, '题库收藏').getByRole('button', { name: '名称排序' }).tap()
  await expect
    .poll(() => demo.requests(questionBankApi.GetList).at(-1)?.page)
    .toMatchObject({ SortField1: 'Name', SortType1: 'ASC', SortField2: 'CollectionTime', SortType2: 'DESC' })
  await app.settle()

  await rows(app, '题库收藏').first().locator('.question-button').last().tap()
  await expect(app.dialog).toContainText('题目状态')
  await app.back()
  await expect(app.dialog).toBeHidden()

  // The failure holds for one call: the first cancel leaves all three rows, the second brings them
  // down to two.
  demo.fail(collectionApi.DeleteCollection)
  await cancelFirst(app, '题库收藏')
  await app.expectToast('取消收藏失败，请稍后重试')
  await expect(rows(app, '题库收藏')).toHaveCount(3)
  await cancelFirst(app, '题库收藏')
  await app.expectToast('取消收藏成功')
  await expect(rows(app, '题库收藏')).toHaveCount(2)
  await expect(pane(app, '题库收藏')).toContainText('总收藏数 2')
})

test('a question opens afresh each time, and a cancel makes the next page skip none', async ({
  app,
  demo,
}) => {
  await app.login('learner', { storage })
  await app.open(PAGE)
  await turnTo(app, '题目收藏')
  const questions = rows(app, '题目收藏')

  await questions.first().tap()
  await app.dialog.getByRole('radio').first().tap()
  await expect(app.dialog).toContainText('正确答案')
  await app.tap('关闭')
  await expect(app.dialog).toBeHidden()
  await questions.first().tap()
  await expect(app.dialog.getByRole('radio').first()).not.toBeChecked()
  await expect(app.dialog).not.toContainText('正确答案')
  await app.back()
  await expect(app.dialog).toBeHidden()

  // Read before the cancel, while the first record is still the one about to go.
  const { ModuleId, ProjectId, QuestionRecordId } = collectedQuestions.all()[0]!
  await cancelFirst(app, '题目收藏')
  await app.expectToast('取消收藏成功')
  expect(demo.lastData(questionsCollectionApi.DeleteCollection)).toEqual({
    ModuleId,
    ProjectId,
    QuestionRecordId,
  })
  // Each attempt scrolls to the last loaded row, which brings in more, and waits only 500 ms
  // before it scrolls again. Were the next page asked for as if no row had gone, one question
  // would be skipped and the count would stay one short.
  await expect(async () => {
    await questions.last().scrollIntoViewIfNeeded()
    await expect(questions).toHaveCount(collectedQuestions.all().length, { timeout: 500 })
  }).toPass()
})

test('a course and a document are opened from their rows', async ({ app }) => {
  await app.login('learner', { storage })
  await app.open(PAGE)
  await rows(app, '课程收藏').first().tap()
  await app.expectPage('/pages/courseLearning/study/study', { moduleId: 310302 })
  await app.back()
  await app.expectPage(PAGE)
  await turnTo(app, '资料收藏')
  await rows(app, '资料收藏').first().tap()
  await app.expectPage('/pages/article/detail/detail')
})
