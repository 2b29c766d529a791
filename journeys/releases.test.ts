/*
 * Follows the app's files from the server to the phone: how a release is kept by the service
 * worker, when the next one takes over, and what the learner sees when code cannot be fetched.
 * Releases are published under a name that appears in the page title, which tells the tests what
 * is running. Through the shared `appFiles()` a test reads which paths were requested and sets
 * `fault`, whose undefined result lets a request through. Most journeys publish, open and wait
 * with `untilKept` before they change the server, because until then the phone still depends on
 * it.
 */
import { examIdOf, exams } from '../demo/exams'
import { appFiles, patchWebSettings, SUB_FOLDER } from '../demo/frame'
import { publishRelease, publishUiPackage, withdrawUiPackage } from '../demo/releases'
import { pickQuestions } from '../demo/stores'
import { theoryExamApi } from '../src/api/exams'
import { expect, test, type App } from './harness'
import { keptFiles, nextStart, stopWorkers, untilKept } from './helpers/keeping'

const HOME = '/pages/index/index'
const BOARD = '/pages/breakthrough/index/index'
const PAGES_CODE = '**/assets/pages-*'
const PICTURE = 'static/index/coin.svg'
const NO_NETWORK = '加载缓慢？尝试换一个更好的网络环境'

/**
 * The fetch runs inside the given page and so passes through the service worker that controls it.
 * Two tabs can therefore get different contents for the same path.
 */
const fileText = (page: App['page'], path: string) =>
  page.evaluate(async (address) => (await fetch(address)).text(), path)

/** Gives a function that tells whether the app has restarted since. */
async function watchRestart({ page }: App) {
  // The time origin is fixed for the life of a document: a reload gives a new one, a change of the
  // hash does not. The first reading is taken when the watch begins, so begin it after the last
  // intended start.
  const started = () => page.evaluate(() => performance.timeOrigin)
  const before = await started()
  return async () => before !== (await started())
}

/** The app's files that the server has been asked for. */
const asked = () => [...appFiles().asked].filter((path) => !/^(service-worker|login-service)/.test(path))

