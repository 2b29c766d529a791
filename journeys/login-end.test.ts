/*
 * Checks what remains when a login ends by expiry, by logout or from another tab, while work is
 * still under way. The pattern repeats: start something, expire the tokens or hold a reply, log in
 * as the same or another user, then look at requests, pages and stored text. The rule throughout
 * is that the same user finds drafts and records again, another user finds none, and no request
 * left over from the old login is sent under the new one. Held replies are released only after the
 * next login, because that is the moment at which they could do harm.
 */
import { classId } from '../demo/classes'
import { taskId } from '../demo/classes/classwork'
import { shareId } from '../demo/experience'
import { expertId } from '../demo/experts'
import { account } from '../demo/stores'
import { accountApi, personalCenterApi } from '../src/api/account'
import { trainingClassApi } from '../src/api/classes'
import { fileHandlers } from '../src/api/files'
import { expect, test, type App, type Demo } from './harness'
import { HOME, LOGIN, logIn } from './helpers/loginSteps'
import { addPicture } from './helpers/pictures'

const ACCOUNT = '/pages/personal/account/index'
const COURSES = '/pages/courseLearning/course/course'

async function openAccount(app: App) {
  await app.tap('我的')
  await app.front.locator('.kv-portrait').first().tap()
  await app.expectPage(ACCOUNT)
  await app.settle()
}

/**
 * Opens two pages on top of each other and leaves a search term in the records. The reload then
 * meets expired tokens and ends at the login.
 */
async function searchAndExpire(app: App, demo: Demo) {
  await app.open(HOME)
  await app.open(COURSES)
  await app.front.locator('.kv-search').tap()
  await app.front.getByRole('searchbox').fill('私事')
  await app.tap('搜索')
  await app.settle()
  demo.expireTokens()
  await app.page.reload()
  await app.expectPage(LOGIN)
}

test('a change that an expired login has cut off holds up no later one', async ({ app, demo }) => {
  await app.open(ACCOUNT)
  demo.expireTokens()
  await app.tap('女')
  await app.expectPage(LOGIN)
  await logIn(app, 'learner')
  await app.expectPage(HOME)
  await openAccount(app)
  // The same change as the one cut off above. It would never report success if the first one still
  // blocked those queued behind it.
  await app.tap('女')
  await app.expectToast('修改成功')
})

test('a late reply does not carry one user’s change into the next one’s login', async ({ app, demo }) => {
  await app.open(ACCOUNT)
  const release = demo.hold(personalCenterApi.GetInfo)
  await app.tap('女')
  await app.tap('退出登录')
  await app.tap('确定')
  await logIn(app, 'expert')
  await app.expectPage(HOME)
  // By now the expert is logged in. A change still waiting for the learner's details would go out
  // here and alter the wrong account.
  release()
  await app.settle()
  expect(demo.requests(personalCenterApi.EditPeople)).toEqual([])
  expect(account('expert').Sex).toBe('Male')
})

for (const [next, kept] of [
  ['learner', true],
  ['learner2', false],
] as const) {
  test(`after an expired login ${next} starts at home, ${kept ? 'with' : 'without'} its records`, async ({
    app,
    demo,
    page,
  }) => {
    await searchAndExpire(app, demo)
    await app.open(LOGIN)
    // Even without the user's details the login has to reach home and tell whose records it finds.
    demo.fail(accountApi.GetMyInfo)
    await logIn(app, next)
    await app.expectPage(HOME)
    await app.settle()
    // Pages left from before the expiry would still be in the document, so a single one proves
    // that the old stack is gone.
    await expect(page.locator('section.page')).toHaveCount(1)
    expect(await page.evaluate(() => JSON.stringify(localStorage).includes('私事'))).toBe(kept)
  })
}

test('a logout in another tab closes this one’s pages', async ({ app, demo, page }) => {
  await app.open(ACCOUNT)
  const other = await page.context().newPage()
  // A page on the same origin shares local storage, and the browser reports a removal there only
  // to the other tabs. The tab under test must react to that event alone.
  await other.goto(`${demo.addresses.app}demo/blank`)
  await other.evaluate(() => localStorage.removeItem('systemStore-userToken'))
  await app.expectPage(LOGIN)
})

