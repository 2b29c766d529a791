// Whatever other people wrote is shown as they wrote it, and never runs. A `console.error` fails the journey.
import { course } from '../demo/courses/catalog'
import { publishNotice } from '../demo/notices'
import { account } from '../demo/stores'
import { learningNoteApi } from '../src/api/courses'
import { expect, test } from './harness'

/**
 * Holds two probes, because a script element inserted through innerHTML does not run, while an
 * image that cannot load still fires its error handler.
 */
const MARKUP = `<img src=x onerror="console.error('ran')"><script>console.error('ran')</script>`

test('markup in a name, a title, a text and a note stays text', async ({ app, demo }) => {
  // Set in the store before the first page opens, so the app receives the name from the server
  // like any other.
  account('learner').Realname = MARKUP
  const noticeId = publishNotice({ key: 'markup', title: MARKUP, paragraphs: [MARKUP] })
  const { CourseId, chapters } = course('confined-space')
  const { CoursewareId, WareId } = chapters[0]!
  const note = { Content: MARKUP, ProjName: MARKUP, WareName: MARKUP, ProjId: CourseId, CoursewareId, WareId }
  await demo.call(learningNoteApi.SaveLearningNotes, { ...note, IsPublic: 1, ModuleId: 310302 })

  for (const [path, query] of [
    ['/pages/personal/index/index', {}],
    ['/pages/information/message/message', {}],
    ['/pages/information/messageDet/messageDet', { noticeId }],
    ['/pages/courseNote/index', {}],
    ['/pages/other/privacy', { title: MARKUP, content: MARKUP }],
  ] as const) {
    await app.open(path, query)
    // Markup taken as HTML would turn into elements and vanish from the text, so finding it whole
    // shows that it was escaped.
    await expect(app.front, path).toContainText(MARKUP)
    // Catches elements built from the markup even if their code has not run.
    await expect(app.page.locator('img[onerror], #app script'), path).toHaveCount(0)
  }
})
