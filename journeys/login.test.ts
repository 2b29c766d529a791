/*
 * Covers the ways into the app: password, phone or mail code, second step, registration, password
 * reset and single sign-on, first in the app and then in the web build. Most tests begin logged
 * out, and prepare accounts directly in the demo's stores. They judge a login by the page it ends
 * on, and by the token and the remembered name and password in storage. Refusals are tested before
 * the success in the same form, so they also show that a failed attempt leaves the form usable.
 */
import { DEMO_PASSWORD, SECOND } from '../demo/frame'
import { lockAccount, offerSingleSignOn } from '../demo/login'
import { account, issueToken, lastCode, people } from '../demo/stores'
import { customerApi } from '../src/api/common'
import { loginApi, recoveryApi } from '../src/api/login'
import { expect, test } from './harness'
import { enterCode, field, fill, HOME, LOGIN, logIn } from './helpers/loginSteps'

const LOCAL_LOGIN = '/pages/loginlocal/index/index'
const ACCOUNT = '/pages/personal/account/index'
const TWO_STEP = '/pages/login/twoStepAuth/index'
const NEW_PASSWORD = 'Anquan-2077'

test('a first login passes the agreements, the second step and a new password', async ({ app, demo }) => {
  await app.login(null)
  await app.open(LOGIN)
  await fill(app, { 账号: 'newcomer', 密码: DEMO_PASSWORD })
  await app.tap('登录')
  await expect(app.dialog).toContainText('服务协议与隐私协议')
  // The password must not leave the device before the agreements are accepted, so tapping the
  // login button alone sends nothing.
  expect(demo.requests('Login/ByPassword')).toEqual([])
  await app.tap('同意')

  await app.expectToast('您还未同意用户协议')
  await app.dialog.getByRole('checkbox').check()
  await app.tap('本人同意本声明并进入APP')

  await app.expectPage(TWO_STEP)
  // The password has been accepted, but until the second step is passed the server still refuses
  // this user's other calls.
  await expect(demo.as('newcomer').call(customerApi.GetModuleList, undefined)).rejects.toBeDefined()
  await fill(app, { 验证码: 'wrong' })
  await app.tap('确定')
  await app.expectToast('验证失败')
  await enterCode(app)
  // Switching to mail and back must keep the code already entered, as the confirmation that
  // follows uses it.
  await app.tap('邮箱验证')
  await app.tap('手机验证')
  await app.tap('确定')

  // A first login may not go on with the password it was given. After the change the user has to
  // log in again with the new one.
  await app.expectPage('/pages/personal/password/index')
  await fill(app, { 原密码: DEMO_PASSWORD, 新密码: NEW_PASSWORD, 确认新密码: NEW_PASSWORD })
  await app.tap('确认修改')
  await app.expectPage(LOGIN)
  await logIn(app, 'newcomer', NEW_PASSWORD)
  await app.expectPage(HOME)
})

test('a second step that cannot be completed says so, and going back logs out', async ({ app, demo }) => {
  // Set in the store, so the test can open the second step directly with a login that still waits
  // for it.
  account('learner').pending.twoStep = true
  demo.fail(loginApi.TwoStepAuth)
  await app.open(TWO_STEP)
  await enterCode(app)
  await app.tap('确定')
  await app.expectToast('验证失败')
  await app.back()
  await app.expectPage(LOGIN)
  // Going back gives up the half-finished login. A token left behind would let the app start as if
  // logged in.
  expect(await app.stored('systemStore-userToken')).toBeNull()
})

test('a second step after its login has expired leads to the login page', async ({ app, demo }) => {
  account('learner').pending.twoStep = true
  await app.open(TWO_STEP)
  await enterCode(app)
  // Expires after the code is entered, so it is the confirmation that fails. The message must name
  // the lost login, not a wrong code.
  demo.expireTokens()
  await app.tap('确定')
  await app.expectToast('登录已失效')
  await app.expectPage(LOGIN)
})

