import { decryptReply, encryptBody } from '@/api/cipher'
import type { RequestBody, ResponseEnvelope } from '@/api/records'
import { httpRequest, showToast } from '@/platform'
import { locale } from '../locale'
import { endLogin } from '../session'
import { setting } from '../settings/setting'
import { systemStore } from '../systemStore'
import { serverNow } from '../serverTime'
import { doubtAfter, isGatewayFailure, statusToError, transportFailureText, type ApiError } from './apiError'
import { cutOff, withinLogin } from './withinLogin'

export interface ApiRequestOptions {
  url: string
  data?: RequestBody
  method?: string
  /** The path does not lie under "api/". */
  noApiPre?: boolean
  /** Resolve with the whole envelope instead of its `Data`. */
  originalResponse?: boolean
  /** The request goes on when the tab is closed or reloaded. */
  keepalive?: boolean
}

const LOGIN_EXPIRED_DELAY = 1500

/** The endpoints that only read, by the names that the server gives them. */
const READS = /\/(Student)?(Get|Is|Check|Search|Available)\w*$/i

let expiring = false

function buildRequest(options: ApiRequestOptions, token: string | null, requestTime: number) {
  return {
    url: `${systemStore.apiMain}${options.noApiPre ? '' : 'api/'}${options.url.replace(/^\//, '')}`,
    method: options.method ?? 'POST',
    headers: {
      KVClientType: 'APP',
      KVRequestTime: String(requestTime),
      ...(token && { Authorization: `Korvath ${token}` }),
      'Accept-Language': locale.value === 'zh-Hans' ? 'zh-CN' : locale.value,
      'Content-Type': 'text/plain',
      Accept: 'text/plain',
    },
    body: encryptBody(JSON.stringify(options.data ?? {}), token || setting.fallbackPassPhrase, requestTime),
    keepalive: options.keepalive,
  }
}

/** Undefined for a body that is no reply to this request, such as a portal's page. */
async function openEnvelope(body: string, token: string | null, requestTime: number) {
  const envelope = await decryptReply<ResponseEnvelope | null>(
    body,
    token || setting.fallbackPassPhrase,
    requestTime,
  ).catch(() => null)
  return envelope && typeof envelope === 'object' ? envelope : undefined
}

/** The server writes an empty list as null. */
function withList(data: unknown) {
  return data && typeof data === 'object' && 'List' in data ? { ...data, List: data.List ?? [] } : data
}

function onUnauthorized(token: string | null): Promise<never> {
  if (!token) return Promise.reject(statusToError(401))
  if (!expiring) {
    expiring = true
    showToast('您未登录或登录已失效')
    void endLogin({ keep: 'allButLogin', delay: LOGIN_EXPIRED_DELAY }).finally(() => (expiring = false))
  }
  return cutOff()
}

async function exchange(options: ApiRequestOptions, token: string | null) {
  const requestTime = Math.round(serverNow())
  const Unanswered = READS.test(options.url) ? 'read' : 'write'
  const noAnswer = (Message = ''): ApiError => ({ State: 'Error', Message, Data: null, Unanswered })

  const { status, body } = await httpRequest(buildRequest(options, token, requestTime)).catch((failure) => {
    throw { ...noAnswer(transportFailureText(failure)), Unanswered: doubtAfter(failure, Unanswered) }
  })
  if (isGatewayFailure(status)) throw { ...statusToError(status), Unanswered }
  if (status >= 300) return { status }
  const envelope = await openEnvelope(body, token, requestTime)
  if (!envelope) throw noAnswer()
  return { status, envelope }
}

/** Calls the platform server. Resolves with the reply's `Data`; rejects with an `ApiError`. */
export async function postApi<Reply = unknown>(options: ApiRequestOptions): Promise<Reply> {
  if (!systemStore.apiMain) return expiring ? cutOff() : Promise.reject(statusToError(404))
  const token = systemStore.userToken

  const { status, envelope } = await withinLogin(exchange(options, token))
  if (status === 401) return onUnauthorized(token)
  if (!envelope) throw statusToError(status)
  if (envelope.State && envelope.State !== 'OK') throw envelope
  const Data = withList(envelope.Data)
  return (options.originalResponse ? { ...envelope, Data } : Data) as Reply
}
