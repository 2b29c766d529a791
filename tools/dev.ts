// The demo deployment with Vite in place of the build: pages reload as they are edited.
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import { createServer } from 'vite'
import { PORT, startAndWelcome } from '../demo/frame/welcome'

const vite = await createServer({ mode: 'demo', server: { middlewareMode: true, hmr: { port: PORT + 3 } } })

await startAndWelcome(async ({ env }) => {
  vite.middlewares(env.incoming, env.outgoing)
  return RESPONSE_ALREADY_SENT
})
