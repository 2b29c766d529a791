import type { ResetReply, SendCodeReply } from '@/api/loginService'
import type { Login } from '@/core'
import type { CodeWay, TypedCode } from '../code/ways'

/** What the login page offers besides the password. */
export interface LoginOffers {
  /** Way names: "Phone", "Email", "Wechat". */
  ways: string[]
  canReset: boolean
  canRegister: boolean
}

/** A login, or the words for its refusal; some refusals have none. */
export type Attempt = { login: Login } | { login?: undefined; refusal?: string }

/** Whoever checks a person's identity: the login service, or the deployment itself. */
export interface LoginBackend {
  getOffers(): Promise<LoginOffers>
  /** Never rejects. */
  byPassword(username: string, password: string, signal: AbortSignal): Promise<Attempt>
  sendLoginCode(way: CodeWay, target: string, signal: AbortSignal): Promise<SendCodeReply | void>
  /** Nothing when refused. */
  byCode(way: CodeWay, typed: TypedCode, signal: AbortSignal): Promise<Login | undefined>
  sendResetCode(way: CodeWay, target: string, signal: AbortSignal): Promise<SendCodeReply | void>
  /** For a backend that does not tell the rule with the code. */
  getPasswordRule?(): Promise<string>
  resetPassword(way: CodeWay, typed: TypedCode, password: string): Promise<ResetReply>
}
