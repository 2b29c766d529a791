// The demo deployment with Vite in place of the build: pages reload as they are edited.
import { createServer } from 'node:http'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import { createServer as createVite } from 'vite'
import { PORT, startAndWelcome } from '../demo/frame/welcome'

// Vite's own would listen to the whole network.
const reloads = createServer().listen(PORT + 3, process.env.HOST ?? '127.0.0.1')

const vite = await createVite({
  mode: 'demo',
  server: { middlewareMode: true, hmr: { server: reloads, clientPort: PORT + 3 } },
})

await startAndWelcome(async ({ env }) => {
  vite.middlewares(env.incoming, env.outgoing)
  return RESPONSE_ALREADY_SENT
})
