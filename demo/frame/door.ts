import { Hono } from 'hono'
import { lastCode } from '../stores/codes'
import { account, type Account } from '../stores/people'
import { endSessions, issueToken } from '../stores/tokens'
import { dateText, moveClock } from './clock'
import { action, actions } from './operator'
import type { NodeEnv } from './site'
import { reset } from './store'
import { disturbances, requestLog, type Failure } from './traffic'

action('reset', reset)
action('moveClock', (ms: number) => {
  moveClock(ms)
  return dateText()
})
action('token', (name: Account) => issueToken(account(name)))
action('expireTokens', (name: Account) => endSessions(account(name)))
action('fail', (path: string, failure: Failure = 500, times = 1) =>
  disturbances.add({ path, failure, times }),
)
action('delay', (path: string, delay: number, times = 1) => disturbances.add({ path, delay, times }))
action('requests', requestLog.all)
action('lastCode', lastCode)

const LOOPBACK_ADDRESS = /^(::1|(::ffff:)?127\.[\d.]+)$/
const LOOPBACK_NAME = /^(localhost|127\.[\d.]+|\[::1\])$/

/** Steers the deployment from outside its process. */
export const door = new Hono<NodeEnv>()
  .use(async (c, next) => {
    // A foreign page in the operator's browser comes from loopback too; its origin or host name gives it away.
    const { hostname, origin } = new URL(c.req.url)
    const isLocal =
      LOOPBACK_ADDRESS.test(c.env.incoming.socket.remoteAddress ?? '') &&
      LOOPBACK_NAME.test(hostname) &&
      (c.req.header('Origin') ?? origin) === origin
    return isLocal ? next() : c.text('Forbidden', 403)
  })
  // A page of the app's origin on which the app does not run, for setting up its local storage.
  .get('/blank', (c) => c.html('<!doctype html><link rel="icon" href="data:,">'))
  .get('/actions', (c) => c.json([...actions.keys()]))
  .post('/:name', async (c) => {
    const act = actions.get(c.req.param('name'))
    if (!act) return c.text('No such action', 404)
    const args = JSON.parse((await c.req.text()) || '[]') as never[]
    return c.json((await act(...args)) ?? null)
  })
