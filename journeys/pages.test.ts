/*
 * Tests how the app's stack of pages and the browser's history stay in step through back, forward,
 * reload, typed addresses and quick double taps. Most checks compare two things: the paths of the
 * pages in the document, lowest first, and the address in the browser. The two change at different
 * moments, so both are polled, and the back helper waits for both before a test goes on. The last
 * group turns the slides on to look at what happens while one page moves over another.
 */
import { OPEN_PRACTICE_ID, TEMPLATE_ID } from '../demo/island'
import { account } from '../demo/stores'
import { cyclePracticeApi } from '../src/api/cycle-practice'
import { islandStudentIndexApi } from '../src/api/island'
import { studyTaskApi } from '../src/api/points'
import { expect, test, type App } from './harness'
import { GUIDE_SEEN } from './helpers/practiceSteps'

const HOME = '/pages/index/index'
const MY = '/pages/personal/index/index'
const ABOUT = '/pages/personal/about/about'
const ACCOUNT = '/pages/personal/account/index'
const COURSES = '/pages/courseLearning/course/course'
const STUDY = '/pages/courseLearning/study/study'
const PRACTICE = '/pages/answer/practice/practice'
const PASSWORD = '/pages/personal/password/index'

/**
 * Covered pages stay in the document, so this reads the whole stack from the lowest page to the
 * front one.
 */
const stack = (app: App) =>
  app.page.locator('section.page').evaluateAll((pages) => pages.map((page) => page.dataset.path))
const expectStack = (app: App, ...paths: string[]) => expect.poll(() => stack(app)).toEqual(paths)
const course = (app: App) => app.front.locator('.scroll-area .kv-cover')

/** Until the address shows the page in front, the browser is still on its way to that page's entry. */
async function back(app: App, to: string) {
  await app.back()
  await expect(app.front).toHaveAttribute('data-path', to)
  await expect.poll(() => app.page.url()).toContain(`#${to}`)
}

async function backTwice(app: App) {
  // The second back is fired inside the browser as soon as the first one arrives, leaving the app
  // no time to come to rest. A call from the test would be slower.
  await app.page.evaluate(() => addEventListener('popstate', () => history.back(), { once: true }))
  await app.back()
}

test('back closes what lies over a page, then the page, then the app', async ({ app, page }) => {
  await app.open(COURSES)
  await app.front.locator('.filter-button').first().tap()
  await expect(app.dialog).toBeVisible()
  // The expected path is the same page: this back may only take away the dialog. Below, four
  // things go one at a time: the study page, the search, the list and finally the app.
  await back(app, COURSES)
  await expect(app.dialog).toHaveCount(0)

  await app.front.locator('.kv-search').tap()
  await app.front.getByRole('searchbox').fill('有限空间')
  await app.tap('搜索')
  await app.front.locator('.search-view .kv-cover').first().tap()
  await app.expectPage(STUDY)
  await back(app, COURSES)
  await expect(app.front.getByRole('searchbox')).toHaveValue('有限空间')
  await back(app, COURSES)
  await expect(app.front.getByRole('searchbox')).toHaveCount(0)
  await back(app, HOME)
  // This leaves the app, so the plain browser call is used; the back helper would wait for a front
  // page that no longer exists.
  await page.evaluate(() => history.back())
  await page.waitForURL(/demo\/blank/)
})

test('a page that keeps itself outlasts any number of backs, also quick ones', async ({ app, page }) => {
  await app.login('learner', { storage: GUIDE_SEEN })
  await app.open(PRACTICE, {
    moduleId: 'IslandResourceQuestion',
    projectId: TEMPLATE_ID,
    workId: OPEN_PRACTICE_ID,
  })
  // Each back switches the question over the page: the first opens it, the second closes it, and
  // so on, while the page itself stays.
  for (const dialogs of [1, 0, 1, 0]) {
    await back(app, PRACTICE)
    await expect(app.dialog).toHaveCount(dialogs)
  }
  await backTwice(app)
  await expect.poll(() => page.url()).toContain(`#${PRACTICE}`)
  await expectStack(app, HOME, PRACTICE)
  // After two quick backs the question may be open or closed, so one more back is made only if it
  // is needed.
  if (!(await app.dialog.count())) await back(app, PRACTICE)
  await app.tap('确定')
  await expectStack(app, HOME)
  await expect.poll(() => page.url()).toContain(`#${HOME}`)
})

