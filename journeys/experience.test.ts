/*
 * Drives the sharing pages as a user would, against a demo backend whose requests can be made to
 * fail, be held back or be answered with altered data. The tests follow a share from the editor
 * through publishing to the list, then its readers' comments, then the author's own list. What
 * arrived is judged from the recorded requests and from the demo's `shares`, so a success toast is
 * not taken as proof. Failures are set up just before the tap that should meet them, which makes
 * the order of those lines matter.
 */
import { shareId, shares } from '../demo/experience'
import { passAudits } from '../demo/frame'
import { disturbances } from '../demo/frame/traffic'
import { propertyResourceApi } from '../src/api/categories'
import { ExperienceState, experienceShareApi as api } from '../src/api/experience'
import { fileHandlers } from '../src/api/files'
import { expect, test, type App } from './harness'
import { setKeyboardHeight } from './helpers/keyboard'
import { addPicture } from './helpers/pictures'

const HOME = '/pages/experience/index/index'
const EDITOR = '/pages/experience/operate/operate'
const CENTRE = '/pages/experience/personal/personal'

/**
 * Matches on any part of the card's text, so several cards can answer; callers narrow it with
 * `first()` or assert the count.
 */
const card = (app: App, text: string) => app.front.locator('.kv-card', { hasText: text })

test('a share is published once and whole, past a refused upload and a refused category', async ({
  app,
  demo,
}) => {
  await app.open(HOME)
  await app.tap('我要分享')
  await app.front.getByRole('textbox').first().fill('冬季防冻凝的体会')
  await app.tap('添加段落')
  const second = card(app, '段落2')
  await second.getByRole('textbox', { name: '段落标题' }).fill('伴热')
  await second.getByRole('textbox', { name: '段落描述' }).fill('每班摸一遍伴热线。')
  await addPicture(app, second)
  // Paragraph 1 is still blank, so the step is refused until that paragraph is deleted. The filled
  // paragraph 2 then becomes the sole one, which the saved `OrderIndex: 0` confirms.
  await app.tap('下一步')
  await app.expectToast('请输入段落1标题')
  await card(app, '段落1').getByRole('button', { name: '删除' }).tap()
  await app.tap('下一步')
  // Going back and forward again must not lose what was typed; the saved title and paragraph are
  // compared at the end.
  await app.back()
  await app.tap('下一步')

  await app.tap('发布')
  await app.expectToast('请选择封面')
  await addPicture(app)
  await app.tap('确定')
  // Two pictures have been added but one upload is expected by now. Waiting for it keeps the
  // failure set up next from landing on this request instead of the one made by 发布.
  await expect.poll(() => demo.requests(fileHandlers.upload)).toHaveLength(1)
  await app.tap('设备操作')

  demo.fail(fileHandlers.upload)
  await app.tap('发布')
  await app.expectToast('上传失败')
  // A failed upload has to stop the publish before the share is sent, or it would be stored
  // without its picture.
  expect(demo.requests(api.Add)).toEqual([])
  // This failure comes after the share itself went through, so the next 发布 has to finish the
  // category without adding a second share.
  demo.fail(propertyResourceApi.SaveRelations, { refuse: '系统繁忙' })
  await app.tap('发布')
  await app.expectToast('提交失败')
  await app.tap('发布')
  await app.expectPage(HOME)
  await app.expectToast('提交成功')
  expect(await app.stored('kv-experience-operation-cache')).toBe(-1)

  passAudits()
  const saved = shares.filter(({ Title }) => Title === '冬季防冻凝的体会')
  // `toMatchObject` on an array also compares its length, so this fails if the repeated attempts
  // left two shares with this title, or if the deleted paragraph was saved too.
  expect(saved).toMatchObject([
    { State: ExperienceState.Published, contents: [{ Title: '伴热', OrderIndex: 0 }] },
  ])
  // `Picture` holds a JSON list as a string, hence the parse before counting its one entry.
  expect(JSON.parse(saved[0]!.contents[0]!.Picture!)).toHaveLength(1)
  await app.tap('设备操作')
  await expect(app.front.getByText('冬季防冻凝的体会')).toBeVisible()
})

