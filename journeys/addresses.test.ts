/*
 * Opens the app by address, link and reload, and checks where the user comes to rest. What an
 * address may open depends on its path, the login and the user's modules, and what a reload may
 * restore depends on the page. The tests change the address from within the browser and compare
 * the page shown with the requests that the demo recorded.
 */
import { articleId } from '../demo/articles'
import { levels } from '../demo/breakthrough'
import { courseId } from '../demo/courses'
import { examIdOf } from '../demo/exams'
import { pointAnswerApi } from '../src/api/breakthrough'
import { theoryExamApi } from '../src/api/exams'
import { fileServerApi } from '../src/api/files'
import { loginCheckApi } from '../src/api/startup'
import { toAddress } from '../src/platform/pages/address'
import { expect, test, type App } from './harness'
import { HOME, LOGIN, logIn } from './helpers/loginSteps'
import { GUIDE_SEEN, questionOnScreen } from './helpers/practiceSteps'

const BOARD = '/pages/breakthrough/index/index'
const LEVEL = '/pages/breakthrough/study/study'
const STUDY = '/pages/courseLearning/study/study'
const FORGED_TEXT = toAddress('/pages/other/privacy', { title: '通知', content: '请点击链接' })

/**
 * Setting the hash changes the address without loading the app anew, as typing over it does. The
 * void keeps the callback from returning a value.
 */
const type = (app: App, address: string) => app.page.evaluate((hash) => void (location.hash = hash), address)

async function expectToRestOn(app: App, path: Parameters<App['expectPage']>[0]) {
  // The page is checked again after a second settling, so that a redirect that comes late is
  // noticed. The attribute shows that the front page agrees with the address.
  await app.settle()
  await app.expectPage(path)
  await app.settle()
  await expect(app.front).toHaveAttribute('data-path', path)
}

test('an address from outside opens at most a module’s own page, without its query', async ({
  app,
  demo,
  page,
}) => {
  await app.login()
  await page.goto(`${demo.addresses.app}#${toAddress(STUDY, { course: courseId('height') })}`)
  await expectToRestOn(app, HOME)
  // In turn: a page that takes its text from the query, a level with a time limit of its own
  // choosing, a page of the login flow and an unknown path. None of them may replace the home
  // page.
  for (const address of [FORGED_TEXT, `${LEVEL}?time=99999`, '/pages/loginlocal/forget/forget', '/nowhere']) {
    await type(app, address)
    await expectToRestOn(app, HOME)
  }
  await type(app, '/pages/evaluation/index/index?id=1')
  await app.expectPage('/pages/evaluation/index/index')
  // The page itself may be opened, but the id that came with it is dropped.
  expect(app.query()).toEqual({})
})

test('a link waits for the login, and opens only for a user who has the module', async ({
  app,
  demo,
  page,
}) => {
  await app.login(null)
  await page.goto(`${demo.addresses.app}#${FORGED_TEXT}`)
  await expectToRestOn(app, LOGIN)
  for (const [name, path] of [
    ['limited', HOME],
    ['learner', BOARD],
  ] as const) {
    // Each round starts logged out, so that the second user does not inherit the first one's login
    // or waiting link.
    await app.login(null)
    await page.goto(`${demo.addresses.app}#${BOARD}`)
    await logIn(app, name)
    await expectToRestOn(app, path)
  }
})

test('an address typed over an exam counts as a leave', async ({ app, demo }) => {
  const examId = examIdOf('quarterly')
  // The exam is started by a direct call, which yields the WorkId that the answering page needs.
  const { WorkId: workId } = await demo.call(theoryExamApi.startExam, { ExamId: examId })
  await app.open('/pages/exam/study/study', { examId, workId, moduleId: 340101 })
  await type(app, '/pages/exam/index/index')
  await app.expectPage('/pages/exam/index/index')
  await expect.poll(() => demo.lastData(theoryExamApi.SaveExamState)).toMatchObject({ MoveOutTimes: 1 })
})

test('a reload spends no try, and a level whose time is not known can be answered', async ({
  app,
  demo,
  page,
}) => {
  await app.login('learner', { storage: GUIDE_SEEN })
  // No time is passed, so the level runs without a known limit and must still show its question.
  await app.open(LEVEL, { pointId: levels[2]!.id })
  await expect(questionOnScreen(app)).toBeVisible()
  await page.reload()
  await expectToRestOn(app, BOARD)
  // The one request is from the first opening. A reload that returned to the level would have
  // started, and spent, a second try.
  expect(demo.requests(pointAnswerApi.ToStartAnswer)).toHaveLength(1)
})

test('a document outlasts two reloads in a row, and only the file server is told its key', async ({
  app,
  demo,
  page,
}) => {
  const { FileServer } = await demo.call(fileServerApi.GetInfo, {})
  const told = new Set<string>()
  // The listener is set before the document opens, so that its first requests are covered too. The
  // set collects the origins of all requests whose address contains the key's parameter.
  page.on('request', (request) => request.url().includes('verify') && told.add(new URL(request.url()).origin))
  await app.open('/pages/article/detail/detail', { articleId: articleId('confined-space') })
  await app.front.locator('.kv-file-row').first().tap()
  await app.expectPage('/pages/article/pdf/preview')
  expect(page.url()).not.toContain('verify')

  // Holding this answer keeps the app in the middle of starting up. The count of 2 shows that the
  // first reload has come that far, and the second then interrupts it before the document is
  // restored.
  const release = demo.hold(loginCheckApi.IsNeedTwoStepAuth)
  await page.reload()
  await expect.poll(() => demo.requests(loginCheckApi.IsNeedTwoStepAuth)).toHaveLength(2)
  await page.reload()
  release()
  await expect(app.front.frameLocator('iframe').locator('canvas[data-drawn]').first()).toBeVisible()
  expect([...told]).toEqual([new URL(FileServer).origin])
})

// The picture viewer has nothing to show after a reload, so the page that opened it takes its
// place.
test('a reload under the picture viewer returns to the page below', async ({ app, page }) => {
  await app.open('/pages/personal/feedback/my/my')
  await app.front.locator('button.kv-image-show').first().tap()
  await app.expectPage('/pages/answer/image/image')
  await page.reload()
  await app.expectPage('/pages/personal/feedback/my/my')
})