test('each refused login says why, and stores nothing', async ({ app, demo }) => {
  lockAccount('limited')
  await app.login(null)
  await app.open(LOGIN)
  // All attempts use the same form one after the other, so each also shows that the refusal before
  // it has not locked the page.
  for (const [username, password, text] of [
    ['nobody', DEMO_PASSWORD, '该用户不存在'],
    ['learner', 'wrong', '密码错误'],
    ['limited', DEMO_PASSWORD, '禁止登录'],
  ] as const) {
    await logIn(app, username, password)
    await app.expectToast(text)
  }
  // A refusal with a text of its own, unlike the known cases above, is passed on to the user
  // behind a general introduction.
  demo.fail('Login/ByPassword', { refuse: '服务繁忙' })
  await logIn(app, 'learner')
  await app.expectToast('登录过程发生错误：服务繁忙')
  // Checked once after all four refusals: neither a token nor a remembered login may have been
  // written by any of them.
  expect(await app.stored('systemStore-userToken')).toBeNull()
  expect(await app.stored('systemStore-recordLogin')).toBeNull()
})

test('a remembered password is never in local storage, not even from an earlier version', async ({ app }) => {
  // Puts the password into local storage in plain form. The page must still fill it in, yet have
  // removed it from there by the time the form is shown.
  const recordLogin = JSON.stringify({ username: 'learner', password: DEMO_PASSWORD })
  await app.login(null, {
    storage: { 'systemStore-recordLogin': recordLogin, 'systemStore-rememberLogin': true },
  })
  await app.open(LOGIN)
  await expect(field(app, '密码')).toHaveValue(DEMO_PASSWORD)
  expect(await app.page.evaluate(() => JSON.stringify(localStorage))).not.toContain(DEMO_PASSWORD)

  await logIn(app, 'learner2')
  await app.expectPage(HOME)
  await app.open(ACCOUNT)
  await app.tap('退出登录')
  await app.tap('确定')
  // The later login has replaced the remembered name, and a logout does not clear what is
  // remembered.
  await expect(field(app, '账号')).toHaveValue('learner2')
  await expect(field(app, '密码')).toHaveValue(DEMO_PASSWORD)

  // Whoever ticks the box again may be somebody else.
  await app.tap('记住密码')
  await app.tap('记住密码')
  // Unticking forgets the password at once and ticking does not bring it back; only the name
  // stays.
  await app.open(LOGIN)
  await expect(field(app, '账号')).toHaveValue('learner2')
  await expect(field(app, '密码')).toHaveValue('')
})

test('a login that hangs ends with its page, and replaces no later one', async ({ app, demo }) => {
  await app.login(null)
  await app.open(LOGIN)
  const releases: (() => void)[] = []
  // Leaves a request unanswered behind a page that is gone. Waiting for the request first matters,
  // since going back too early would test nothing.
  async function leaveHanging(operation: string, button: string) {
    releases.push(demo.hold(operation))
    await app.tap(button)
    await expect.poll(() => demo.requests(operation)).toHaveLength(1)
    await app.page.goBack()
  }
  async function openCodeLogin() {
    await app.tap('验证码登录')
    await fill(app, { 手机号: account('learner').phone })
  }

  await openCodeLogin()
  await leaveHanging('SendCode/Phone', '获取验证码')
  await openCodeLogin()
  await enterCode(app)
  await leaveHanging('Login/ByPhone', '登录')

  // Two replies for the learner are outstanding while the expert logs in by password.
  await logIn(app, 'expert')
  await app.expectPage(HOME)
  const token = await app.stored('systemStore-userToken')
  // The late login reply carries a token for the learner. The stored token must stay the expert's,
  // and the page must stay at home.
  for (const release of releases) release()
  await app.settle()
  await app.expectPage(HOME)
  expect(await app.stored('systemStore-userToken')).toBe(token)
})