test.describe('a release on the phone', () => {
  // Triples the time limit, as these tests wait for whole releases to be fetched in the
  // background.
  test.slow()
  test.beforeEach(() => void (appFiles().isRelease = true))

  test('is whole: an app in a folder waits for none of its files, and leaves the rest alone', async ({
    app,
    demo,
    page,
    context,
  }) => {
    publishRelease('first')
    await app.login('learner')
    await page.goto(demo.addresses.app + SUB_FOLDER)
    await untilKept(app)

    // From here on the list holds just what the reload and the steps after it request.
    appFiles().asked.clear()
    const start = await page.reload()
    expect(start!.headers()).toMatchObject({ 'cache-control': 'no-cache' })
    await app.tap('闯关答题')
    await expect(app.front.locator('.level-card').first()).toBeVisible()
    // The published release has only the home page's pictures.
    const ownFiles = () => asked().filter((path) => !/^static\/(?!index|config)/.test(path))
    // These two are still fetched although a full copy is kept. A script or home picture in this
    // list would mean that the app had gone to the server for something it already has.
    await expect.poll(ownFiles, { timeout: 20_000 }).toEqual(['static/config/index.js', 'index.html'])

    // Neither request may be answered by the worker: one is for a file that it has to leave alone,
    // the other asks for the first four bytes of a picture that it does keep.
    for (const [address, headers] of [
      ['onupdate.json', undefined],
      [PICTURE, { Range: 'bytes=0-3' }],
    ] as const) {
      // Waiting starts before the fetch, or a quick reply could be missed.
      const reply = page.waitForResponse(`**/${address}`)
      await page.evaluate(([url, headers]) => void fetch(url, { headers }), [address, headers] as const)
      expect((await reply).fromServiceWorker(), address).toBe(false)
    }

    await app.back()
    // Offline, the page's code still opens and just its data is lacking, hence the app's own
    // no-network text. The reload then shows that the start needs no server either.
    await context.setOffline(true)
    await app.tap('我的')
    await app.expectPage('/pages/personal/index/index')
    await expect(app.front).toContainText(NO_NETWORK)
    await page.reload()
    await expect(app.front).toContainText(NO_NETWORK)
  })

  test('gives way to a new one at the second start, as do the settings, and stays with an open tab', async ({
    app,
    demo,
    page,
    context,
  }) => {
    publishRelease('first')
    await app.login('learner', { web: true })
    await app.launch()
    await untilKept(app)
    // Both are noted while the first release is alone, to be compared once the second has replaced
    // it on the server.
    const picture = await fileText(page, PICTURE)
    const tracker = (await keptFiles(page)).find((url) => url.includes('faceTracker'))!.split('?')[0]!

    const newPicture = '<svg xmlns="http://www.w3.org/2000/svg"/>'
    publishRelease('next', { [PICTURE]: newPicture })
    patchWebSettings({ showTopIntegral: false })
    appFiles().asked.clear()
    // A second tab counts as a start of its own, while the first one stays open on the old code.
    const tab = await context.newPage()
    await tab.goto(demo.addresses.web)
    await expect(tab).toHaveTitle(/first/)
    await expect(tab.locator('.home-bar .points')).toBeVisible()
    await untilKept({ page: tab })
    // Of the home pictures, the changed one alone is fetched; the unchanged ones need not be
    // loaded again for the new release.
    expect(asked().filter((path) => path.startsWith('static/index/'))).toEqual([PICTURE])
    await tab.reload()
    await expect(tab).toHaveTitle(/next/)
    // Waits for the bar to be filled, as the points would also be absent from a bar that is still
    // empty.
    await expect(tab.locator('.home-bar .name')).not.toBeEmpty()
    await expect(tab.locator('.home-bar .points')).toHaveCount(0)
    expect(await fileText(tab, PICTURE)).toBe(newPicture)

    // The tab that was left open, whose code has left the server.
    expect(await fileText(page, PICTURE)).toBe(picture)
    expect(await fileText(page, tracker)).toContain('wasm')
    await app.tap('闯关答题')
    await expect(app.front.locator('.level-card').first()).toBeVisible()

    // With this tab closed and the other reloaded, no page runs the first release, so its files
    // can be cleared away. The check relies on the tracker script having another address in each
    // release.
    await tab.close()
    await page.reload()
    await expect.poll(async () => (await keptFiles(page)).join(), { timeout: 20_000 }).not.toContain(tracker)
  })

  test('stays as it is until all of the next one has arrived', async ({ app, page }) => {
    const isPages = (path: string) => /pages-.*js/.test(path)
    const asHtml = (body: BodyInit, more = {}) =>
      new Response(body, { headers: { 'Content-Type': 'text/html', ...more } })
    const frontPage = () => new Uint8Array(appFiles().release!.get('index.html')!)
    // Each entry answers some requests in a harmful way and returns undefined for the rest. The
    // order counts: the last entry stays in force after the loop.
    const faults = {
      'a script is missing': (path: string) =>
        isPages(path) ? new Response('', { status: 404 }) : undefined,
      'the front page comes in its place, for a year': (path: string) =>
        isPages(path) ? asHtml(frontPage(), { 'Cache-Control': 'max-age=31536000, immutable' }) : undefined,
      'too many have asked': () => new Response('', { status: 429 }),
      // As image builds have it. A server then takes the next front page for the same one.
      'all files have the same time': (path: string, headers: Headers) => {
        if (path !== 'index.html') return
        // A conditional request is told that nothing has changed, whichever release is published.
        // The new front page can be had just by a request without that header.
        return headers.has('If-Modified-Since')
          ? new Response(null, { status: 304 })
          : asHtml(frontPage(), { 'Last-Modified': 'Thu, 01 Jan 1970 00:00:01 GMT' })
      },
    }
    async function launchWith(fault: (path: string, headers: Headers) => Response | undefined) {
      let met = false
      appFiles().fault = (...request) => {
        const answer = fault(...request)
        // Stays true once the fault has answered a request. Without this check a launch could pass
        // before the background fetch had met the fault at all.
        met ||= !!answer
        return answer
      }
      await app.launch()
      await expect(page).toHaveTitle(/first/)
      await expect.poll(() => met, { timeout: 20_000 }).toBe(true)
    }

    publishRelease('first')
    // The first release is already taken in under this fault, so its front page carries the 1970
    // date that a later conditional request would send back.
    await launchWith(faults['all files have the same time'])
    await untilKept(app)
    publishRelease('next')
    for (const [name, fault] of Object.entries(faults)) await test.step(name, () => launchWith(fault))
    // The equal file times are still in force here, and the next release has to arrive in spite of
    // them.
    await untilKept(app)
    await app.launch()
    await expect(page).toHaveTitle(/next/)
  })

  test('gives way to another page at its address from the second start on, for as long as that is there', async ({
    app,
    demo,
    page,
    context,
  }) => {
    const html = (body: BodyInit) => new Response(body, { headers: { 'Content-Type': 'text/html' } })
    const gateway = `${demo.addresses.files}gateway`

    // Starts from the kept copy with the server in order, and lets the background check meet
    // `answer` afterwards. Clearing the list first ensures that the awaited `index.html` belongs
    // to that check. The second launch is the one whose outcome the caller examines, with the
    // fault still set.
    async function startThenMeet(answer: () => Response) {
      appFiles().fault = undefined
      await app.launch()
      await expect(page).toHaveTitle(/first/)
      appFiles().fault = answer
      appFiles().asked.clear()
      await expect.poll(asked, { timeout: 20_000 }).toContain('index.html')
      await app.settle()
      await app.launch()
    }
    publishRelease('first')
    await app.open(HOME)
    await untilKept(app)

    await startThenMeet(() => html('<title>Log in</title>'))
    await expect(page).toHaveTitle('Log in')
    // An empty page and one whose body never ends are no proof of another page at the address, so
    // the kept release has to start. The stream has no source that could close it.
    for (const unclear of [() => html(''), () => html(new ReadableStream())]) {
      appFiles().fault = (path) => (path === 'index.html' ? unclear() : undefined)
      await app.launch()
      await expect(page).toHaveTitle(/first/)
      // While the login page answered for every path, it must not have been stored in place of the
      // settings.
      expect(await fileText(page, 'static/config/index.js')).not.toContain('Log in')
    }

    await startThenMeet(() => Response.redirect(gateway))
    await expect(page).toHaveURL(gateway)
    // The gateway has taken over the address by now, yet without a network the kept release has to
    // start again.
    await context.setOffline(true)
    await page.goto(demo.addresses.app)
    await expect(page).toHaveTitle(/first/)
  })

  test('comes from the server where the phone has no room for two, or for anything', async ({
    app,
    page,
    demo,
  }) => {
    publishRelease('first')
    await app.open(HOME)
    await untilKept(app)
    // The quota can be set through the Chromium debugging protocol, so this test needs a Chromium
    // browser.
    const session = await page.context().newCDPSession(page)
    const origin = new URL(demo.addresses.app).origin
    // Measured with one release kept. One and a half times this leaves room for one release but
    // not for two, and a quota of 1 byte leaves room for none.
    const { usage } = await session.send('Storage.getUsageAndQuota', { origin })

    // `former` is what the first launch still shows. Once nothing is lined up for the next start,
    // the app is closed and its workers are stopped, so that the second launch begins afresh and
    // has to show the new version from the server.
    async function expectFromServer(version: string, former: RegExp, quotaSize: number) {
      await session.send('Storage.overrideQuotaForOrigin', { origin, quotaSize })
      publishRelease(version)
      await app.launch()
      await expect(page).toHaveTitle(former)
      await expect.poll(() => nextStart(page), { timeout: 20_000 }).toBeUndefined()
      await app.quit()
      await stopWorkers(page)
      await app.launch()
      await expect(page).toHaveTitle(new RegExp(version))
    }
    await expectFromServer('next', /first/, usage * 1.5)
    // The release that came from the server must be kept in its turn, since the next call expects
    // it as the former one.
    await untilKept(app)
    await expectFromServer('later', /next/, 1)
  })

  test('that broke off on its way is fetched further from the next page on', async ({ app }) => {
    publishRelease('first')
    appFiles().fault = (path) =>
      path.includes('assets/faceTracker') ? new Response('', { status: 500 }) : undefined
    await app.open(HOME)
    // The request must have met the error before the fault is lifted, or the fetch would not have
    // been interrupted.
    await expect.poll(() => asked().join(), { timeout: 20_000 }).toContain('assets/faceTracker')
    await app.settle()
    appFiles().fault = undefined
    // Opens another page without a restart, which has to be enough to make the fetch go on.
    await app.tap('闯关答题')
    await untilKept(app)
  })

  test('without a service worker, pages open although their code has left the server', async ({
    app,
    page,
  }) => {
    publishRelease('first')
    // Runs before the page's own scripts, so the app finds no service worker support.
    await page.addInitScript('delete Navigator.prototype.serviceWorker')
    // The script must have arrived before the release is replaced. From then on requests for
    // assets are aborted, and the page can open just with what was loaded ahead.
    const loaded = page.waitForResponse(PAGES_CODE)
    await app.open(HOME)
    await loaded
    await app.settle()
    publishRelease('next')
    await page.route('**/assets/*', (route) => route.abort())
    await app.tap('闯关答题')
    await expect(app.front.locator('.level-card').first()).toBeVisible()
  })
})

