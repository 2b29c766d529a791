/*
 * Journeys through courseware shown in an iframe, whose navigation shares the browser's history
 * with the app. They check that back still moves one app page at a time, that a failed courseware
 * page can be loaded again, and that the frame keeps an opaque origin in a separate tab. The
 * helpers wait for each heading or page before the next step, since a tap or a back that comes too
 * early would act on the wrong entry.
 */
import { courseId, creditedSeconds } from '../demo/courses'
import { SECOND } from '../demo/frame'
import { account } from '../demo/stores'
import { fileHandlers } from '../src/api/files'
import { expect, test, type App } from './harness'

const HOME = '/pages/index/index'
const COURSES = '/pages/courseLearning/course/course'
const STUDY = '/pages/courseLearning/study/study'

const courseware = (app: App) => app.front.frameLocator('iframe')

async function openCourseware(app: App) {
  await app.tap('高处作业防坠落')
  await expect(courseware(app).getByRole('heading')).toHaveText('高处作业的分级')
}

async function followLinks(app: App) {
  for (const point of [1, 2, 3]) {
    await courseware(app).getByRole('link').tap()
    await expect(courseware(app).getByRole('heading')).toHaveText(`要点 ${point}`)
  }
  await app.settle()
}

async function back(app: App, to: typeof HOME | typeof COURSES) {
  await app.back()
  await app.expectPage(to)
  await expect.poll(() => app.page.url()).toContain(`#${to}`)
}

test('one back is one step, whatever links were followed in a frame', async ({ app, page }) => {
  await app.open(COURSES)
  await openCourseware(app)
  await followLinks(app)
  await back(app, COURSES)

  // The second round leaves by the button on the page instead of the browser's back. The steps
  // after it then show that neither round left entries behind.
  await openCourseware(app)
  await followLinks(app)
  await app.tap('返回')
  await app.expectPage(COURSES)
  await back(app, HOME)
  // `app.back()` waits for a `popstate` in this document, which this step leaves.
  await page.evaluate(() => history.back())
  await page.waitForURL(/demo\/blank$/)
})

test('also when a frame fills the history without loading anything', async ({ app, page }) => {
  await app.open(COURSES)
  await openCourseware(app)
  const heading = courseware(app).getByRole('heading')
  for (const steps of [60, 1]) {
    await heading.tap()
    // With 60 steps the hashes run from `#59` down to `#0`; none of these pushes loads a document.
    await heading.evaluate((_, left) => {
      while (left--) history.pushState(null, '', `#${left}`)
    }, steps)
    // Goes on only once the app's own position has risen above the one read here, so that back is
    // not pressed before the app has reacted.
    const { position } = await page.evaluate(() => history.state)
    await page.waitForFunction((seen) => history.state.position > seen, position)
  }
  await back(app, COURSES)
  await back(app, HOME)
})

test('a page that fails shows the error page, and earns nothing until it has come', async ({ app, demo }) => {
  await app.controlClock()
  const mend = demo.fail('Courseware/page.html', 500, Infinity)
  await app.open(STUDY, { course: courseId('height') })
  await expect(courseware(app).getByText('抱歉，系统发生了未知错误')).toBeVisible()
  await app.pass(15 * SECOND)
  expect(creditedSeconds(account('learner'), { projId: courseId('height') })).toBeLessThan(10)
  // Must come before the tap, as the failure is planned for any number of calls and would meet the
  // reload too.
  mend()
  await courseware(app).getByRole('button', { name: '重新加载' }).tap()
  await expect(courseware(app).getByRole('heading')).toHaveText('高处作业的分级')
})

test('a courseware on the app’s own origin stays in its sandbox in a tab of its own', async ({
  app,
  demo,
  page,
}) => {
  const Url = `${demo.addresses.app}demo/blank?courseware`
  const Languages = [{ Name: 'zh-CN', Items: [{ Name: '课件', Url }] }]
  demo.answer(fileHandlers.courseware, { Data: { ConvertState: 1, Languages } })
  await app.open(STUDY, { course: courseId('height') })
  // Listening starts before the tap, or a quick popup could be missed.
  const opened = page.waitForEvent('popup')
  await app.front.locator('.web-player a').tap()
  const tab = await opened
  await expect.poll(() => tab.frames().at(-1)?.url()).toBe(Url)
  // A sandboxed frame without `allow-same-origin` reports its origin as the string `null`, even
  // when its address is on the app's own origin.
  expect(
    await tab
      .frames()
      .at(-1)!
      .evaluate(() => origin),
  ).toBe('null')
})
