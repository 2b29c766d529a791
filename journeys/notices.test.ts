/*
 * Checks the notice list: a read notice loses its mark without the list being fetched again, a
 * download is confirmed first, and empty category trees do no harm.
 */
import { propertyContextApi } from '../src/api/categories'
import { NOTICE_MODULE, noticeApi } from '../src/api/notices'
import { expect, test } from './harness'

test('a notice loses its mark once read, and its attachment asks before it downloads', async ({
  app,
  demo,
}) => {
  await app.open('/pages/information/message/message')
  const card = app.front.getByRole('link', { name: '冬季防冻防凝' })
  await expect(card).toContainText('未读')
  await card.tap()
  await app.tap(/防冻防凝检查表/)
  await expect(app.dialog).toContainText('确定要下载附件吗？')
  await app.tap('取消')
  // Counted just before going back; the same number afterwards proves that the mark was removed
  // locally.
  const listings = demo.requests(noticeApi.GetStudentNoticeList).length
  await app.back()
  await expect(card).not.toContainText('未读')
  expect(demo.requests(noticeApi.GetStudentNoticeList)).toHaveLength(listings)
  expect(demo.lastData(noticeApi.GetStudentNoticeList)).toEqual({ Property: [] })

  await app.tap('安全通报')
  await expect(app.front.getByRole('link')).toHaveCount(3)
})

test('notices are listed when a category tree has no categories at all', async ({ app, demo }) => {
  const { List } = await demo.call(propertyContextApi.GetTrees, { Module: NOTICE_MODULE, MaxCount: -1 })
  // The real trees are kept and only their roots are set to null, so the page still gets a
  // well-formed list.
  demo.answer(propertyContextApi.GetTrees, { List: List.map((tree) => ({ ...tree, RootNode: null })) })
  await app.open('/pages/information/message/message')
  await expect(app.front.getByRole('link', { name: '冬季防冻防凝' })).toBeVisible()
})