// Each row is a way to go on after the failure. With no title the kept draft is published again
// and one share must exist; with a new title the text counts as another share, so both titles must
// be there.
for (const [next, title, titles] of [
  ['it is finished once', undefined, ['冬季防冻凝的体会']],
  ['the next one leaves it alone', '夏季防汛的体会', ['冬季防冻凝的体会', '夏季防汛的体会']],
] as const) {
  test(`after a share whose category did not arrive, ${next}`, async ({ app, demo }) => {
    const before = shares.all().length
    await app.open(HOME)
    await app.tap('我要分享')
    await app.expectPage(EDITOR)
    for (const box of await app.front.getByRole('textbox').all()) await box.fill('冬季防冻凝的体会')
    await app.tap('下一步')
    await addPicture(app)
    await app.tap('确定')
    await app.tap('设备操作')
    // The share gets stored while its category is lost, leaving the half-finished state that the
    // second visit to the editor starts from.
    demo.fail(propertyResourceApi.SaveRelations, 'drop', 3)
    await app.tap('发布')
    await app.expectToast('提交失败')
    await app.back()
    await app.back()

    await app.tap('我要分享')
    if (title) await app.front.getByRole('textbox').first().fill(title)
    await app.tap('下一步')
    await app.tap('发布')
    await app.expectPage(HOME)
    // Shares are compared by position from `before` on, so those the demo already had do not
    // count.
    const added = shares.all().slice(before)
    expect(added.map(({ Title }) => Title)).toEqual(titles)
    // The last added share must carry its one category, which shows that the second publish sent
    // it and did not take the earlier attempt as done.
    expect(added.at(-1)?.categories).toHaveLength(1)
  })
}

test('a stored share without a title can be given one', async ({ app, demo }) => {
  const ExperienceId = shareId('drum')
  const stored = await demo.call(api.GetInfos, { ExperienceId })
  // Keeps the real reply and blanks just the title; `null!` gets the null past a type that does
  // not allow it.
  demo.answer(api.GetInfos, { ...stored, Info: { ...stored.Info, Title: null! } })
  await app.open(EDITOR, { id: ExperienceId })
  await app.tap('下一步')
  await app.expectToast('标题')
  await app.front.getByRole('textbox').first().fill('汽包水位的三冲量控制')
  await app.tap('下一步')
  await app.tap('临时保存')
  await expect.poll(() => demo.lastData(api.Add)).toMatchObject({ Info: { Title: '汽包水位的三冲量控制' } })
})

test('a share that did not load cannot be overwritten', async ({ app, demo }) => {
  demo.fail(api.GetInfos)
  await app.open(EDITOR, { id: shareId('drum') })
  await expect(app.front.getByText('数据请求出错')).toBeVisible()
  // With no way to the next step, the blank form cannot be saved over the stored share.
  await expect(app.front.getByRole('button', { name: '下一步' })).toHaveCount(0)
})

test('a reader is counted, likes and replies to a reply', async ({ app, demo }) => {
  const ExperienceId = shareId('bearing')
  // Read before the page opens, because the visit itself should raise `ViewNum` by one.
  const before = (await demo.call(api.GetInfos, { ExperienceId })).Info
  await app.open('/pages/experience/detail/detail', { id: ExperienceId, state: ExperienceState.Unpublished })
  await app.tap('点赞')
  await app.expectToast('点赞成功!')

  const replies = app.front.locator('li li')
  await replies.first().getByRole('button', { name: '回复TA' }).tap()
  await app.dialog.getByRole('textbox').fill('油多久换一次？')
  demo.fail(api.SaveComment)
  await app.tap('发布')
  await app.expectToast('评论失败')
  // The text is not typed again, so it has to survive the failed attempt. `CommentNum` must still
  // grow by one, not two.
  await app.tap('发布')
  await expect(replies.last()).toContainText(/张明远\s*回复\s*刘海涛\s*油多久换一次？/)

  expect((await demo.call(api.GetInfos, { ExperienceId })).Info).toMatchObject({
    ViewNum: before.ViewNum + 1,
    LikeNum: before.LikeNum + 1,
    CommentNum: before.CommentNum + 1,
  })
})

