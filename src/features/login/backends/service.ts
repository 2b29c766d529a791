/*
 * Carries password and code logins, code sending and password resets to the login service, and
 * turns its replies into what a `LoginBackend` returns. Wherever a code is involved, `way` picks
 * the phone or the email request, and one function sends the codes for login and for reset alike.
 * Only the password login also remembers the account, before its attempt reaches the caller.
 */
import { loginService } from '@/core'
import { rememberLogin } from '../rememberedLogin'
import { askServiceInfo } from '../serviceInfo'
import type { LoginBackend } from './backend'
import { attemptOf, failedAttempt, loginOf } from './loginReply'

const { login, sendCode, resetPassword } = loginService

const send: LoginBackend['sendResetCode'] = async (way, target, signal) => {
  const reply = await (way === 'phone'
    ? sendCode.phone({ phoneNumber: target }, signal)
    : sendCode.email({ email: target }, signal))
  // A reply without a result counts as 'Fail', so the caller finds a result in either case.
  return { ...reply, result: reply.result ?? 'Fail' }
}

/** The login service, which also names the deployment that serves the user. */
export const serviceBackend: LoginBackend = {
  async getOffers() {
    const info = await askServiceInfo()
    return {
      ways: info.allowLoginType ?? [],
      canReset: !!info.allowResetPasswordType?.length,
      canRegister: !!info.allowRegisterList?.length,
    }
  },

  async byPassword(username, password, signal) {
    // As second argument of `then`, `failedAttempt` handles only a rejected request, not an error
    // thrown by `attemptOf`.
    const attempt = await login.byPassword({ username, password }, signal).then(attemptOf, failedAttempt)
    // If the signal was aborted during the request, the remembered account stays as it was, though
    // the attempt is still returned.
    if (attempt.login && !signal.aborted) await rememberLogin(username, password)
    return attempt
  },

  sendLoginCode: send,

  async byCode(way, { target, code: verifyCode }, signal) {
    const reply =
      way === 'phone'
        ? login.byPhone({ phoneNumber: target, verifyCode }, signal)
        : login.byEmail({ email: target, verifyCode }, signal)
    return loginOf(await reply)
  },

  sendResetCode: send,

  resetPassword(way, { target, code: verifyCode }, password) {
    return way === 'phone'
      ? resetPassword.byPhone({ phoneNumber: target, verifyCode, password })
      : resetPassword.byEmail({ email: target, verifyCode, password })
  },
}
