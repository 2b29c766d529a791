import { loginService } from '@/core'
import { rememberLogin } from '../rememberedLogin'
import type { LoginBackend } from './backend'
import { attemptOf, failedAttempt, loginOf } from './loginReply'

const { serviceInfo, login, sendCode, resetPassword } = loginService

const send: LoginBackend['sendResetCode'] = async (way, target) => {
  const reply = await (way === 'phone'
    ? sendCode.phone({ phoneNumber: target })
    : sendCode.email({ email: target }))
  return { ...reply, result: reply.result ?? 'Fail' }
}

/** The login service, which also names the deployment that serves the user. */
export const serviceBackend: LoginBackend = {
  async getOffers() {
    const info = await serviceInfo.getInfo()
    return {
      ways: info.allowLoginType ?? [],
      canReset: !!info.allowResetPasswordType?.length,
      canRegister: !!info.allowRegisterList?.length,
    }
  },

  async byPassword(username, password) {
    const attempt = await login.byPassword({ username, password }).then(attemptOf, failedAttempt)
    if (attempt.login) await rememberLogin(username, password)
    return attempt
  },

  sendLoginCode: send,

  async byCode(way, { target, code: verifyCode }) {
    const reply =
      way === 'phone'
        ? login.byPhone({ phoneNumber: target, verifyCode })
        : login.byEmail({ email: target, verifyCode })
    return loginOf(await reply)
  },

  sendResetCode: send,

  resetPassword(way, { target, code: verifyCode }, password) {
    return way === 'phone'
      ? resetPassword.byPhone({ phoneNumber: target, verifyCode, password })
      : resetPassword.byEmail({ email: target, verifyCode, password })
  },
}