test('the ways of logging in arrive late or at the second asking, and change no form under the finger', async ({
  app,
  demo,
}) => {
  await app.login(null)
  // The first request for the service's details fails, so the link can appear only if the page
  // asks again.
  demo.fail('ServiceInfo/GetInfo')
  await app.open(LOGIN)
  await expect(app.front.getByText('忘记密码？')).toBeVisible()

  const release = demo.hold('ServiceInfo/GetInfo')
  await app.launch('/pages/login/vertify/vertify')
  // The number is typed while the details are still held. When they arrive they may add a button,
  // but must not rebuild the form and lose the number.
  await fill(app, { 手机号: account('learner').phone })
  release()
  await expect(app.front.getByRole('button', { name: '邮箱验证码登录' })).toBeVisible()
  await expect(field(app, '手机号')).toHaveValue(account('learner').phone)
})

test('after a token expires, the next user sees nothing of the last', async ({ app, demo }) => {
  await app.open(ACCOUNT)
  demo.expireTokens()
  await app.tap('女')
  await app.expectPage(LOGIN)
  await logIn(app, 'expert')
  await app.expectPage(HOME)
  // Changes only the hash, which does not reload the page. Anything of the last user kept in
  // memory would therefore still show.
  await app.page.evaluate((path) => (location.hash = path), ACCOUNT)
  await expect(app.front).toContainText('王建国')
  expect(await app.page.content()).not.toContain('张明远')
})

test('a code can be asked for again after a failure or a minute, and logs in', async ({ app, demo }) => {
  await app.login(null)
  // Needed for the skip further down, which passes the waiting time without really waiting.
  await app.controlClock()
  await app.open(LOGIN)
  await app.tap('验证码登录')
  await app.tap('邮箱验证码登录')
  const send = app.front.getByRole('button', { name: '获取验证码' })
  await expect(send).toBeDisabled()
  await fill(app, { 邮箱: 'nobody@example.com' })
  await send.tap()
  await app.expectToast('请输入正确的邮箱号')

  await fill(app, { 邮箱: account('learner').email })
  // A failed sending must not start the waiting time: the next code is asked for directly
  // afterwards.
  demo.fail('SendCode/Email')
  await send.tap()
  await app.expectToast('发送失败')
  await enterCode(app)
  // One second more than the minute, so the button is open again and the second request can be
  // made.
  await app.skip(61 * SECOND)
  await enterCode(app)
  await app.tap('登录')
  await app.expectPage(HOME)
})

test('a forgotten password is reset through the login service', async ({ app }) => {
  const recordLogin = JSON.stringify({ username: 'learner', password: DEMO_PASSWORD })
  await app.login(null, {
    storage: { 'systemStore-recordLogin': recordLogin, 'systemStore-rememberLogin': true },
  })
  await app.open(LOGIN)
  await expect(field(app, '密码')).toHaveValue(DEMO_PASSWORD)
  await app.tap('忘记密码？')
  // The two passwords differ only in the case of one letter, and both are too short. The mismatch
  // is reported first; once they are equal, the length rule of 8 to 32 takes over.
  await fill(app, { 手机号: account('learner').phone, 新密码: 'short', 确认新密码: 'Short' })
  await enterCode(app)
  await expect(app.front.getByRole('note')).toContainText('8 至 32 位')
  await app.tap('确认修改')
  await app.expectToast('密码不一致')
  await fill(app, { 确认新密码: 'short' })
  await app.tap('确认修改')
  await app.expectToast('8 至 32 位')

  await fill(app, { 新密码: NEW_PASSWORD, 确认新密码: NEW_PASSWORD })
  await app.tap('确认修改')
  await app.expectPage(LOGIN)
  // The remembered password no longer fits the account, so the reset must drop it. The name is
  // still filled in when the page is opened again.
  await expect(field(app, '密码')).toHaveValue('')
  await app.open(LOGIN)
  await expect(field(app, '账号')).toHaveValue('learner')
  await expect(field(app, '密码')).toHaveValue('')
  await logIn(app, 'learner', NEW_PASSWORD)
  await app.expectPage(HOME)
})