test('a script that came in the middle of an upload is fetched once more', async ({ app, page }) => {
  publishRelease('first')
  appFiles().isRelease = true
  // As over plain http.
  await page.addInitScript('delete Navigator.prototype.serviceWorker')
  const cut = new Set<string>()
  appFiles().fault = (path) => {
    // Each script is cut once, and a second request for the same path gets the whole file. The
    // pattern takes in the index and the pages script, hence the size of 2 at the end.
    if (!/^assets.(index|pages)-.*js$/.test(path) || cut.has(path)) return
    cut.add(path)
    // With these headers the browser may reuse the cut script for a year, so a plain repeat could
    // get the same broken copy from its cache.
    const headers = { 'Content-Type': 'text/javascript', 'Cache-Control': 'max-age=31536000, immutable' }
    // Leaves out the last 5000 bytes, so the script breaks off in the middle and cannot be parsed.
    return new Response(new Uint8Array(appFiles().release!.get(path)!.subarray(0, -5000)), { headers })
  }
  await app.login('learner')
  await app.launch()
  await app.expectPage(HOME)
  await app.tap('闯关答题')
  await expect(app.front.locator('.level-card').first()).toBeVisible()
  expect(cut.size).toBe(2)
  // The browser tells of the first one.
  expect(app.errors.splice(0).join()).toContain('SyntaxError')
})

