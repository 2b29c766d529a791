import type { LocalLoginReply } from '@/api/login'
import { getUISetting, isRefusal, setting, systemStore, t, type Login } from '@/core'
import { absoluteUrl } from '@/platform'
import {
  getPasswordStrategy,
  loginByPassword,
  loginByPhone,
  recoverPasswordByEmail,
  recoverPasswordByPhone,
  securityCentre,
} from '../requests'
import type { LoginBackend } from './backend'
import { serviceBackend } from './service'

const apiMain = absoluteUrl(setting.apiHost).replace(/\/?$/, '/')

/** Every end of a login forgets where requests go. A token never travels to another deployment than its own. */
function pointAtDeployment() {
  if (!systemStore.userToken) systemStore.apiMain = apiMain
}

function loginOf(reply: LocalLoginReply | null): Login | undefined {
  if (reply?.State !== 'OK' || !reply.Token) return
  return { userToken: reply.Token, clientId: setting.localClientId, apiMain }
}

/** The deployment that the web build belongs to. It has no login by e-mail, which stays with the service. */
export const localBackend: LoginBackend = {
  async getOffers() {
    pointAtDeployment()
    const style = await getUISetting<{ ShowSms?: boolean }>('loginStyle').catch((error) => {
      if (isRefusal(error)) return null
      throw error
    })
    return { ways: style?.ShowSms ? ['Phone'] : [], canReset: false, canRegister: !!setting.showRegister }
  },

  async byPassword(username, password) {
    pointAtDeployment()
    const login = loginOf(await loginByPassword({ username, password }).catch(() => null))
    return login ? { login } : { refusal: t('pages.login.fail') }
  },

  sendLoginCode(way, target, signal) {
    if (way === 'email') return serviceBackend.sendLoginCode(way, target, signal)
    pointAtDeployment()
    return securityCentre.phone.sendCode(target)
  },

  async byCode(way, typed, signal) {
    if (way === 'email') return serviceBackend.byCode(way, typed, signal)
    pointAtDeployment()
    const { SecurityCode } = await securityCentre.phone.verifyCode(typed.target, typed.code)
    return loginOf(await loginByPhone({ Target: typed.target, SecurityCode }))
  },

  sendResetCode(way, target) {
    pointAtDeployment()
    return securityCentre[way].sendCode(target)
  },

  // Some deployments answer with a record of limits, which says nothing to a reader.
  getPasswordRule: async () =>
    [await getPasswordStrategy()]
      .flat()
      .filter((rule) => typeof rule === 'string')
      .join('；'),

  async resetPassword(way, { target, code }, Password) {
    pointAtDeployment()
    const { SecurityCode } = await securityCentre[way].verifyCode(target, code)
    if (way === 'phone') await recoverPasswordByPhone({ PhoneNumber: target, SecurityCode, Password })
    else await recoverPasswordByEmail({ Email: target, SecurityCode, Password })
    return { success: true }
  },
}