test('forward opens nothing and costs no back; two backs at once close two pages', async ({ app, page }) => {
  await app.open(COURSES)
  await course(app).first().tap()
  await app.expectPage(STUDY)
  await back(app, COURSES)
  // The closed study page still has an entry ahead in the browser's history. Going there must end
  // on the course list again, with no page added.
  await page.goForward()
  await expect.poll(() => page.url()).toContain(`#${COURSES}`)
  await expectStack(app, HOME, COURSES)

  await course(app).first().tap()
  await app.expectPage(STUDY)
  await backTwice(app)
  await expectStack(app, HOME)
})

test('a covered page keeps its place', async ({ app, page }) => {
  // The low window makes the list longer than its area, so that it can be scrolled to 120 at all.
  await page.setViewportSize({ width: 390, height: 500 })
  await app.open(COURSES)
  const area = app.front.locator('.scroll-area')
  await area.evaluate((element) => element.scrollTo(0, 120))
  // A real tap would first scroll the cover into view and change the position under test, so the
  // event is sent directly.
  await course(app).first().dispatchEvent('click')
  await app.expectPage(STUDY)
  await back(app, COURSES)
  await expect(area).toHaveJSProperty('scrollTop', 120)
})

for (const [path, own, above, there, button] of [
  [
    '/pages/practice/dailyPractice/list/index',
    cyclePracticeApi.GetMonthCycles,
    studyTaskApi.GetEnabledTaskType,
    /本月已答题\d/,
    '开始答题',
  ],
  [
    '/pages/island/index/index',
    islandStudentIndexApi.getIslandSetting,
    islandStudentIndexApi.GetTypes,
    '我的矩阵',
    '选择机构',
  ],
] as const)
  test(`${button} waits for what would push it away`, async ({ app, demo, page }) => {
    await app.controlClock()
    // Both requests are held before the launch, so the test decides the order in which the answers
    // arrive.
    const [release, releaseAbove] = [demo.hold(own), demo.hold(above)]
    await app.launch(path)
    await app.expectPage(path)
    // With the clock stopped, no timer of the app can bring the button out; only the second answer
    // can.
    await page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000))
    release()
    await expect(app.front).toContainText(there)
    // A count of zero passes at once on an empty page, so the text from the first answer has to be
    // awaited before this.
    await expect(app.front.getByRole('button', { name: button })).toHaveCount(0)
    releaseAbove()
    await expect(app.front.getByRole('button', { name: button })).toBeVisible()
  })

test('a relaunch from a deep stack leaves no way back into it, however often it was reloaded', async ({
  app,
  page,
}) => {
  await app.open(ACCOUNT)
  await page.reload()
  await app.expectPage(ACCOUNT)
  await app.tap('退出登录')
  await expect(app.dialog).toBeVisible()
  await back(app, ACCOUNT)
  await expect(app.dialog).toHaveCount(0)

  await app.tap('退出登录')
  await app.tap('确定')
  await expectStack(app, '/pages/login/index/index')
  await expect.poll(() => page.url()).toContain('#/pages/login/index/index')
  // A single back must leave the app. Any entry left over from the old stack or the reload would
  // be reached here instead.
  await page.evaluate(() => history.back())
  await page.waitForURL(/demo\/blank/)
})

