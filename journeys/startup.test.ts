/*
 * Journeys through the start of the app, from launch to the home page, the login page or the page
 * that was asked for. Between them lies a chain of checks: maintenance, the agreements, two-step
 * login and password change. A test sets up the login and the demo server's answers first, then
 * launches and follows the pages. Requests are counted as well, to show which check the chain has
 * reached and that none is sent twice.
 */
import { beginMaintenance, endMaintenance } from '../demo/startup'
import { agreementApi, loginCheckApi } from '../src/api/startup'
import { expect, test } from './harness'

const HOME = '/pages/index/index'
const LOGIN = '/pages/login/index/index'

test('without a token only the remembered login, the locale and other sites’ values stay', async ({
  app,
}) => {
  // The kept login and the removed value share the prefix systemStore-, so clearing by prefix
  // alone would fail here.
  const kept = { 'systemStore-recordLogin': { account: 'learner' }, 'another-site': 1 }
  await app.login(null, { storage: { ...kept, 'systemStore-wrongBookRemove': true } })
  await app.launch()
  await app.expectPage(LOGIN)
  for (const [key, value] of Object.entries({
    ...kept,
    'kv-locale': 'zh-Hans',
    'systemStore-wrongBookRemove': null,
  })) {
    // The key is passed as the message too, so a failure names the entry. A removed entry reads as
    // null.
    expect(await app.stored(key), key).toEqual(value)
  }
})

test('a reload passes the checks first, and reopens its page above home', async ({ app, page }) => {
  // The title holds characters with a meaning in URLs, and the content is 6 × 17,000 = 102,000
  // characters long. Both must outlast the detour over the maintenance page and the reload.
  const query = { title: 'a&b#c%', content: 'terms '.repeat(17_000) }
  beginMaintenance('22:00', '23:30')
  await app.launch('/pages/other/privacy', query)
  await app.expectPage('/pages/app/onupdate/onupdate')
  await expect(app.front).toContainText('22:00 ~ 23:30')

  // The maintenance has to end before the tap, which runs the checks again.
  endMaintenance()
  await app.tap('刷新')
  await app.expectPage('/pages/other/privacy', query)
  await page.reload()
  await app.expectPage('/pages/other/privacy', query)
  // The page was launched directly, yet back leads to home: the start has put home beneath it.
  await app.back()
  await app.expectPage(HOME)
  expect(page.url()).toContain(`#${HOME}`)
})

test('the agreements arrive whole; agreeing goes on with the chain', async ({ app, demo }) => {
  await app.login('newcomer')
  await app.launch()
  await app.tap('《用户协议》')
  await app.expectPage('/pages/other/privacy')
  // A query cut at an unescaped & would lose the end of this text.
  expect(JSON.stringify(app.query())).toContain('Q&A')
  await app.back()

  await app.front.getByRole('checkbox').tap()
  // One request fails, so the page must stay and let the same button be tapped again.
  demo.fail(agreementApi.SaveAgree)
  await app.tap('本人同意本声明并进入APP')
  await app.settle()
  // Holding the next check keeps the start waiting after the second save, long enough to see the
  // button busy.
  const goOn = demo.hold(loginCheckApi.IsNeedTwoStepAuth)
  await app.tap('本人同意本声明并进入APP')
  await expect.poll(() => demo.requests(loginCheckApi.IsNeedTwoStepAuth)).toHaveLength(1)
  const button = app.dialog.getByRole('button', { name: '本人同意本声明并进入APP' })
  await expect(button).toHaveAttribute('aria-busy', 'true')
  // Without force, Playwright would first wait for the button to be ready for a tap. This third
  // tap must send nothing: the two saves counted below are the failed one and the good one.
  await button.tap({ force: true })
  goOn()
  await app.expectPage('/pages/login/twoStepAuth/index')
  expect(demo.requests(agreementApi.SaveAgree)).toHaveLength(2)
})

