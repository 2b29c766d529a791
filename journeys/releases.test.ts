import { examIdOf, exams } from '../demo/exams'
import { appFiles, patchWebSettings, SUB_FOLDER } from '../demo/frame'
import { publishRelease, publishUiPackage, withdrawUiPackage } from '../demo/releases'
import { pickQuestions } from '../demo/stores'
import { theoryExamApi } from '../src/api/exams'
import { expect, test, type App } from './harness'
import { untilKept } from './helpers/keeping'

const HOME = '/pages/index/index'
const BOARD = '/pages/breakthrough/index/index'
const PAGES_CODE = '**/assets/pages-*'
const PICTURE = 'static/index/coin.svg'
const NO_NETWORK = '加载缓慢？尝试换一个更好的网络环境'

const fileText = (page: App['page'], path: string) =>
  page.evaluate(async (address) => (await fetch(address)).text(), path)
const cached = (page: App['page']) =>
  page.evaluate(async () => {
    const stored = await (await caches.open(new URL('./', location.href).href)).keys()
    return stored.map(({ url }) => url)
  })

/** Gives a function that tells whether the app has restarted since. */
async function watchRestart({ page }: App) {
  const started = () => page.evaluate(() => performance.timeOrigin)
  const before = await started()
  return async () => before !== (await started())
}

test.describe('after the background fetch', () => {
  test.slow()
  test.beforeEach(() => void (appFiles().withList = true))

  test('an app in a folder asks only for its page and its settings, and leaves the rest alone', async ({
    app,
    demo,
    page,
    context,
  }) => {
    await app.login('learner')
    await page.goto(demo.addresses.app + SUB_FOLDER)
    await untilKept(app)
    expect(
      [...appFiles().asked].filter(
        (path) => /face|pdf\.js|pcas/.test(path) && !/\.(png|svg|gif)$/.test(path),
      ),
    ).toEqual([])
    const regions = await fileText(page, 'static/integralShop/pcas.json')
    await expect.poll(async () => (await cached(page)).join()).toContain('pcas.json')

    appFiles().asked.clear()
    await page.reload()
    await app.tap('闯关答题')
    await expect(app.front.locator('.level-card').first()).toBeVisible()
    await app.settle()
    expect(await fileText(page, 'static/integralShop/pcas.json')).toBe(regions)
    const asked = [...appFiles().asked].filter((path) => !/^(service-worker|login-service)/.test(path))
    expect(asked.sort()).toEqual(['index.html', 'static/config/index.js'])

    for (const [address, headers] of [
      ['onupdate.json', undefined],
      [PICTURE, { Range: 'bytes=0-3' }],
    ] as const) {
      const reply = page.waitForResponse(`**/${address}`)
      await page.evaluate(([url, headers]) => void fetch(url, { headers }), [address, headers] as const)
      expect((await reply).fromServiceWorker(), address).toBe(false)
    }

    await app.back()
    await context.setOffline(true)
    await app.tap('我的')
    await app.expectPage('/pages/personal/index/index')
    await expect(app.front).toContainText(NO_NETWORK)
    await page.reload()
    await expect(app.front).toContainText(NO_NETWORK)
  })

  test('the next start finds a new release and new settings, while an open tab keeps its files', async ({
    app,
    demo,
    page,
    context,
  }) => {
    publishRelease('first')
    await app.login('learner', { web: true })
    await app.launch()
    await untilKept(app)
    const picture = await fileText(page, PICTURE)
    const code = (await cached(page)).find((address) => address.includes('/home-'))!

    patchWebSettings({ showTopIntegral: false })
    await app.open(HOME)
    await expect(app.front.locator('.home-bar .name')).not.toBeEmpty()
    await expect(app.front.locator('.home-bar .points')).toHaveCount(0)
    await app.open(HOME)

    const newPicture = '<svg xmlns="http://www.w3.org/2000/svg"/>'
    publishRelease('next', { [PICTURE]: newPicture })
    appFiles().asked.clear()
    const tab = await context.newPage()
    await tab.goto(demo.addresses.web)
    await expect(tab).toHaveTitle(/next/)
    await untilKept({ page: tab })
    expect(await fileText(tab, PICTURE)).toBe(newPicture)
    expect([...appFiles().asked].filter((path) => path.startsWith('static/index/'))).toEqual([PICTURE])

    expect(await fileText(page, PICTURE)).toBe(picture)
    expect(await cached(tab)).toContain(code)
    await app.tap('闯关答题')
    await expect(app.front.locator('.level-card').first()).toBeVisible()

    await tab.close()
    await page.reload()
    await expect.poll(() => cached(page), { timeout: 30_000 }).not.toContain(code)
  })

  test('that broke off, the next page takes it up again', async ({ app, context }) => {
    publishRelease('first')
    const lost = context.waitForEvent('requestfailed', (request) => request.url().includes('jsQR'))
    await context.route('**/assets/jsQR-*', (route) => route.abort())
    await app.open(HOME)
    await lost
    await app.settle()
    await context.unrouteAll()
    await app.tap('闯关答题')
    await untilKept(app)
  })

  test('without a service worker, pages open although their code has left the server', async ({
    app,
    page,
  }) => {
    publishRelease('first')
    await page.addInitScript('delete Navigator.prototype.serviceWorker')
    await app.open(HOME)
    await expect
      .poll(() => page.evaluate(() => localStorage['kv-cached-release']), { timeout: 30_000 })
      .toBeTruthy()
    publishRelease('next')
    await page.route('**/assets/*', (route) => route.abort())
    await app.tap('闯关答题')
    await expect(app.front.locator('.level-card').first()).toBeVisible()
  })
})