test('a person registers', async ({ app }) => {
  await app.login(null)
  await app.open(LOGIN)
  await app.tap('立即注册')
  await fill(app, { 手机号: '13912345678', 姓名: '陆青', 电子邮箱: 'luqing' })
  await enterCode(app)
  for (const row of ['职业', '学历']) {
    // Asserted before each of the two rows, so filling in only the first is shown not to be
    // enough.
    await expect(app.front.getByRole('button', { name: '确认修改' })).toBeDisabled()
    await app.tap(row)
    await app.tap('确定')
    await expect(app.dialog).toBeHidden()
  }
  await app.tap('确认修改')
  await app.expectToast('请输入正确的邮箱')
  // The mail address may be left empty but not be malformed: the one without an @ was refused just
  // before.
  await fill(app, { 电子邮箱: '' })
  await app.tap('确认修改')
  await app.expectPage(LOGIN)
  // The newest account holds what was typed, and the position that the picker offered when it was
  // confirmed untouched.
  expect(people.all().at(-1)).toMatchObject({ Realname: '陆青', phone: '13912345678', position: '院校老师' })
})

test.describe('the web build', () => {
  // Replaces the usual start for this group, which logs nobody in and runs the app as its web
  // build.
  test.beforeEach(({ app }) => app.login(null, { web: true }))

  test('resets a password and logs in against its deployment', async ({ app, demo }) => {
    await app.open('/pages/loginlocal/forget/forget')
    await fill(app, { 手机号: account('learner').phone, 新密码: NEW_PASSWORD, 确认新密码: NEW_PASSWORD })
    await enterCode(app)
    await expect(app.front.getByRole('note')).toContainText('8 至 32 位')
    // Overwrites the right code with a wrong one. It must be caught by a check of its own, before
    // any request to change the password goes out.
    await fill(app, { 验证码: 'wrong' })
    await app.tap('确认修改')
    await app.expectToast('验证码错误')
    expect(demo.requests(recoveryApi.RecoverPasswordByPhone)).toEqual([])
    await fill(app, { 验证码: lastCode() })
    await app.tap('确认修改')

    await app.expectPage(LOCAL_LOGIN)
    // Without a password given, the helper uses the old one, which must now be refused; the new
    // one then works.
    await logIn(app, 'learner')
    await app.expectToast('登录失败')
    await logIn(app, 'learner', NEW_PASSWORD)
    await app.expectPage(HOME)
    // The login has to leave the address of its own deployment in storage, as later calls depend
    // on it.
    expect(await app.stored('systemStore-apiMain')).toBe(demo.addresses.web)
    expect(await app.stored('systemStore-clientId')).toBe('test40')
  })

  test('logs in by a phone code against its deployment', async ({ app, demo }) => {
    await app.open(LOCAL_LOGIN)
    await app.tap('验证码登录')
    await fill(app, { 手机号: account('learner').phone })
    await enterCode(app)
    await app.tap('登录')
    await app.expectPage(HOME)
    expect(demo.requests(loginApi.LoginByPhone)).toHaveLength(1)
  })

  test('takes a sign-on token only from the sign-on page', async ({ app, demo }) => {
    offerSingleSignOn(demo.addresses.app)
    await app.open('/pages/loginlocal/SSO/index/index')
    // Sends a valid token for the expert from the app's own window instead of the sign-on frame.
    // The page must ignore it, although its form is right.
    await app.page.evaluate(
      (TokenId) => postMessage({ data: { TokenId } }, '*'),
      issueToken(account('expert')),
    )

    const frame = app.front.frameLocator('iframe')
    async function signOn(password: string) {
      await frame.getByLabel('工号').fill('learner')
      await frame.getByLabel('口令').fill(password)
      await frame.getByRole('button').tap()
    }
    await signOn('wrong')
    await app.expectToast('工号或口令不正确')
    // Covers both attempts so far: the message from the wrong window and the wrong password have
    // left no token.
    expect(await app.stored('systemStore-userToken')).toBeNull()
    await signOn(DEMO_PASSWORD)
    await app.expectPage(HOME)
    expect(await app.stored('systemStore-apiMain')).toBe(demo.addresses.web)
  })
})