test('the comment editor goes with the keyboard, and a late reply costs the next comment nothing', async ({
  app,
  demo,
}) => {
  await app.open('/pages/experience/detail/detail', {
    id: shareId('bearing'),
    state: ExperienceState.Published,
  })
  const field = app.dialog.getByRole('textbox')
  // Keeps the first comment's reply pending until `release()`, so that it arrives while the second
  // comment is being written.
  const release = demo.hold(api.SaveComment)
  await app.tap('谈谈你的感受吧~')
  await setKeyboardHeight(app, 300)
  await field.fill('第一条')
  await app.tap('发布')
  await setKeyboardHeight(app, 0)
  await expect(field).toBeHidden()

  await app.tap('谈谈你的感受吧~')
  await field.fill('第二条')
  release()
  await app.expectToast('评论成功')
  // The reload drops what the page held in memory, so the second draft must have been stored and
  // not cleared by the late success.
  await app.page.reload()
  await app.tap('谈谈你的感受吧~')
  await expect(field).toHaveValue('第二条')
  await app.tap('发布')
  await expect.poll(() => demo.lastData(api.SaveComment)).toMatchObject({ Content: '第二条' })
  await expect(field).toBeHidden()

  let fail = () => {}
  // A promise runs its executor at once, so `fail` is already the resolver here. Calling it later
  // ends the delay and lets the 500 through.
  const delay = new Promise<void>((resolve) => (fail = resolve))
  disturbances.add({ path: api.SaveComment.path, delay, failure: 500, times: 1 })
  await app.tap('谈谈你的感受吧~')
  await setKeyboardHeight(app, 300)
  await field.fill('第三条')
  await app.tap('发布')
  await setKeyboardHeight(app, 0)
  await app.front.getByRole('button', { name: '回复TA' }).first().tap()
  await field.fill('一句回复')
  // The third comment fails while a reply is open. Its text must not replace the reply, yet must
  // be back when the comment editor is next opened, so each draft is kept apart.
  fail()
  await app.expectToast('评论失败')
  await expect(field).toHaveValue('一句回复')
  await setKeyboardHeight(app, 300)
  await setKeyboardHeight(app, 0)
  await app.tap('谈谈你的感受吧~')
  await expect(field).toHaveValue('第三条')
})

test('the author filters, withdraws, resubmits and deletes in the sharing centre', async ({ app, demo }) => {
  const choose = async (text: string, action: string) => {
    await card(app, text).first().getByRole('button', { name: '更多操作' }).tap()
    await app.tap(action)
  }
  await app.open(CENTRE)
  demo.fail(api.Unpublish)
  await choose('脚手架', '取消提交')
  await app.expectToast('取消发布失败')
  // Tapped directly and not through `choose`, since the menu has to stay open after the failure.
  await app.tap('取消提交')
  await expect(card(app, '脚手架')).toContainText('未发布')
  await choose('脚手架', '删除')
  await expect(card(app, '脚手架')).toHaveCount(0)
  expect(demo.lastData(api.Delete)).toEqual([shareId('scaffold')])

  await app.tap('全部')
  await app.tap('已驳回')
  await app.tap('确定')
  // Waiting for this card to go shows that the filter is applied before a card is picked from the
  // list.
  await expect(card(app, '罐内气体')).toHaveCount(0)
  await choose('桶装溶剂', '重新提交')
  await app.expectPage(EDITOR)
  await app.front.getByRole('textbox').first().fill('桶装溶剂分装须先接地')
  await app.tap('下一步')
  await app.tap('发布')
  await expect(card(app, '桶装溶剂分装须先接地')).toContainText('待审核')

  await app.tap('评论')
  await choose('学到了', '编辑')
  await app.dialog.getByRole('textbox').fill('已经对照过了。')
  await app.tap('发布')
  await expect(card(app, '已经对照过了。')).toHaveCount(1)
})
