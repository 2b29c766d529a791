import { readFileSync, statSync } from 'node:fs'
import { serveStatic } from '@hono/node-server/serve-static'
import type { MiddlewareHandler } from 'hono'
import { getMimeType } from 'hono/utils/mime'
import { running } from './environment'
import type { NodeEnv } from './site'
import { store } from './store'

/** The app is served here as well, as on a server that keeps it in a folder. */
export const SUB_FOLDER = 'training/'

export const appFiles = store(() => ({
  /** Only a release is kept on the phone. Without that mark the app fetches nothing ahead, which spares most tests. */
  isRelease: running.attended,
  /** A later release's files by path, in place of those in dist/. */
  release: undefined as Map<string, Buffer<ArrayBuffer>> | undefined,
  /** Every path that has been asked for. */
  asked: new Set<string>(),
  /** What a server with a fault answers, if anything. */
  fault: undefined as ((path: string, headers: Headers) => Response | undefined) | undefined,
}))

const pathOf = (address: string) => address.slice(1).replace(SUB_FOLDER, '') || 'index.html'

function unmarkedPage() {
  const html = appFiles().release?.get('index.html') ?? readFileSync('dist/index.html')
  return html.toString().replace(/<meta name="release".*/, '')
}

/** Serves the app as the README asks a web server to. */
export function builtApp(): MiddlewareHandler<NodeEnv> {
  const build = serveStatic<NodeEnv>({ root: 'dist', rewriteRequestPath: pathOf })
  return async (c, next) => {
    const { isRelease, release, asked, fault } = appFiles()
    const path = pathOf(c.req.path)
    asked.add(path)
    const faulty = fault?.(path, c.req.raw.headers)
    if (faulty) return faulty

    const content = path === 'index.html' && !isRelease ? unmarkedPage() : release?.get(path)
    const built =
      release && path.startsWith('assets/') ? undefined : statSync(`dist/${path}`, { throwIfNoEntry: false })
    if (!content && !built) return next()
    // Another page could lay the app under itself, with its login, and steal taps.
    c.header('Content-Security-Policy', "frame-ancestors 'self'")
    // The names of the bundles change with their content.
    c.header('Cache-Control', path.startsWith('assets/') ? 'max-age=31536000, immutable' : 'no-cache')
    if (content)
      return c.body(content, 200, { 'Content-Type': getMimeType(path) ?? 'application/octet-stream' })
    return c.req.header('If-Modified-Since') === built?.mtime.toUTCString()
      ? c.body(null, 304)
      : build(c, next)
  }
}
