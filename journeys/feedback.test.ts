/*
 * Journeys around the personal feedback list: an entry is sent and answered, its picture is
 * viewed, and a list with an untyped entry is drawn. Each test sets up the deployment through
 * `demo` before the step that meets it, then acts through `app`. The result is read from the front
 * page or from the log of requests.
 */
import { passAudits } from '../demo/frame'
import { feedbackApi } from '../src/api/feedback'
import { NIL_GUID } from '../src/api/records'
import { expect, test } from './harness'
import { addPicture } from './helpers/pictures'

test('system feedback survives a failure, is listed, and gets its reply', async ({ app, demo }) => {
  await app.open('/pages/personal/feedback/my/my')
  await app.tap('系统反馈')
  await app.tap('问题反馈')
  await app.tap('功能异常')
  await app.front.getByRole('textbox').fill('扫码没有反应')
  await addPicture(app)
  await app.tap('查看图片')
  await app.expectPage('/pages/answer/image/image')
  await app.back()
  // Fails one call only, so the first submit gets HTTP 500 and the second goes through. Nothing is
  // filled in again between them, so the form must have kept its content.
  demo.fail(feedbackApi.Add)
  await app.tap('提交')
  await app.expectToast('提交失败')
  await app.tap('提交')
  await app.expectPage('/pages/personal/feedback/my/my')
  expect(demo.lastData(feedbackApi.Add)).toMatchObject({
    FeedbackTypeId: 1,
    ModuleId: 1,
    ProjectId: NIL_GUID,
  })
  await expect(app.front.getByRole('article').first()).toContainText('扫码没有反应')

  passAudits()
  await app.front.locator('.kv-chips').getByText('已读取').tap()
  // An array of one pattern also demands that exactly one article is left.
  await expect(app.front.getByRole('article')).toHaveText([/扫码没有反应.*反馈回复/])
})

test('a look at a picture does not reload the list', async ({ app, demo }) => {
  await app.open('/pages/personal/feedback/my/my')
  await app.front.locator('.picture').tap()
  // Without this wait, going back could start from the list itself and leave it.
  await expect(app.front).not.toHaveAttribute('data-path', '/pages/personal/feedback/my/my')
  await app.back()
  await app.expectPage('/pages/personal/feedback/my/my')
  expect(demo.requests(feedbackApi.GetList)).toHaveLength(1)
})

test('one feedback without a type takes none of the others away', async ({ app, demo }) => {
  const all = { DataState: 'Normal', Search: { IsReadReply: -1, FeedbackTypeId: -1 } } as const
  const { List, TotalCount } = await demo.call(feedbackApi.GetList, all)
  const [first, ...others] = List
  demo.answer(feedbackApi.GetList, { List: [{ ...first!, FeedbackType: null }, ...others], TotalCount })
  await app.open('/pages/personal/feedback/my/my')
  await expect(app.front.getByRole('article')).toHaveCount(List.length)
})