const openHomework = (app: App) =>
  app.open('/pages/trainingClass/homework/homework', {
    classId: classId('safety'),
    taskId: taskId('hazards'),
    type: 'add',
  })

for (const [next, text] of [
  ['learner', '污水池、阀门井'],
  ['learner2', ''],
] as const) {
  test(`homework whose picture outlasts its login is not handed in by ${next}, who finds ${text || 'a blank form'}`, async ({
    app,
    demo,
  }) => {
    await openHomework(app)
    await app.front.getByRole('textbox').fill('污水池、阀门井')
    await addPicture(app)
    // Keeps the picture on its way, so that handing in has begun but cannot finish. The poll below
    // makes sure the upload has really started before the page is left.
    const release = demo.hold(fileHandlers.upload)
    await app.tap('提交')
    await expect.poll(() => demo.requests(fileHandlers.upload)).toHaveLength(1)
    await app.page.goBack()
    await app.expectPage(HOME)
    demo.expireTokens()
    await app.tap('我的')
    await app.expectPage(LOGIN)
    await logIn(app, next)
    await app.expectPage(HOME)
    release()
    await app.settle()
    // Nothing is handed in, not even for the same learner: the homework waits as a draft until it
    // is sent again.
    expect(demo.requests(trainingClassApi.AddClassTask)).toEqual([])
    await openHomework(app)
    await expect(app.front.getByRole('textbox')).toHaveValue(text)
  })
}

for (const [next, text] of [
  ['learner', '污水池、阀门井'],
  ['learner2', ''],
] as const) {
  test(`a login that another tab finds expired leaves ${next} ${text ? 'the drafts' : 'nothing'}`, async ({
    app,
    demo,
  }) => {
    await openHomework(app)
    await app.front.getByRole('textbox').fill('污水池、阀门井')
    const other = await app.page.context().newPage()
    const otherFront = other.locator('section.page[data-front]')
    await other.goto(demo.addresses.app)
    await expect(otherFront).toHaveAttribute('data-path', HOME)
    // Both tabs are open by now. The second one runs into the expiry, while the first, which holds
    // the text, never made a request of its own.
    demo.expireTokens()
    await otherFront.getByText('我的', { exact: true }).tap()
    await expect(otherFront).toHaveAttribute('data-path', LOGIN)
    // The login happens in the first tab, and the second has to follow it home without being
    // touched.
    await logIn(app, next)
    await expect(otherFront).toHaveAttribute('data-path', HOME)
    await openHomework(app)
    await expect(app.front.getByRole('textbox')).toHaveValue(text)
  })
}

/**
 * Each row gives a name for the test, the way to the form and the button that sends it. The way is
 * walked twice, before and after the login.
 */
const FORMS: [name: string, open: (app: App) => Promise<unknown>, send: string][] = [
  ['an article', (app) => app.open('/pages/article/edit/edit'), '临时保存'],
  ['homework', openHomework, '提交'],
  [
    'a question to an expert',
    (app) => app.open('/pages/expert/question/question', { expertId: expertId('expert'), isInLine: true }),
    '提交',
  ],
  [
    'a comment',
    async (app) => {
      await app.open('/pages/experience/detail/detail', { id: shareId('bearing'), state: 1 })
      await app.tap('谈谈你的感受吧~')
    },
    '发布',
  ],
]
for (const [name, open, send] of FORMS) {
  test(`${name} that was sent with an expired login is in its form after the next login`, async ({
    app,
    demo,
  }) => {
    // The comment form may open in a dialog and the others on the page, so the last text box of
    // whichever comes last is taken. It is looked up anew on each call, since the pages are
    // replaced in between.
    const field = () => app.front.or(app.dialog).last().getByRole('textbox').last()
    await app.open(HOME)
    await open(app)
    await field().fill('写了很久的一段话')
    demo.expireTokens()
    await app.tap(send)
    await app.expectPage(LOGIN)
    demo.fail(accountApi.GetMyInfo)
    // The reload empties memory, so the text found later can only have come from storage.
    await app.page.reload()
    await app.expectPage(LOGIN)
    await logIn(app, 'learner')
    await app.expectPage(HOME)
    await open(app)
    await expect(field()).toHaveValue('写了很久的一段话')
  })
}
