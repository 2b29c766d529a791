/*
 * Serves the app's own password and phone logins, the second step and password recovery. A
 * password or a redeemed proof identifies the person, and admit turns that into a token or a
 * refusal state. While a second step is pending, the gate confines the user to a few paths until
 * TwoStepAuth clears the flag.
 */
import { loginApi, recoveryApi } from '../../src/api/login'
import { gate, refuse, serve, servePublic } from '../frame'
import { issueToken, uiSettings, type Person } from '../stores'
import { findAccount, isLocked, PASSWORD_RULE, setPassword } from './accounts'
import { ownerOf, redeemProof, type Way } from './securityCentre'

/**
 * Agreement and the three Common groups are prefixes, while GetMyInfo, GetInfo and GetSecurityInfo
 * must end the path.
 */
const OPEN_BEFORE_SECOND_STEP =
  /^\/?(Agreement\/|Common\/(Login|PasswordStrategyStudent|SecurityCenter)\/|Common\/Account\/GetMyInfo$|PersonalCenter\/PersonalCenter\/Get(Security)?Info$)/i

// Not 401, which would end the login that the second step is to complete.
gate(({ user, path }) => {
  if (user.pending.twoStep && !OPEN_BEFORE_SECOND_STEP.test(path)) refuse('请先完成二次认证', 'Forbidden')
})

uiSettings.seed(() => [{ key: 'loginStyle', document: { ShowSms: true, ShowForgetPass: true } }])

function admit(person?: Person) {
  if (!person) return { State: 'NullUser' }
  return isLocked(person) ? { State: 'UserNotAllow' } : { State: 'OK', Token: issueToken(person) }
}

servePublic(loginApi.Login, ({ data }) => {
  const person = findAccount(data.username)
  // An unknown username fails this comparison too, so it gets the same reply as a wrong password.
  return person?.password === data.password ? admit(person) : { State: 'NullUserOrPasswordError' }
})

servePublic(loginApi.LoginByPhone, ({ data }) => {
  // The proof is spent before the owner is looked up, so a target that nobody owns uses it up as
  // well.
  redeemProof(data.SecurityCode, 'typed', data.Target)
  return admit(ownerOf('phone', data.Target))
})

serve(loginApi.TwoStepAuth, ({ user, data }) => {
  // Either bound target will do. The flag below is cleared only if this call does not refuse.
  redeemProof(data.SecurityCode, 'own', user.phone, user.email)
  user.pending.twoStep = false
})

function recover(way: Way, target: string, data: { SecurityCode: string; Password: string }) {
  redeemProof(data.SecurityCode, 'typed', target)
  setPassword(ownerOf(way, target) ?? refuse('该用户不存在'), data.Password)
}

servePublic(recoveryApi.GetPasswordStrategy, () => PASSWORD_RULE)
servePublic(recoveryApi.RecoverPasswordByPhone, ({ data }) => recover('phone', data.PhoneNumber, data))
servePublic(recoveryApi.RecoverPasswordByEmail, ({ data }) => recover('email', data.Email, data))
