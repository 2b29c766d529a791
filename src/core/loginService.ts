import {
  LoginServiceStatus,
  type LoginServiceEnvelope,
  type LoginServiceOperations as Operations,
} from '@/api/loginService'
import { absoluteUrl, httpRequest } from '@/platform'
import { doubtAfter, transportFailureText, type ApiError } from './requests/apiError'
import { setting } from './settings/setting'

export interface LoginServiceRequest {
  url: string
  method: 'GET' | 'POST'
  content?: string
  contentType?: string
}

type Handler = (request: LoginServiceRequest) => Promise<LoginServiceEnvelope | null | undefined>
type RsaEncryption = (publicKey: string, text: string) => Promise<string>

/** Tells, as the platform server's client does, whether the service may have acted. */
const noAnswer = (
  status: string,
  message: string,
  { method }: LoginServiceRequest,
  failure?: unknown,
): LoginServiceEnvelope & ApiError => ({
  status,
  message,
  data: null,
  State: 'Error',
  Message: message,
  Unanswered: doubtAfter(failure, method === 'GET' ? 'read' : 'write'),
})

/** Every operation resolves with the reply's `data`, and rejects with the envelope when its status is not "Ok". */
export class LoginServiceClient {
  readonly setting: { baseUrl: string }

  readonly serviceInfo = {
    getInfo: this.operation('ServiceInfo/GetInfo'),
    getEncryptKey: this.operation('ServiceInfo/GetEncryptKey'),
  }
  readonly login = {
    byPassword: this.operation('Login/ByPassword'),
    byPhone: this.operation('Login/ByPhone'),
    byEmail: this.operation('Login/ByEmail'),
  }
  readonly sendCode = { phone: this.operation('SendCode/Phone'), email: this.operation('SendCode/Email') }
  readonly resetPassword = {
    byPhone: this.operation('ResetPassword/ByPhone'),
    byEmail: this.operation('ResetPassword/ByEmail'),
  }
  readonly register = { byPhone: this.operation('Register/ByPhone') }
  readonly update = { getClientVersion: this.operation('Update/GetClientVersion') }

  constructor(
    clientSetting: { baseUrl: string },
    readonly handler: Handler,
    readonly rsaEncryption: RsaEncryption,
  ) {
    if (!clientSetting?.baseUrl) throw new Error('setting.baseUrl cannot null !')
    if (!handler) throw new Error('handler cannot  null !')
    if (!rsaEncryption) throw new Error('rsaEncryption cannot  null !')
    this.setting = { baseUrl: clientSetting.baseUrl.replace(/\/?$/, '/') }
  }

  private operation<Path extends keyof Operations>(path: Path) {
    return (body: Operations[Path]['in'], signal?: AbortSignal) =>
      this.preSend(path, body, signal) as Promise<Operations[Path]['out']>
  }

  private async preSend(path: string, body: unknown, signal?: AbortSignal): Promise<unknown> {
    const request: LoginServiceRequest = { url: `${this.setting.baseUrl}Api/${path}`, method: 'GET' }
    if (body !== undefined) {
      const content = await this.rsaEncryption(await this.serviceInfo.getEncryptKey(), JSON.stringify(body))
      Object.assign(request, { method: 'POST', content, contentType: 'text/plain' })
    }
    // The key may have been long on its way. What is sent now would use up a newer code.
    signal?.throwIfAborted()
    const reply = await this.handler(request)
    if (!reply) throw noAnswer(LoginServiceStatus.ResponseEmpty, 'ResponseEmpty', request)
    if (reply.status !== LoginServiceStatus.Ok) throw reply
    return reply.data ?? {}
  }
}

const overHttp: Handler = async (request) => {
  const { url, method, content, contentType } = request
  const headers = { KVClientType: 'APP', ...(contentType && { 'Content-Type': contentType }) }
  const { body } = await httpRequest({ url, method, headers, body: content }).catch((failure) => {
    throw noAnswer(LoginServiceStatus.Exception, transportFailureText(failure), request, failure)
  })
  try {
    return JSON.parse(body) as LoginServiceEnvelope
  } catch {
    return null
  }
}

/** The first download does without it. */
export const loadCipher = () => import('jsencrypt')

const encryptWithRsa: RsaEncryption = async (publicKey, json) => {
  const { JSEncrypt } = await loadCipher()
  const rsa = new JSEncrypt()
  rsa.setPublicKey(publicKey)
  // The library encodes the halves of a surrogate pair one by one, which is no UTF-8; as JSON escapes they pass.
  const text = rsa.encrypt(
    json.replace(/[\ud800-\udfff]/g, (half) => `\\u${half.charCodeAt(0).toString(16)}`),
  )
  if (!text) throw new Error('The text does not fit into one block of the key')
  return text
}

// A web build that logs in against its deployment alone may name no login service.
export const loginService = new LoginServiceClient(
  { baseUrl: absoluteUrl(setting.aggregateLoginUrl ?? '') },
  overHttp,
  encryptWithRsa,
)