test.describe('before the background fetch', () => {
  test('a slow page shows that it is loading, and back calls it off', async ({ app, page }) => {
    await app.open(HOME)
    let release = () => {}
    const stalled = new Promise<void>((resolve) => (release = resolve))
    await page.route(PAGES_CODE, (route) => stalled.then(() => route.continue()))
    await app.tap('闯关答题')
    await expect(page.locator('.kv-busy')).toBeVisible()
    await page.evaluate(() => history.back())
    await expect(page.locator('.kv-busy')).toBeHidden()
    release()
    await app.settle()
    await app.expectPage(HOME)
    await app.tap('闯关答题')
    await app.expectPage(BOARD)
  })

  test('a page without its code is the no-network screen, until it is opened anew or restarted', async ({
    app,
    page,
  }) => {
    await app.open(HOME)
    const restarted = await watchRestart(app)
    await page.route(PAGES_CODE, (route) => route.abort())
    await app.tap('闯关答题')
    await app.expectPage(BOARD)
    await expect(app.front).toContainText(NO_NETWORK)
    await page.unroute(PAGES_CODE)
    await app.back()
    await app.tap('闯关答题')
    await expect(app.front.locator('.level-card').first()).toBeVisible()
    expect(await restarted()).toBe(false)

    await app.open(HOME)
    publishRelease('next')
    await page.route(PAGES_CODE, (route) => route.continue())
    await app.tap('闯关答题')
    await app.tap('刷新')
    await expect(page).toHaveTitle(/next/)
    await expect(app.front.locator('.level-card').first()).toBeVisible()
  })

  test('an exam needs no further code, and the no-network screen does not restart over it', async ({
    app,
    demo,
    page,
    context,
  }) => {
    const examId = examIdOf('quarterly')
    exams.get(examId).questions = pickQuestions().filter(({ Question }) => Question.Options?.includes('[!'))
    const { WorkId: workId } = await demo.call(theoryExamApi.startExam, { ExamId: examId })
    await app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } })
    await app.open('/pages/exam/study/study', { examId, workId, moduleId: 340101 })
    const restarted = await watchRestart(app)
    await page.route('**/assets/*', (route) => route.abort())

    await context.setOffline(true)
    await app.front.locator('article:not([inert]) button.kv-image-show').first().tap()
    await expect(app.front).toContainText(NO_NETWORK)
    await context.setOffline(false)
    await app.tap('刷新')
    await expect(app.front.locator('img').first()).toBeVisible()
    await app.back()

    await app.tap('提交')
    await app.tap('确认提交')
    await app.expectPage('/pages/exam/judge/judge')
    await expect(app.front).not.toContainText(NO_NETWORK)
    expect(await restarted()).toBe(false)
  })

  test('a dialog whose code was lost on the way still comes', async ({ app, page }) => {
    await app.login('newcomer')
    await app.controlClock()
    await page.route('**/assets/home-*', (route) => route.abort())
    await app.launch()
    await app.expectToast('您还未同意用户协议')
    await app.settle()
    await page.unroute('**/assets/home-*')
    await app.skip(3000)
    await expect(app.dialog).toContainText('政策和协议')
  })
})

test.describe('the UI package', () => {
  test('is installed once, and runs until the server has a new release', async ({ app, demo, page }) => {
    publishUiPackage('next')
    await app.launch()
    await expect(page).toHaveTitle(/next/)
    await app.expectPage(HOME)
    await app.settle()
    await app.open(BOARD)
    await app.open(HOME)
    await expect(page).toHaveTitle(/next/)
    // It still calls itself by the old version, which must not start it all over.
    expect(demo.requests('Update/GetClientVersion')).toHaveLength(4)

    withdrawUiPackage()
    publishRelease('later')
    await app.open(HOME)
    await expect(page).toHaveTitle(/later/)
  })

  test('that is damaged is fetched again, and one that is incomplete is passed over', async ({
    app,
    page,
  }) => {
    publishUiPackage('next', 'damaged')
    await app.launch()
    await expect(app.dialog).toContainText('更新包安装失败：校验值不符')
    publishUiPackage('next', 'incomplete')
    await app.tap('重试')
    await expect(app.dialog).toContainText('更新包安装失败：缺少 assets/index')
    await app.tap('重试')
    await app.expectPage(HOME)
    await expect(page).toHaveTitle('Oskavel培训')
  })

  test('that does not start gives way to the former one, and to a later one', async ({ app, page }) => {
    publishUiPackage('good')
    await app.launch()
    await expect(page).toHaveTitle(/good/)
    await app.expectPage(HOME)
    await app.settle()

    publishUiPackage('bad', 'broken')
    await app.launch()
    await expect(page).toHaveTitle(/bad/)
    await expect(page).toHaveTitle(/good/, { timeout: 30_000 })
    await app.expectPage(HOME)

    // A learner who does not wait, but starts the app again.
    publishUiPackage('worse', 'broken')
    await app.launch()
    await expect(page).toHaveTitle(/worse/)
    await app.launch()
    await app.open(HOME)
    await expect(page).toHaveTitle(/good/)

    publishUiPackage('mended')
    await app.launch()
    await expect(page).toHaveTitle(/mended/)
    await app.expectPage(HOME)
  })
})

test('a browser that is too old is told so, and runs none of the app', async ({ app, page }) => {
  await app.login(null)
  await page.addInitScript('delete Array.prototype.toReversed')
  await page.route('**/assets/index-*.js', (route) =>
    route.fulfill({ contentType: 'text/javascript', body: 'beyond its grammar' }),
  )
  await app.launch()
  await expect(page.getByRole('alert')).toContainText('浏览器版本低于最低要求')
  await expect(page.locator('img')).toHaveJSProperty('complete', true)
  await expect(page.locator('img')).not.toHaveJSProperty('naturalWidth', 0)
})