test('in a tab of its own, back from home goes to the first entry, which then stands for home', async ({
  app,
  demo,
  page,
}) => {
  await app.login()
  // The wait begins before the tab is opened, or its event could be missed.
  const opened = page.waitForEvent('popup')
  await page.evaluate((address) => void open(address), `${demo.addresses.app}#${ABOUT}`)
  const tab = await opened
  const front = tab.locator('section.page[data-front]')
  await expect(front).toHaveAttribute('data-path', ABOUT)
  await tab.reload()
  await expect(front).toHaveAttribute('data-path', ABOUT)

  // No home entry was ever made below this page, yet the first back must show home. The second
  // reaches the tab's first entry, at position 0.
  await tab.evaluate(() => history.back())
  await expect(front).toHaveAttribute('data-path', HOME)
  await tab.evaluate(() => history.back())
  await expect.poll(() => tab.evaluate(() => history.state)).toMatchObject({ position: 0 })
  expect(tab.url()).toContain(`#${HOME}`)
})

test('a tab that was reloaded does not stack a second home', async ({ app }) => {
  await app.open(MY, { tab: true })
  await app.tap('首页')
  await expectStack(app, HOME)
})

test('an address typed in opens above home, whatever was open', async ({ app, page }) => {
  await app.open(ACCOUNT)
  await app.tap('退出登录')
  // Setting the hash adds a history entry without going through the app's own navigation, just as
  // a typed address does.
  await page.evaluate((path) => (location.hash = path), ABOUT)
  await expectStack(app, HOME, ABOUT)
  await expect(app.dialog).toHaveCount(0)
  // An entry made from outside has no state until the app writes one, hence the optional access.
  // Going back must wait for it.
  await expect.poll(() => page.evaluate(() => history.state?.position)).toBe(2)
  await back(app, HOME)
})

test('a password change that was reloaded does not come up again once it is done', async ({ app }) => {
  // The flag is on only while the page opens and is then cleared, as if the change had been made.
  account('learner').pending.passwordChange = true
  await app.open(PASSWORD)
  account('learner').pending.passwordChange = false
  await app.back()
  await app.expectPage(HOME)
  await app.settle()
  expect(await stack(app)).toEqual([HOME])
})

test.describe('with the slides on', () => {
  test.use({ reducedMotion: 'no-preference' })

  test('a double tap opens one page and closes one', async ({ app, page }) => {
    await app.open(MY)
    await app.front.getByRole('button', { name: '关于我们' }).dblclick()
    await expectStack(app, HOME, MY, ABOUT)
    await expect(page.locator('.page-enter-active')).toHaveCount(0)
    await app.front.getByRole('button', { name: '返回' }).dblclick()
    await expectStack(app, HOME, MY)
    // The stack is right as soon as one page has closed, so the test waits and looks again in case
    // the second tap closes another.
    await app.settle()
    await app.expectPage(MY)
  })

  test('a slow phone shows the page below until the new one lies over it', async ({ app, page }) => {
    await app.open(MY)
    await page.evaluate(() => {
      const seen = new Set<string>()
      Object.assign(window, { seen })
      requestAnimationFrame(function frame() {
        // Keeps each frame busy for 200 ms, which leaves about five frames a second, and then
        // notes how the page right under the entering one is shown.
        for (const end = performance.now() + 200; performance.now() < end;);
        const below = document.querySelector('.page:has(+ .page-enter-active)')
        if (below) seen.add(getComputedStyle(below).visibility)
        requestAnimationFrame(frame)
      })
    })
    await app.tap('关于我们')
    await app.expectPage(ABOUT)
    await expect(page.locator('.page-enter-active')).toHaveCount(0)
    // The list must hold exactly one value: a hidden page adds a second, and a slide that was
    // never seen leaves it empty.
    expect(await page.evaluate(() => [...(window as unknown as { seen: Set<string> }).seen])).toEqual([
      'visible',
    ])
    await expect(page.locator(`[data-path="${MY}"]`)).toBeHidden()
  })
})
