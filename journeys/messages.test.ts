/*
 * Follows a learner from three unread messages to none: one is read by opening it, the other two
 * by marking all, and the badge must agree.
 */
import { messageApi } from '../src/api/messages'
import { expect, test } from './harness'

test('reading messages lowers the badge, and a failed marking says so', async ({ app, demo }) => {
  await app.open('/pages/personal/index/index')
  const bell = app.front.getByRole('button', { name: '消息提醒' })
  await expect(bell).toHaveText('3')
  await bell.tap()
  await app.tap('创建考试通知')
  await expect(app.front.getByText('张明远，您好！', { exact: true })).toBeVisible()
  await app.settle()
  await app.back()
  await expect(app.front.getByRole('link')).toHaveCount(2)

  // The failure hits one request only, so the same button succeeds at the second tap.
  demo.fail(messageApi.Readed)
  await app.tap('全部已读')
  await app.expectToast('标注全部已读失败')
  await app.tap('全部已读')
  await app.expectToast('已标注全部已读')
  await expect(app.front.getByRole('button', { name: '全部已读' })).toBeDisabled()

  await app.tap('未读')
  await app.tap('已读')
  await app.dialog.getByRole('button').last().tap()
  await expect(app.front.getByRole('link')).toHaveCount(5)
  // The filter must reach the server, not just hide rows.
  expect(demo.lastData(messageApi.GetList)).toEqual({ MessageState: 'Readed' })
  await app.back()
  await expect(bell).toHaveText('')
})
