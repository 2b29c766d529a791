import { setTimeout as sleep } from 'node:timers/promises'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import type { PageInfo } from '../../src/api/records'
import { pathKey } from './anyCase'
import { running } from './environment'
import type { HttpContext } from './site'
import { rows } from './store'

export interface LoggedRequest<Data = unknown> {
  path: string
  data: Data
  page?: PageInfo
  username?: string
}

/** Decrypted, oldest first. Kept only under the tests: it holds passwords, and would grow for ever. */
export const requestLog = rows<LoggedRequest>()

/** Faults of the demo itself: an endpoint that nobody answers, a handler that threw. */
export const problems = rows<string>()

export function reportProblem(problem: string) {
  if (running.attended) console.error(problem)
  else problems.add(problem)
}

export type Failure =
  | number // an HTTP status
  | 'drop' // the connection breaks before the server acts
  | 'lose-reply' // the server acts, and then the connection breaks
  | { refuse: string }
  | { data: unknown }

export interface Disturbance {
  path: string | RegExp
  times: number
  failure?: Failure
  /** In ms, or until the promise resolves. */
  delay?: number | Promise<void>
}

export const disturbances = rows<Disturbance>()

export const matchesPath = (pattern: string | RegExp, path: string) =>
  typeof pattern === 'string' ? pathKey(pattern) === pathKey(path) : pattern.test(path)

// After the head has gone out: a browser silently repeats a request that got no byte at all.
function dropConnection({ env: { outgoing } }: HttpContext) {
  outgoing.writeHead(200, { 'Content-Length': 2, 'Access-Control-Allow-Origin': '*' })
  outgoing.write('0', () => outgoing.destroy())
  return RESPONSE_ALREADY_SENT
}

interface Replies {
  /** Does the real work. */
  answer(): Promise<Response>
  refusal(message: string): Response
  success(data: unknown): Response
}

/** Logs a request and answers it, unless a test has asked for something else to happen to it. */
export async function exchange(c: HttpContext, request: LoggedRequest, replies: Replies): Promise<Response> {
  if (!running.attended) requestLog.add(request)
  const planned = disturbances.find(({ path, times }) => times > 0 && matchesPath(path, request.path))
  if (!planned) return replies.answer()

  planned.times--
  const { delay, failure } = planned
  await (typeof delay === 'number' ? sleep(delay) : delay)
  if (failure === undefined) return replies.answer()
  if (failure === 'lose-reply') await replies.answer()
  if (typeof failure === 'string') return dropConnection(c)
  if (typeof failure === 'number') return new Response('Failed on purpose', { status: failure })
  return 'refuse' in failure ? replies.refusal(failure.refuse) : replies.success(failure.data)
}