test('refusing the agreements ends the login', async ({ app }) => {
  await app.login('newcomer', { storage: { 'systemStore-rememberLogin': true } })
  await app.launch()
  await app.tap('本人不同意本声明并退出APP')
  await app.expectPage(LOGIN)
  expect([await app.stored('systemStore-userToken'), await app.stored('systemStore-rememberLogin')]).toEqual([
    null,
    null,
  ])
})

test('a failed check is never skipped, and is tried again at the next show', async ({ app, demo }) => {
  // The failure is spent on one request, so the check succeeds when the app is shown again.
  demo.fail(loginCheckApi.IsNeedTwoStepAuth, { refuse: '服务繁忙' })
  await app.launch()
  await app.expectToast('检查登录安全性失败：服务繁忙')
  await app.expectPage('/pages/app/main')
  await app.background()
  await app.foreground()
  await app.expectPage(HOME)
})

test('a refused check of the agreements ends the login, whose records wait for the same user', async ({
  app,
  demo,
}) => {
  await app.login('learner', { storage: { 'kv-records-owner': { user: 'someone' } } })
  demo.fail(agreementApi.GetAgreementList, { refuse: '账号已停用' })
  await app.launch()
  await app.expectToast('检查用户协议失败！账号已停用')
  await app.expectPage(LOGIN)
  expect(await app.stored('kv-records-owner')).toEqual({ user: 'someone', held: true })
})

test('a start without an answer keeps the login, and goes on when it is asked to', async ({ app, demo }) => {
  // Each round leaves another check without an answer. Home is reached by the refresh button with
  // no new login in between, which shows that the login was kept.
  for (const check of [
    agreementApi.GetAgreementList,
    loginCheckApi.IsNeedTwoStepAuth,
    loginCheckApi.IsNeedChangePassword,
  ]) {
    demo.fail(check, 'drop')
    await app.launch()
    await app.tap('刷新')
    await app.expectPage(HOME)
  }
})

test('each check has its own patience; asked once more, it goes by the first answer', async ({
  app,
  demo,
}) => {
  const answerFirst = demo.hold(agreementApi.GetAgreementList)
  const answerSecond = demo.hold(loginCheckApi.IsNeedTwoStepAuth)
  const timesAsked = () => [
    demo.requests(agreementApi.GetAgreementList).length,
    demo.requests(loginCheckApi.IsNeedTwoStepAuth).length,
  ]
  const refresh = app.front.getByRole('button', { name: '刷新' })
  await app.controlClock()
  await app.launch()
  await expect.poll(timesAsked).toEqual([1, 0])
  // Two waits of 8 seconds make 16 in all, with the refresh button still hidden. After 3 more the
  // second check has waited 11 seconds and the button must be there. One limit shared by both
  // checks would not fit these numbers unless it lay above 16 seconds.
  await app.skip(8000)
  answerFirst()
  await expect.poll(timesAsked).toEqual([1, 1])
  await app.skip(8000)
  await expect(refresh).toBeHidden()

  await app.skip(3000)
  // The repeated request is held for good, as its release is not kept. Home can then be reached
  // only through the late answer to the earlier request.
  demo.hold(loginCheckApi.IsNeedTwoStepAuth)
  await refresh.tap()
  await expect.poll(timesAsked).toEqual([1, 2])
  answerSecond()
  await app.expectPage(HOME)
  expect(timesAsked()).toEqual([1, 2])
})

test('a start waits for no update, and goes on by itself when the network is back', async ({
  app,
  demo,
  page,
}) => {
  // Neither hold is ever released. The agreements being asked for shows that the start passed the
  // update by, and home needs a new request once the network is back.
  demo.hold('Update/GetClientVersion')
  demo.hold(agreementApi.GetAgreementList)
  await app.launch()
  await expect.poll(() => demo.requests(agreementApi.GetAgreementList)).toHaveLength(1)
  await page.context().setOffline(true)
  await expect(app.front.getByRole('button', { name: '刷新' })).toBeVisible()
  await page.context().setOffline(false)
  await app.expectPage(HOME)
})
