/*
 * Walks a learner through the article library: writing and drafting an article, collecting one,
 * downloading its attachments and reading them as PDF. The tests act on the page through `app` and
 * steer the server through `demo`, which makes a call fail, holds its reply or tells which
 * requests came in. A failure or a hold is set up right before the step that triggers the call, so
 * earlier calls go through. The PDF tests look into the viewer's iframe; the last one feeds it a
 * document built here.
 */
import { articleId } from '../demo/articles'
import { seedFile } from '../demo/stores/files'
import { articleApi } from '../src/api/articles'
import { propertyResourceApi } from '../src/api/categories'
import { fileServerApi } from '../src/api/files'
import { NIL_GUID } from '../src/api/records'
import { paragraph } from '../src/api/richText'
import { expect, test } from './harness'
import { setKeyboardHeight } from './helpers/keyboard'

const LIBRARY = '/pages/article/index/index'

test('an article is written once, past a refused category and a lost one', async ({ app, demo }) => {
  await app.open(LIBRARY)
  await app.tap('我要提供')
  await app.front.getByRole('textbox', { name: '标题' }).fill('盲板抽堵要点')
  await app.front.getByRole('textbox', { name: '正文' }).fill('先泄压，再"挂牌"。')
  // Title and body alone don't enable the button; it takes the category tapped next.
  await expect(app.front.getByRole('button', { name: '提交' })).toBeDisabled()
  await app.tap('安全生产')

  // Only the category call fails, so the article itself is already stored when the learner tries
  // again.
  demo.fail(propertyResourceApi.SaveRelations, { refuse: '系统繁忙' })
  await app.tap('提交')
  await app.expectToast('保存失败')
  demo.fail(propertyResourceApi.SaveRelations, 'drop')
  // The first tap meets the dropped call; the second completes the save and leads back to the
  // library.
  await app.tap('提交')
  await app.tap('提交')
  await app.expectPage(LIBRARY)

  // Three taps, yet one SaveArticle: a retry may repeat the category but not the article. A second
  // request here would mean a duplicate, which the count of cards below would show as well.
  expect(demo.requests(articleApi.SaveArticle)).toHaveLength(1)
  await app.tap('安全生产')
  const card = app.front.locator('.kv-card', { hasText: '盲板抽堵要点' })
  await expect(card).toHaveCount(1)
  await expect(card.getByAltText('审核中')).toBeVisible()
})

test('the library shows a saved article, though the learner went back at once', async ({ app }) => {
  await app.open(LIBRARY)
  await app.tap('我要提供')
  await app.front.getByRole('textbox', { name: '标题' }).fill('盲板抽堵要点')
  await setKeyboardHeight(app, 300)
  await expect(app.front.getByRole('button', { name: '提交' })).toBeHidden()
  await app.front.getByRole('textbox', { name: '正文' }).fill('先泄压。')
  // The keyboard has to go down before 提交 can be tapped, since the button is hidden while it is
  // up.
  await setKeyboardHeight(app, 0)
  await app.tap('安全生产')
  await app.tap('提交')
  await app.expectToast('保存成功')
  // Leaves by hand right after the toast instead of waiting for the page to return by itself, so
  // the library must pick up the new article on this way back too.
  await app.back()
  await expect(app.front.locator('.kv-card', { hasText: '盲板抽堵要点' })).toBeVisible()
})

