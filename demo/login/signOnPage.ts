import { action, addressesFor, CLIENT_ID, patchWebSettings, site } from '../frame'
import { issueToken } from '../stores'
import { findAccount, isLocked } from './accounts'
import { webPage } from './webPage'

const PATH = 'sign-on/login.html'
const TITLE = '集团统一身份认证'

const FORM = `<p>请使用办公系统的账号登录。</p>
<form method="post">
  <input name="username" placeholder="工号" aria-label="工号" autocomplete="username" required>
  <input name="password" placeholder="口令" aria-label="口令" type="password" required>
  <button>登录</button>
</form>`

site.get(`/${PATH}`, (c) => c.html(webPage(TITLE, FORM)))

site.post(`/${PATH}`, async (c) => {
  const { username, password } = await c.req.parseBody()
  const person = findAccount(String(username))
  const admitted = person && person.password === password && !isLocked(person)
  const data = admitted
    ? { TokenId: issueToken(person) }
    : { RequestType: 'Error', Message: '工号或口令不正确' }
  // Only the web build offers this way, and no other page that frames this one may hear the token.
  const audience = addressesFor(c.req.url).web
  return c.html(
    webPage(TITLE, `<script>parent.postMessage(${JSON.stringify({ data })}, '${audience}')</script>`),
  )
})

/** Lists the page among the web build's ways of logging in; `origin` ends in "/". */
export const offerSingleSignOn = action('offerSingleSignOn', (origin: string = './') => {
  const way = {
    image: '/static/personal/logo.png',
    url: '/pages/loginlocal/SSO/index/index',
    src: origin + PATH,
  }
  patchWebSettings({
    currentLoginType: [
      { ...way, type: 'SSO', text: 'pages.login.other.SSO' },
      // The deployment is looked up in the entry of this type.
      { ...way, type: 'OA', text: '办公系统登录', clientId: CLIENT_ID, apiMain: './' },
    ],
  })
})
