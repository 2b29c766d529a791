/*
 * Stops of the tour at the account pages: details, password, phone, email, face photo and closing
 * the account. A page visited twice gets a name of its own for the second visit, as with the
 * limited account.
 */
import { stop } from '../harness'

export default [
  stop('/pages/personal/account/index', {
    steps: {
      // Brings the lower end of the page into view.
      end: (app) => app.front.locator('.kv-card').last().scrollIntoViewIfNeeded(),
      'log-out': (app) => app.front.locator('.kv-bar-container button').tap(),
    },
  }),
  stop('/pages/personal/account/index', { name: 'account-limited', account: 'limited' }),
  stop('/pages/personal/password/index'),
  stop('/pages/personal/forget/index'),
  stop('/pages/personal/phone-change/index'),
  stop('/pages/personal/email-change/index'),
  stop('/pages/personal/phone-bind/index', { query: { change: true } }),
  stop('/pages/personal/email-bind/index'),
  stop('/pages/personal/face-photo/index'),
  stop('/pages/personal/photo-camera/index', {
    steps: { source: (app) => app.front.locator('.photo-slot button').first().tap() },
  }),
  stop('/pages/personal/face-graduation/index'),
  stop('/pages/personal/logoff/logoff'),
  stop('/pages/personal/logoff/operate/operate'),
]
