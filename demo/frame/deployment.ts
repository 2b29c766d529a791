/*
 * Brings up three HTTP servers in one process: the app once plain, once with the web build's
 * settings file served ahead of the assets, and the file server. startDeployment first settles
 * running.attended, then imports the feature modules so that their handlers are registered, then
 * builds the servers and listens. The ports go into running.ports once the servers are listening,
 * and addressesFor builds the returned addresses from them.
 */
import { once } from 'node:events'
import { existsSync, readdirSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { getRequestListener } from '@hono/node-server'
import { Hono, type MiddlewareHandler } from 'hono'
import { compress } from 'hono/compress'
import { cors } from 'hono/cors'
import { answerApi } from './api'
import { builtApp } from './appFiles'
import { door } from './door'
import { addressesFor, running } from './environment'
import { answerFileServer } from './fileServer'
import { answerLoginService, LOGIN_SERVICE_PATH } from './loginService'
import { site, type NodeEnv } from './site'
import { reportProblem } from './traffic'
import { withOwnSettings } from './webSettings'

export interface DeploymentOptions {
  /** The first of three in a row; without it any free ones are taken. */
  port?: number
  host?: string
  /** A person uses it: codes are printed, audits pass by themselves, and replies are compressed. */
  attended?: boolean
  /** What serves the app itself, in place of the build in dist/. */
  assets?: MiddlewareHandler<NodeEnv>
}

/** Every `demo/<feature>.ts` and `demo/<feature>/index.ts` adds its handlers as it loads. */
async function loadFeatures() {
  // Relative to this module rather than to the working directory.
  const folder = new URL('..', import.meta.url)
  for (const name of readdirSync(folder).sort()) {
    if (/^(frame|stores|main\.ts)$|\.test\.ts$/.test(name)) continue
    const file = new URL(name.endsWith('.ts') ? name : `${name}/index.ts`, folder)
    if (existsSync(file)) await import(/* @vite-ignore */ file.href)
  }
}

function server() {
  return new Hono<NodeEnv>().onError((error, c) => {
    reportProblem(`The demo failed on ${c.req.path}: ${error.stack}`)
    return c.text('Internal Server Error', 500)
  })
}

/**
 * Registration order decides who answers: the API, login, door and site routes come before
 * `assets`, which takes what is left. Compression is decided here, once, so running.attended must
 * be set before this is called.
 */
function appServer(assets: MiddlewareHandler<NodeEnv>, isWebBuild: boolean) {
  const app = server()
  if (running.attended) app.use(compress())
  app
    .use('/api/*', cors())
    .post('/api/*', answerApi)
    .use('/SSO/*', cors())
    .post('/SSO/*', answerApi)
    .all(`${LOGIN_SERVICE_PATH}*`, answerLoginService)
    .route('/demo', door)
    .route('/', site)
  if (isWebBuild) {
    app.get('/static/config/index.js', async (c) => {
      // Read anew on each request, so that settings patched since the last load are in the reply.
      const settings = withOwnSettings(await readFile('dist/static/config/web.js', 'utf8'))
      return c.body(settings, 200, { 'Content-Type': 'text/javascript; charset=utf-8' })
    })
  }
  return app.use(assets)
}

/** One to a process: the stores belong to their modules. */
export async function startDeployment(options: DeploymentOptions = {}) {
  const { port, host = '127.0.0.1', attended = false, assets = builtApp() } = options
  running.attended = attended
  await loadFeatures()

  const fileServer = server()
    .use(cors({ exposeHeaders: ['Content-Disposition', 'Content-Range', 'Accept-Ranges'] }))
    .all('*', answerFileServer)
  // With port 4100 the three get 4100, 4101 and 4102. Without one, each asks for port 0 and the
  // system picks, so the real numbers can be read only after 'listening'.
  const servers = [appServer(assets, false), appServer(assets, true), fileServer].map(({ fetch }, index) =>
    createServer(getRequestListener(fetch, { overrideGlobalObjects: false })).listen(
      port ? port + index : 0,
      host,
    ),
  )
  await Promise.all(servers.map((each) => once(each, 'listening')))
  const [app = 0, web = 0, files = 0] = servers.map((each) => (each.address() as AddressInfo).port)
  running.ports = { app, web, files }

  return {
    addresses: addressesFor(`http://${/^(0\.0\.0\.0|::1?)$/.test(host) ? 'localhost' : host}`),
    // Cuts open connections too, as one still in use would otherwise keep its server from closing.
    // It does not wait for the servers to finish.
    close() {
      for (const each of servers) each.close().closeAllConnections()
    },
  }
}