test('continuing a rich draft keeps its body and its category', async ({ app, demo }) => {
  // Rich content is a JSON string of paragraphs, which the plain text box can't show. The box is
  // therefore expected to be empty, and saving must send this very string back rather than the
  // empty text.
  const Content = JSON.stringify([paragraph('一'), paragraph('二')])
  const blank = { CompanyId: null, SourceRemark: '', Remark: '', IsDownload: 0, FilePathList: null }
  // Saved under NIL_GUID, so the Id comes from the server's answer. The save from the page has to
  // carry that Id, or it would start a second draft.
  const { Id } = await demo.call(articleApi.SaveArticle, {
    ...blank,
    ArticleId: NIL_GUID,
    Title: '草稿',
    Content,
    IsTemp: true,
  })
  // The page can't learn the draft's category. It must then send no SaveRelations at all, because
  // an empty one would state that the article has no category.
  demo.fail(propertyResourceApi.GetRelations)

  await app.open(LIBRARY)
  await app.tap('我要提供')
  await expect(app.front.getByRole('textbox', { name: '正文' })).toHaveValue('')
  await app.tap('临时保存')
  await app.expectToast('保存成功')

  expect(demo.lastData(articleApi.SaveArticle)).toMatchObject({ ArticleId: Id, Content, IsTemp: true })
  expect(demo.requests(propertyResourceApi.SaveRelations)).toEqual([])
})

test('nothing is opened in place of a draft that the server does not tell of', async ({ app, demo }) => {
  await app.open(LIBRARY)
  demo.fail(articleApi.GetArticleInfoEdit, { refuse: '系统繁忙' })
  await app.tap('我要提供')
  await app.expectToast('系统繁忙')
  // With the reply held, the library shows that it is busy; the editor opens only after release().
  const release = demo.hold(articleApi.GetArticleInfoEdit)
  await app.tap('我要提供')
  await expect(app.page.locator('.kv-busy')).toBeVisible()
  release()
  await app.expectPage('/pages/article/edit/edit')
})

test('what was typed for a new article waits in the draft', async ({ app }) => {
  const title = () => app.front.getByRole('textbox', { name: '标题' })
  await app.open(LIBRARY)
  await app.tap('我要提供')
  await title().fill('盲板抽堵要点')
  await app.tap('临时保存')
  await app.expectPage(LIBRARY)
  await app.tap('我要提供')
  await title().fill('盲板抽堵五要点')
  // Nothing is tapped to save the new title. The half second gives the page time to keep it by
  // itself before the library is opened afresh.
  await app.page.waitForTimeout(500)
  await app.open(LIBRARY)
  await app.tap('我要提供')
  // Two versions exist now: 盲板抽堵要点 in the saved draft and 盲板抽堵五要点 typed later. The later one wins,
  // and saving it below must not bring the older one back.
  await expect(title()).toHaveValue('盲板抽堵五要点')
  await app.tap('临时保存')
  await app.expectPage(LIBRARY)
  await app.tap('我要提供')
  await expect(title()).toHaveValue('盲板抽堵五要点')
})

test('a card collects its article, and sends a rich one to the computer', async ({ app, demo }) => {
  await app.open(LIBRARY)
  const card = app.front.locator('.kv-card', { hasText: '离心泵日常巡检要点' })
  await card.getByRole('button', { name: '收藏' }).tap()
  await app.expectToast('收藏成功')
  // Asked after the toast, so the count already includes this tap; the card must show the server's
  // number.
  const detail = await demo.call(articleApi.GetArticleInfo, { Id: articleId('pump') })
  await expect(card.getByRole('button', { pressed: true })).toContainText(String(detail?.CollectedCount))

  await card.getByRole('button', { name: '编辑' }).tap()
  await app.expectToast('请在PC端进行编辑')
})

test('an attachment is downloaded once the learner has confirmed', async ({ app }) => {
  await app.open('/pages/article/detail/detail', { articleId: articleId('confined-space') })
  await app.front.getByRole('button', { name: '下载', exact: true }).first().tap()
  // The wait starts before the tap, as a download that began earlier than the wait would be
  // missed. It isn't awaited here, because the tap that causes it is still to come.
  const download = app.page.waitForEvent('download')
  await app.tap('确定')
  // failure() waits for the download to end and gives null when it succeeded.
  expect(await (await download).failure()).toBeNull()
  await app.expectPage('/pages/article/detail/detail')
})

