/*
 * Answers the login service: login by password or code, sending codes, password reset and
 * registration. Codes are redeemed directly, without the security centre's proofs in between. They
 * all share one purpose, so a code sent to a target can serve login, reset or registration there.
 * Expected failures come back as fields of the reply instead of through refuse.
 */
import { randomUUID } from 'node:crypto'
import type { LoginReply, LoginStatus, ResetReply } from '../../src/api/loginService'
import { CLIENT_ID, serveLogin, type Addresses } from '../frame'
import { account, issueToken, people, redeemCode, sendCode, type Person } from '../stores'
import { findAccount, isLocked, meetsRule, PASSWORD_RULE, setPassword } from './accounts'
import { ownerOf, type Way } from './securityCentre'

const PURPOSE = 'login service'
const WRONG_CODE = '验证码错误或已过期'

serveLogin('ServiceInfo/GetInfo', () => ({
  allowLoginType: ['Password', 'Phone', 'Email'],
  allowResetPasswordType: ['Phone', 'Email'],
  allowRegisterList: ['Phone'],
}))

const turnAway = (loginStatus: LoginStatus): LoginReply => ({ result: 'Fail', loginResult: { loginStatus } })

/**
 * Only success carries `client`, which tells the caller which client id and API address to go on
 * with.
 */
function admit(person: Person | undefined, addresses: Addresses): LoginReply {
  if (!person) return turnAway('NullUser')
  if (isLocked(person)) return turnAway('Forbidden')
  return {
    result: 'Success',
    loginResult: { loginStatus: 'Success', token: issueToken(person) },
    client: { clientId: CLIENT_ID, apiBaseUrl: addresses.app },
  }
}

serveLogin('Login/ByPassword', ({ data, addresses }) => {
  const person = findAccount(data.username)
  // Only a known person with a different password gets PasswordError. An unknown name goes on to
  // admit, which answers NullUser.
  return person && person.password !== data.password ? turnAway('PasswordError') : admit(person, addresses)
})

function byCode(way: Way, target: string, code: string, addresses: Addresses) {
  // The two failures differ: a bad code gives LoginFailed, while a good code for a target without
  // an owner gives NullUser.
  return redeemCode(target, PURPOSE, code) ? admit(ownerOf(way, target), addresses) : turnAway('LoginFailed')
}

serveLogin('Login/ByPhone', ({ data, addresses }) =>
  byCode('phone', data.phoneNumber, data.verifyCode, addresses),
)
serveLogin('Login/ByEmail', ({ data, addresses }) => byCode('email', data.email, data.verifyCode, addresses))

// Any number gets a code, because a newcomer registers with one.
serveLogin('SendCode/Phone', ({ data }) => {
  sendCode(data.phoneNumber, PURPOSE)
  return { result: 'Success', passwordRule: PASSWORD_RULE }
})

serveLogin('SendCode/Email', ({ data }) => {
  // Registration here goes by phone, so a mail code is of use only to an existing owner.
  if (!ownerOf('email', data.email)) return { result: 'NotExists' }
  sendCode(data.email, PURPOSE)
  return { result: 'Success', passwordRule: PASSWORD_RULE }
})

const decline = (reason: string): ResetReply => ({ success: false, reason })

function reset(way: Way, target: string, data: { verifyCode: string; password: string }) {
  // First, so that a weak password does not use up the code.
  if (!meetsRule(data.password)) return decline(PASSWORD_RULE)
  if (!redeemCode(target, PURPOSE, data.verifyCode)) return decline(WRONG_CODE)
  const person = ownerOf(way, target)
  if (!person) return decline('该用户不存在')
  // Checks the password rule once more; it passed above, so it does not refuse at this point. It
  // also ends the person's sessions.
  setPassword(person, data.password)
  return { success: true }
}

serveLogin('ResetPassword/ByPhone', ({ data }) => reset('phone', data.phoneNumber, data))
serveLogin('ResetPassword/ByEmail', ({ data }) => reset('email', data.email, data))

// The new user logs in by code, and can then set a password as one who has forgotten it.
serveLogin('Register/ByPhone', ({ data }) => {
  // The code comes first, so whether a phone or mailbox is taken is told only to someone who holds
  // a valid code for that phone. A declined duplicate has therefore used up its code.
  if (!redeemCode(data.phoneNumber, PURPOSE, data.verifyCode)) return decline(WRONG_CODE)
  if (ownerOf('phone', data.phoneNumber)) return decline('该手机号已注册')
  if (ownerOf('email', data.email)) return decline('该邮箱已被使用')
  // One above the highest id in use: after 1007 comes 1008, with the username user1008. This needs
  // at least one person in the table.
  const UserId = Math.max(...people.all().map((person) => person.UserId)) + 1
  // The newcomer account is the pattern for company and modules. The modules are copied below, so
  // that a change to one person's list does not reach the other's.
  const { CompanyId, modules } = account('newcomer')
  // The random password is told to nobody; it keeps the password login shut until a reset sets a
  // real one.
  people.add({
    UserId,
    Username: `user${UserId}`,
    Realname: data.realname,
    Sex: data.sex,
    CompanyId,
    Portrait: '',
    Photo: '',
    position: data.vocation,
    phone: data.phoneNumber,
    email: data.email,
    password: randomUUID(),
    modules: [...modules],
    pending: { agreements: true, twoStep: false, passwordChange: false },
  })
  return { success: true }
})