test.describe('before the background fetch', () => {
  test('a slow page shows that it is loading, and back calls it off', async ({ app, page }) => {
    await app.open(HOME)
    let release = () => {}
    // The promise runs its function at once, so `release` is the real one before the route can
    // need it.
    const stalled = new Promise<void>((resolve) => (release = resolve))
    await page.route(PAGES_CODE, (route) => stalled.then(() => route.continue()))
    await app.tap('闯关答题')
    await expect(page.locator('.kv-busy')).toBeVisible()
    await page.evaluate(() => history.back())
    await expect(page.locator('.kv-busy')).toBeHidden()
    // The code arrives after the learner has gone back, and must not open the page any more.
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
    // Leaving and opening the page again has to fetch the code anew. The check below makes sure
    // that this works without a restart.
    await app.back()
    await app.tap('闯关答题')
    await expect(app.front.locator('.level-card').first()).toBeVisible()
    expect(await restarted()).toBe(false)

    await app.open(HOME)
    publishRelease('next')
    // Changes nothing in the requests, but Playwright turns the browser's HTTP cache off while a
    // route is set. The script is thus really sought on the server, where the next release has
    // replaced it.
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
    // Keeps the questions whose options contain this mark, so that the first one on screen has a
    // picture button to tap.
    exams.get(examId).questions = pickQuestions().filter(({ Question }) => Question.Options?.includes('[!'))
    const { WorkId: workId } = await demo.call(theoryExamApi.startExam, { ExamId: examId })
    await app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } })
    await app.open('/pages/exam/study/study', { examId, workId, moduleId: 340101 })
    const restarted = await watchRestart(app)
    // From here on a step that needs another script fails, so picture, submission and result have
    // to manage with what is loaded.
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
    // A restart in between would have thrown the learner out of the running exam.
    expect(await restarted()).toBe(false)
  })

  test('a dialog whose code was lost on the way still comes', async ({ app, page }) => {
    await app.login('newcomer')
    await app.controlClock()
    await page.route('**/assets/home-*', (route) => route.abort())
    await app.launch()
    await app.expectToast('您还未同意用户协议')
    await app.settle()
    // The code can be had again before the clock moves, so the dialog has to come from a new
    // attempt within the skipped 3000 ms.
    await page.unroute('**/assets/home-*')
    await app.skip(3000)
    await expect(app.dialog).toContainText('政策和协议')
  })
})