for (const name of ['有限空间作业指导书', '作业前检查表']) {
  test(`the attachment ${name} is drawn, and a double tap enlarges it`, async ({ app }) => {
    await app.open('/pages/article/detail/detail', { articleId: articleId('confined-space') })
    await app.tap(`${name}.pdf`)
    await expect(app.front.getByRole('heading', { name })).toBeVisible()

    // Counts the dark pixels of the first canvas that has a width. The data holds four bytes per
    // pixel, so `index % 4 === 0` picks red and `index + 3` is its alpha. Unpainted pixels read 0,
    // 0, 0, 0 and would pass for black without the alpha test.
    const inkedPixels = () =>
      app.front
        .frameLocator('iframe')
        .locator('canvas[width]')
        .first()
        .evaluate((canvas: HTMLCanvasElement) => {
          const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height)
          return data.filter((red, index) => index % 4 === 0 && red < 128 && data[index + 3]).length
        })
    await expect.poll(inkedPixels).toBeGreaterThan(1000)

    const sheet = app.front.frameLocator('iframe').locator('.page').first()
    const width = () => sheet.evaluate((page) => page.clientWidth)
    // Measured before the double tap, as the base for comparison: a sheet 360 wide has to grow
    // beyond 720.
    const fitted = await width()
    await sheet.dblclick()
    await expect.poll(width).toBeGreaterThan(2 * fitted)
  })
}

/** Its pages take a while to draw. */
function longPdf(pages: number) {
  // 5,000 lines across the page make drawing slow. For `at` = 101 the result is `101 0 m 107 800 l
  // S`, since 707 % 600 is 107.
  const strokes = Array.from({ length: 5_000 }, (_, at) => `${at % 600} 0 m ${(at * 7) % 600} 800 l S`)
  // Objects 1 to 3 are the catalog, the page tree and the shared content stream, so pages start at
  // 4: 200 pages take the numbers 4 to 203.
  const kids = Array.from({ length: pages }, (_, at) => `${at + 4} 0 R`)
  // The position in this list decides the object number, and the references are written out by
  // hand. Inserting or moving an entry breaks them.
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    `<</Type/Pages/MediaBox[0 0 600 800]/Count ${pages}/Kids[${kids.join(' ')}]>>`,
    `<</Length ${strokes.join('\n').length}>>stream\n${strokes.join('\n')}\nendstream`,
    ...kids.map(() => '<</Type/Page/Parent 2 0 R/Contents 3 0 R>>'),
  ]
  const body = objects.map((object, at) => `${at + 1} 0 obj${object}endobj`).join('\n')
  // No cross-reference table is written, so the reader has to find the objects by scanning the
  // file.
  return `%PDF-1.4\n${body}\ntrailer<</Root 1 0 R>>`
}

test('after a fling through a long document, what is seen is drawn first', async ({ app, demo }) => {
  const FileId = seedFile('手册.pdf', () => longPdf(200))
  const { FileServer, VerifyData } = await demo.call(fileServerApi.GetInfo, {})
  const FilePath = `${FileServer}DownLoad.aspx?id=${FileId}&verify=${VerifyData}`
  await app.open('/pages/article/pdf/preview', { file: { FileName: '手册.pdf', FilePath, FileId } })
  const viewer = app.front.frameLocator('iframe')
  await expect(viewer.locator('[data-number="1"] [data-drawn]')).toBeVisible()
  // One step per animation frame lets the viewer notice the pages passing by. The height is read
  // anew at each step, and the last step asks for more than the maximum, which the browser cuts to
  // the very end.
  await viewer.locator('#pdf-view').evaluate(async (view) => {
    for (let step = 1; step <= 60; step++) {
      view.scrollTop = (view.scrollHeight * step) / 60
      await new Promise(requestAnimationFrame)
    }
  })
  // A viewer that drew strictly in order would first have to work through the slow pages that were
  // only passed.
  await expect(viewer.locator('[data-number="200"] [data-drawn]')).toBeVisible()
})
