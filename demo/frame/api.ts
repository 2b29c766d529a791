import { decryptBody, encryptBody } from '../../src/api/cipher'
import type { Endpoint } from '../../src/api/endpoint'
import type { PageInfo, RequestBody, ResponseEnvelope } from '../../src/api/records'
import { people, type Person } from '../stores/people'
import { sessions, type Session } from '../stores/tokens'
import { inAnyCase } from './anyCase'
import { addressesFor, FALLBACK_PASS_PHRASE, type Addresses } from './environment'
import { handlerTable } from './handlers'
import { Refusal } from './refusal'
import type { HttpContext } from './site'
import { asSparse } from './sparse'
import { exchange } from './traffic'

export interface PublicCall<Data = unknown> {
  path: string
  data: Data
  /** `{}` when the request has none. */
  page: PageInfo
  /** The request's `Accept-Language`: "zh-CN" or "en". */
  language: string
  addresses: Addresses
  user?: Person
  session?: Session
}

export interface Call<Data = unknown> extends PublicCall<Data> {
  user: Person
  session: Session
}

type Handler<Request, Reply> = (call: Request) => Reply | Promise<Reply>

const handlers = handlerTable<{ isPublic: boolean; handle: Handler<never, unknown> }>()
const gates: ((call: Call) => void)[] = []

/** Answers an endpoint for logged-in users. What the handler returns is the reply's `Data`. */
export function serve<In, Out>(endpoint: Endpoint<In, Out>, handle: NoInfer<Handler<Call<In>, Out>>) {
  handlers.add(endpoint.path, { isPublic: false, handle })
}

/** Answers an endpoint that needs no login and passes no gate. */
export function servePublic<In, Out>(
  endpoint: Endpoint<In, Out>,
  handle: NoInfer<Handler<PublicCall<In>, Out>>,
) {
  handlers.add(endpoint.path, { isPublic: true, handle })
}

/** A check before every endpoint that needs a login; it stops a call with `refuse`. */
export function gate(check: (call: Call) => void) {
  gates.push(check)
}

/** For tests that run on a false clock, and so without the network. */
export const handlerOf = <In, Out>({ path }: Endpoint<In, Out>) =>
  handlers.find(path)!.handle as (call: Pick<Call<In>, 'user' | 'data'>) => Out

export async function answerApi(c: HttpContext) {
  const token = c.req.header('Authorization')?.replace(/^Korvath /, '')
  const session = sessions.byId(token)
  const user = people.byId(session?.userId)
  if (token && !user) return c.text('Unauthorized', 401)

  const passPhrase = token ?? FALLBACK_PASS_PHRASE
  const time = c.req.header('KVRequestTime') ?? ''
  const seal = (envelope: ResponseEnvelope) => c.text(encryptBody(JSON.stringify(envelope), passPhrase, time))
  const success = (Data: unknown) => seal({ State: 'OK', Data })

  let body: RequestBody
  try {
    body = inAnyCase(decryptBody(await c.req.text(), passPhrase, time))
  } catch {
    return c.text('Bad Request', 400)
  }

  // The few endpoints beside `api/` are written relative to it.
  const path = c.req.path.startsWith('/api/') ? c.req.path.slice('/api/'.length) : `..${c.req.path}`
  const request = { path, data: body.Data, page: body.PageInfo }
  const call: PublicCall = {
    ...request,
    page: body.PageInfo ?? {},
    language: c.req.header('Accept-Language') ?? 'zh-CN',
    addresses: addressesFor(c.req.url),
    user,
    session,
  }

  async function answer() {
    const handler = handlers.find(path)
    if (!handler) return c.text('Not Found', 404)
    if (!handler.isPublic && !user) return c.text('Unauthorized', 401)
    try {
      if (!handler.isPublic) gates.forEach((check) => check(call as Call))
      return success(await asSparse(await handler.handle(call as never)))
    } catch (error) {
      if (error instanceof Refusal)
        return seal({ State: error.state, Message: error.message, Data: error.data })
      throw error
    }
  }

  const refusal = (Message: string) => seal({ State: 'Error', Message })
  return exchange(c, { ...request, username: user?.Username }, { answer, success, refusal })
}
