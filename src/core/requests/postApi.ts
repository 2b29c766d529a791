import { decryptReply, encryptBody } from '@/api/cipher'
import type { RequestBody, ResponseEnvelope } from '@/api/records'
import { httpRequest, showToast, topPage } from '@/platform'
import { locale } from '../locale'
import { endLogin } from '../session'
import { setting } from '../settings/setting'
import { systemStore } from '../systemStore'
import { serverNow } from '../serverTime'
import { statusToError, transportFailureText, type ApiError } from './apiError'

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

/** The page that made the call is about to be replaced, and its handlers must not run. */
const cutOff = () => new Promise<never>(() => {})
let expiring = false

export function buildRequest(options: ApiRequestOptions, token: string | null, requestTime: number) {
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

async function openEnvelope(
  body: string,
  token: string | null,
  requestTime: number,
): Promise<ResponseEnvelope> {
  try {
    const envelope = await decryptReply<unknown>(body, token || setting.fallbackPassPhrase, requestTime)
    if (envelope && typeof envelope === 'object') return envelope
  } catch {
    // Whatever it is, it is no reply to this request.
  }
  return { State: 'Error', Message: '', Data: null }
}

function onUnauthorized(): Promise<never> {
  if (topPage.value?.path.includes('pages/login') ?? true) return Promise.reject(statusToError(401))
  if (!expiring) {
    expiring = true
    showToast('您未登录或登录已失效')
    void endLogin({ keep: 'allButLogin', delay: LOGIN_EXPIRED_DELAY }).finally(() => (expiring = false))
  }
  return cutOff()
}

async function exchange(options: ApiRequestOptions, token: string | null) {
  const requestTime = Math.round(serverNow())
  const { status, body } = await httpRequest(buildRequest(options, token, requestTime)).catch((failure) => {
    throw { State: 'Error', Message: transportFailureText(failure), Data: null } satisfies ApiError
  })
  return { status, envelope: status < 300 ? await openEnvelope(body, token, requestTime) : undefined }
}

/**
 * Calls the platform server. Resolves with the reply's `Data`; rejects with an `ApiError`. A call that outlasts
 * its login does neither: whatever waits for it would go on under the next user's token.
 */
export async function postApi<Reply = unknown>(options: ApiRequestOptions): Promise<Reply> {
  if (!systemStore.apiMain) return expiring ? cutOff() : Promise.reject(statusToError(404))
  const token = systemStore.userToken

  const { status, envelope } = await exchange(options, token).finally(
    () => token !== systemStore.userToken && cutOff(),
  )
  if (status === 401) return onUnauthorized()
  if (!envelope) throw statusToError(status)
  if (envelope.State && envelope.State !== 'OK') throw envelope
  return (options.originalResponse ? envelope : envelope.Data) as Reply
}
