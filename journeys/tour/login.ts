/*
 * Exports the stops for signing in, verification, forgotten passwords, registration, two-step
 * sign-in and the legal texts. Similar pages exist under login and loginlocal, and the latter are
 * opened with web set. Most stops start with no account; the first two-step stop instead prepares
 * the learner with a pending second step. Query functions double as set-up and return empty
 * parameters when the page needs none.
 */
import { patchWebSettings } from '../../demo/frame'
import { offerSingleSignOn } from '../../demo/login'
import { account } from '../../demo/stores'
import { stop, type App } from '../harness'

const nobody = { account: null }
const onWeb = { account: null, web: true }

/**
 * Fills inputs by their order on the page, so 'learner' goes to input 0 and 'a password' to input
 * 1. A field inserted before them would shift the texts.
 */
async function fillIn(app: App, ...texts: string[]) {
  for (const [index, text] of texts.entries()) await app.front.locator('input').nth(index).fill(text)
}

const switchWay = (app: App) => app.front.locator('.way-switch').tap()

function withSignOn() {
  offerSingleSignOn()
  return {}
}

/**
 * Object.assign changes the stored account and returns that same object, so the pending flag lands
 * on the learner too. The empty email is what the unbound step relies on.
 */
function withSecondStep() {
  Object.assign(account('learner'), { email: '' }).pending.twoStep = true
  return {}
}

export default [
  stop('/pages/login/index/index', {
    ...nobody,
    steps: {
      filled: (app) => fillIn(app, 'learner', 'a password'),
      // Runs after the fields are filled, so the submit gets past empty inputs and reaches the
      // consent question.
      consent: (app) => app.front.locator('[type=submit]').tap(),
    },
  }),
  stop('/pages/loginlocal/index/index', { ...onWeb, query: withSignOn }),
  stop('/pages/login/vertify/vertify', { ...nobody, steps: { email: switchWay } }),
  stop('/pages/loginlocal/vertify/vertify', onWeb),
  stop('/pages/login/forget/forget', {
    ...nobody,
    steps: {
      // Uses the learner's stored phone number, so it matches a known account, and waits for the
      // note before the step ends.
      async sent(app) {
        await fillIn(app, account('learner').phone)
        await app.front.locator('.send').tap()
        await app.front.getByRole('note').waitFor()
      },
    },
  }),
  stop('/pages/loginlocal/forget/forget', { ...onWeb, steps: { email: switchWay } }),
  stop('/pages/login/register/register', {
    ...nobody,
    steps: {
      end: (app) => app.front.locator('footer').scrollIntoViewIfNeeded(),
      vocation: (app) => app.front.locator('button.choice').first().tap(),
    },
  }),
  stop('/pages/loginlocal/register/register', onWeb),
  stop('/pages/login/twoStepAuth/index', { query: withSecondStep, steps: { unbound: switchWay } }),
  stop('/pages/loginlocal/twoStepAuth/index', {
    ...onWeb,
    allow: ['failure'],
    // The start-up chain opens its twin; only an entry in the settings can lead here.
    async arrive(app) {
      const way = {
        image: '/static/login/vertify.svg',
        text: '2FA',
        url: '/pages/loginlocal/twoStepAuth/index',
      }
      // The settings must be patched before the sign-in page opens, since the entry tapped next
      // comes from them. The tap finds it by its text, 2FA.
      patchWebSettings({ currentLoginType: [way] })
      await app.open('/pages/loginlocal/index/index')
      await app.tap(way.text)
    },
  }),
  stop('/pages/login/SSO/index/index', { ...nobody, allow: ['empty'] }),
  stop('/pages/loginlocal/SSO/index/index', { ...onWeb, query: withSignOn }),
  stop('/pages/other/agreement', nobody),
  stop('/pages/other/privacy', { ...nobody, query: { isShowAddress: true } }),
  stop('/pages/other/privacy', {
    ...nobody,
    name: 'agreement-text',
    query: { title: '《用户协议》', content: '账号仅限本人使用。学习与考试须由本人完成，不得代学、代考。' },
  }),
]
