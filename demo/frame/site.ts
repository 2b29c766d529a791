import type { HttpBindings } from '@hono/node-server'
import { Hono, type Context } from 'hono'

export type NodeEnv = { Bindings: HttpBindings }
export type HttpContext = Context<NodeEnv>

/** Plain routes beside the app, on both of its addresses: `site.get('/legal/privacy.html', (c) => c.html(…))`. */
export const site = new Hono<NodeEnv>()
