/*
 * Follows questions to experts from asking to answering, editing and deleting, with the asker in
 * `app` and the expert in `otherApp` on the same demo backend. Requests are made to fail midway,
 * and the tests then check that a repeat neither duplicates a question or answer nor loses its
 * details. The lists are checked for how they sort and when they refresh.
 */
import { expertId, expertQuestionId } from '../demo/experts'
import { propertyResourceApi } from '../src/api/categories'
import { expertApi } from '../src/api/experts'
import { fileHandlers } from '../src/api/files'
import { expect, test, type App } from './harness'
import { addPicture } from './helpers/pictures'

const DETAIL = '/pages/expert/detail/detail'
const HISTORY = '/pages/expert/history/history'
const expert = { expertId: expertId('expert'), isInLine: true }

const card = (app: App, text: string) => app.front.locator('.kv-card', { hasText: text })

test('a question that becomes anonymous late is asked once, and answered with a picture', async ({
  app,
  otherApp,
  demo,
}) => {
  await app.open(DETAIL, expert)
  await app.tap('我要提问')
  await app.tap('应急管理')
  await app.front.getByRole('textbox').fill('洗眼器多久试一次水？')
  demo.fail(propertyResourceApi.SaveRelations, 'drop', 3)
  await app.tap('提交')
  await app.expectToast('提交失败')
  // The question was stored before its category failed, so this change has to reach the stored
  // question and not create another.
  await app.tap('匿名')
  await app.tap('提交')
  // A duplicate from the second submission would raise this count by one.
  await expect(app.front.getByRole('tab', { name: '未解决问题 3' })).toBeVisible()

  await otherApp.login('expert')
  await otherApp.open(DETAIL, expert)
  await otherApp.tap(/未解决问题/)
  const question = card(otherApp, '洗眼器')
  // The `s` flag lets the dot cross line breaks between the category and the asker's name.
  await expect(question).toContainText(/应急管理.*匿名用户/s)
  await question.getByRole('button', { name: '答复' }).tap()
  // Quotes and a backslash are characters that a careless round trip through JSON or HTML would
  // alter; the asker's page must show them unchanged.
  await otherApp.front.getByRole('textbox').fill('每周一次，记在"点检\\记录"里。')
  await addPicture(otherApp)
  demo.fail(fileHandlers.upload)
  await otherApp.tap('提交')
  await otherApp.expectToast('上传失败')
  await otherApp.tap('提交')
  await otherApp.expectPage(DETAIL)
  // One request in total: the attempt whose upload failed must not have sent an answer.
  expect(demo.requests(expertApi.AddAnswer)).toHaveLength(1)

  await app.open(HISTORY)
  await expect(card(app, '洗眼器')).toContainText('每周一次，记在"点检\\记录"里。')
  await expect(card(app, '洗眼器').locator('.kv-rich-text img')).toHaveCount(1)
})

test('an anonymous question can be edited only once it has loaded', async ({ app, demo }) => {
  const query = { expertId: expertId('xuhuifang'), questionId: expertQuestionId('overtime') }
  demo.fail(expertApi.GetQuestionInfo)
  await app.open('/pages/expert/question/question', query)
  await expect(app.front.getByRole('textbox')).toHaveCount(0)
  await expect(app.front.getByRole('button', { name: '提交' })).toBeDisabled()

  // The failure applied to the first visit; opening the same address again loads the question.
  await app.open('/pages/expert/question/question', query)
  await expect(app.front.getByRole('radio', { name: '职业健康' })).toBeChecked()
  await app.tap('提交')
  // Nothing was changed in the form, so `Anonymous: 1` has to come from the loaded question. A
  // form submitted before loading could have dropped it.
  await expect.poll(() => demo.lastData(expertApi.UpdateQuestion)).toMatchObject({ Anonymous: 1 })
})

test('the unanswered tab drops the sort by answer time, and its questions can be deleted', async ({
  app,
  demo,
}) => {
  await app.open(HISTORY)
  await app.tap('回答时间')
  await app.tap('未答复')
  // Looks at the latest request, as earlier ones still carry other tabs and sorts.
  await expect
    .poll(() => demo.requests(expertApi.GetQuestionHistorytList).at(-1))
    .toMatchObject({ data: { Index: '2' }, page: { sortField1: 'UpdateTime', SortType1: 'desc' } })

  // `last()` depends on the list's order and length, so the list must have stopped changing first.
  await app.settle()
  await card(app, '跨班').last().getByRole('button', { name: '更多操作' }).tap()
  await app.tap('删除')
  await app.tap('确定')
  await app.expectToast('删除成功')
  await expect(card(app, '跨班')).toHaveCount(0)
})

test("coming back from an expert refreshes that expert's row", async ({ app, demo }) => {
  await app.open('/pages/expert/index/index')
  await app.tap('安全生产')
  await expect(app.front.getByText('最近回答')).toHaveCount(0)
  await app.tap('曹阳')
  await app.expectPage(DETAIL)
  // Asked behind the page's back, so the new count can appear only if the list fetches the row
  // again on return.
  await demo.call(expertApi.AddQuestion, {
    ExpertId: expertId('caoyang'),
    Content: '怎样验电？',
    Anonymous: 0,
  })
  await app.back()
  await expect(card(app, '曹阳')).toContainText('2人提问过')
})