test.describe('the UI package', () => {
  test.beforeEach(() => void (appFiles().isRelease = true))

  test('is installed once, and runs until the server has a new release', async ({ app, demo, page }) => {
    publishRelease('first')
    publishUiPackage('next')
    await app.login('learner')
    await page.goto(`${demo.addresses.app}#${BOARD}`)
    await expect(page).toHaveTitle(/next/)
    await app.expectPage(BOARD)
    await app.settle()
    await app.open(BOARD)
    await app.open(HOME)
    await expect(page).toHaveTitle(/next/)
    // It still calls itself by the old version, which must not start it all over.
    expect(demo.requests('Update/GetClientVersion')).toHaveLength(4)

    withdrawUiPackage()
    publishRelease('later')
    await app.open(HOME)
    // The server's release takes the package's place once it is kept, and shows at the launch
    // after that.
    await untilKept(app)
    await app.launch()
    await expect(page).toHaveTitle(/later/)
  })

  test('that is named too late is only waited for at the next start', async ({ app, demo, page }) => {
    async function launchWithLateAnswer() {
      // Held until the home page is open: the start must not wait for the answer, but has to
      // remember that a package was named.
      const answer = demo.hold('Update/GetClientVersion')
      await app.launch()
      await app.expectPage(HOME)
      answer()
      await expect.poll(() => app.stored('kv-ui-package-expected')).toBe(true)
    }
    publishUiPackage('withdrawn')
    await launchWithLateAnswer()
    withdrawUiPackage()
    await app.open(HOME)
    // The package was withdrawn in the meantime, so the start that expected one goes on with the
    // app as it is.
    await expect(page).toHaveTitle('Oskavel培训')

    publishUiPackage('next')
    await launchWithLateAnswer()
    // The answer takes 3 seconds, and the remembered expectation makes this start wait for it.
    demo.delay('Update/GetClientVersion', 3000)
    await app.launch()
    await expect(page).toHaveTitle(/next/)
  })

  test('is passed over when it fails for the second time, or is incomplete', async ({ app, page }) => {
    for (const [flaw, failure] of [
      ['missing', '文件下载失败:404'],
      ['damaged', '更新包安装失败：校验值不符'],
    ] as const) {
      publishUiPackage(flaw, flaw)
      await app.launch()
      await expect(app.dialog).toContainText(failure)
      // The wait is set up together with the tap. It makes sure that the dialog checked next
      // belongs to the new document and is not the first failure still on screen.
      await Promise.all([page.waitForEvent('domcontentloaded'), app.tap('重试')])
      await expect(app.dialog).toContainText(failure)
      await app.tap('重试')
      await app.expectPage(HOME)
    }
    publishUiPackage('incomplete', 'incomplete')
    await app.launch()
    await expect(app.dialog).toContainText('更新包安装失败：缺少 assets/index')
    // One retry is enough here, whereas the two flaws above are tried a second time before the app
    // goes on without the package.
    await app.tap('重试')
    await app.expectPage(HOME)
    await expect(page).toHaveTitle('Oskavel培训')
  })

  test('that does not start gives way to the former one, and to a later one', async ({ app, page }) => {
    publishUiPackage('good')
    await app.launch()
    await expect(page).toHaveTitle(/good/)
    // Each reload is cut off as soon as the new document begins. Starts broken off like this must
    // not count against a package that works.
    for (let reloads = 0; reloads < 3; reloads++) await page.reload({ waitUntil: 'commit' })
    await app.expectPage(HOME)
    await expect(page).toHaveTitle(/good/)
    await app.settle()

    publishUiPackage('bad', 'broken')
    await app.launch()
    await expect(page).toHaveTitle(/bad/)
    // The title first shows that the broken package was really started, and then that the former
    // one has come back by itself.
    await expect(page).toHaveTitle(/good/, { timeout: 30_000 })
    await app.expectPage(HOME)

    publishUiPackage('mended')
    await app.launch()
    await expect(page).toHaveTitle(/mended/)
    await app.expectPage(HOME)
  })
})

test('a browser that is too old is told so, and runs none of the app', async ({ app, page }) => {
  await app.login(null)
  await page.addInitScript('delete Array.prototype.toReversed')
  // Stands for a script that the browser cannot parse, so the message has to come from code
  // outside it.
  await page.route('**/assets/index-*.js', (route) =>
    route.fulfill({ contentType: 'text/javascript', body: 'beyond its grammar' }),
  )
  await app.launch()
  await expect(page.getByRole('alert')).toContainText('浏览器版本低于最低要求')
  await expect(page.locator('img')).toHaveJSProperty('complete', true)
  // `complete` is also true for a picture that failed to load; a width above 0 shows that it has
  // arrived.
  await expect(page.locator('img')).not.toHaveJSProperty('naturalWidth', 0)
})
