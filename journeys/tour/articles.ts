/*
 * Stops at the article pages, with the preview of attachments reached in two ways. Opened directly
 * it has no file and may be empty; otherwise it is reached from the article.
 */
import { articleId } from '../../demo/articles'
import { expect, stop, type App } from '../harness'

const manual = { articleId: articleId('confined-space') }

const openAttachment = (index: number) => async (app: App) => {
  await app.open('/pages/article/detail/detail', manual)
  await app.front.locator('.kv-file-row').nth(index).tap()
  // The preview is ready once a canvas in its frame is marked as drawn.
  await expect(app.front.frameLocator('iframe').locator('canvas[data-drawn]').first()).toBeVisible()
}

export default [
  stop('/pages/article/index/index'),
  stop('/pages/article/detail/detail', {
    query: manual,
    steps: { attachments: (app) => app.front.locator('.kv-file-row').last().scrollIntoViewIfNeeded() },
  }),
  stop('/pages/article/edit/edit'),
  stop('/pages/article/pdf/preview', { name: 'no-file', allow: ['empty'] }),
  stop('/pages/article/pdf/preview', { arrive: openAttachment(0) }),
  stop('/pages/article/pdf/preview', { name: 'system-font', arrive: openAttachment(1) }),
]
