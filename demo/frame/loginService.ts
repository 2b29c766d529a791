/*
 * Answers the login service's calls: the path after LOGIN_SERVICE_PATH picks the handler, a POST
 * body is decrypted and parsed for it, and its result goes out in a status envelope. Decryption
 * comes ahead of `exchange` so that the request log holds readable data, and `answer` is passed on
 * uncalled because `exchange` may delay or replace it.
 */
import { LoginServiceStatus, type LoginServiceOperations } from '../../src/api/loginService'
import { inAnyCase } from './anyCase'
import { addressesFor, type Addresses } from './environment'
import { handlerTable } from './handlers'
import { Refusal } from './refusal'
import { publicKey, rsaDecrypt } from './rsa'
import type { HttpContext } from './site'
import { exchange } from './traffic'

export const LOGIN_SERVICE_PATH = '/login-service/Api/'

type Handler<In, Out> = (call: { data: In; addresses: Addresses }) => Out | Promise<Out>

const handlers = handlerTable<Handler<never, unknown>>()

/** Answers an operation of the login service. `refuse` gives a status other than "Ok". */
export function serveLogin<Path extends keyof LoginServiceOperations>(
  path: Path,
  handle: Handler<LoginServiceOperations[Path]['in'], LoginServiceOperations[Path]['out']>,
) {
  handlers.add(path, handle)
}

// Passed uncalled, so no key is read or made while this module loads.
serveLogin('ServiceInfo/GetEncryptKey', publicKey)

export async function answerLoginService(c: HttpContext) {
  const path = c.req.path.slice(LOGIN_SERVICE_PATH.length)
  const success = (data: unknown) => c.json({ status: LoginServiceStatus.Ok, data })
  const refusal = (message: string) => c.json({ status: 'Fail', message })

  let data: unknown
  try {
    if (c.req.method === 'POST') data = inAnyCase(JSON.parse(rsaDecrypt(await c.req.text())))
  } catch {
    // This returns before `exchange`, so such a request is not logged and uses up no disturbance.
    return refusal('请求内容无法解密')
  }

  async function answer() {
    const handle = handlers.find(path)
    if (!handle) return c.text('Not Found', 404)
    try {
      return success(await handle({ data: data as never, addresses: addressesFor(c.req.url) }))
    } catch (error) {
      // A refusal still goes out with HTTP status 200; other errors go on to the server's onError.
      if (error instanceof Refusal) return refusal(error.message)
      throw error
    }
  }

  return exchange(c, { path, data }, { answer, success, refusal })
}
