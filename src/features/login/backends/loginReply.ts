/*
 * Turns a login reply into either a login or the words of its refusal. `attemptOf` tries `loginOf`
 * first and looks for words only when that gives nothing.
 */
import type { LoginReply, LoginStatus } from '@/api/loginService'
import { t, type Login, type MessageKey } from '@/core'
import type { Attempt } from './backend'

/**
 * A status without an entry, even "Success" inside a failed reply, falls back to the general text.
 */
const REFUSALS: Partial<Record<LoginStatus, MessageKey>> = {
  NullUser: 'pages.login.user.error',
  PasswordError: 'pages.login.password.error',
  Forbidden: 'pages.login.forbidden',
  LoginFailed: 'pages.login.userorpassword',
  OtherError: 'pages.login.other.error',
}

export function loginOf({ result, loginResult, client }: LoginReply): Login | undefined {
  if (result !== 'Success' || loginResult?.loginStatus !== 'Success') return
  // The token is used at the address sent with it, so one without the other is no login.
  if (!loginResult.token || !client?.apiBaseUrl) return
  return { userToken: loginResult.token, clientId: client.clientId, apiMain: client.apiBaseUrl }
}

export function attemptOf(reply: LoginReply): Attempt {
  const login = loginOf(reply)
  if (login) return { login }

  const { result, loginResult } = reply
  if (result === 'CaptchaError') return { refusal: '人机验证失败' }
  if (result === 'Fail') {
    const known = loginResult && REFUSALS[loginResult.loginStatus]
    // `||` lets an empty reason fall through to the known text.
    return { refusal: loginResult?.reason || t(known ?? 'pages.login.fail') }
  }
  // A success with a status such as "NullUser" is complete but refused, and gets no words.
  const incomplete = result === 'Success' && (!loginResult || loginResult.loginStatus === 'Success')
  return incomplete ? { refusal: '获取登录结果错误' } : {}
}

/** For a call that brought no reply. An `Error` is the app's own, and its words are not for the user. */
export function failedAttempt(failure: unknown): Attempt {
  const record = failure instanceof Error ? undefined : (failure as { message?: string } | undefined)
  return { refusal: `登录过程发生错误：${record ? record.message || JSON.stringify(record) : ''}` }
}
