/*
 * Trades a verification code for a short-lived proof that someone holds a phone or mailbox. The
 * Send calls issue a code, the Verify calls redeem it through prove, which stores a proof and
 * returns its security code, and a later action spends that proof. Target, purpose and expiry must
 * all fit, so an "own" proof cannot serve where a "typed" one is asked for.
 */
import { randomUUID } from 'node:crypto'
import { securityCenterApi } from '../../src/api/login'
import { MINUTE, now, refuse, rows, serve, servePublic } from '../frame'
import { people, redeemCode, sendCode, type Person } from '../stores'

const PROOF_LIFETIME = 10 * MINUTE

export type Way = 'phone' | 'email'

/** "own" proves the target bound to the logged-in user, "typed" any target. */
type Purpose = 'own' | 'typed'

const proofs = rows<{ SecurityCode: string; target: string; purpose: Purpose; expires: number }>()

/**
 * The test for an empty target matters because people without a phone or mailbox hold an empty
 * string there.
 */
export const ownerOf = (way: Way, target: string) => people.find((person) => target && person[way] === target)

export function masked(way: Way, target: string) {
  // 13812345678 becomes 138****5678; a mailbox name such as "learner" becomes "le***", with the
  // part from the @ on kept.
  return way === 'phone'
    ? target.replace(/(?<=^\d{3})\d{4}/, '****')
    : target.replace(/(?<=^..).*(?=@)/, '***')
}

function prove(target: string, purpose: Purpose, code: string) {
  if (!redeemCode(target, purpose, code)) refuse('验证码错误或已过期')
  const { SecurityCode } = proofs.add({
    SecurityCode: randomUUID(),
    target,
    purpose,
    expires: now() + PROOF_LIFETIME,
  })
  return { SecurityCode }
}

function spend(targets: string[], purpose: Purpose, fits: (securityCode: string) => boolean) {
  const proof = proofs.find(
    (each) =>
      targets.includes(each.target) &&
      each.purpose === purpose &&
      each.expires > now() &&
      fits(each.SecurityCode),
  )
  if (!proof) refuse('身份验证已失效，请重新验证')
  // Removal by identity takes just the proof that was found, even if the same target has others.
  proofs.remove((each) => each === proof)
}

/** Refuses unless the security code proves one of the targets. It works once. */
export const redeemProof = (securityCode: string, purpose: Purpose, ...targets: string[]) =>
  spend(targets, purpose, (each) => each === securityCode)

/** The app does not pass this proof on, so the server goes by its own memory of it. */
export const demandRecentProof = (ownTarget: string) => spend([ownTarget], 'own', () => true)

for (const [way, name] of [
  ['phone', 'Phone'],
  ['email', 'Email'],
] as const) {
  // The Mine calls take the target from the logged-in user, not from the request, and refuse when
  // none is bound.
  const own = (user: Person) => user[way] || refuse('尚未绑定')
  servePublic(securityCenterApi[`Send${name}`], ({ data }) => sendCode(data.Target, 'typed'))
  servePublic(securityCenterApi[`Verify${name}`], ({ data }) => prove(data.Target, 'typed', data.Code))
  serve(securityCenterApi[`Send${name}Mine`], ({ user }) => sendCode(own(user), 'own'))
  serve(securityCenterApi[`Verify${name}Mine`], ({ user, data }) => prove(own(user), 'own', data.Code))
}

// An empty phone or email spreads to nothing, so the reply has a key only for what is bound.
serve(securityCenterApi.GetAllSecuriteTypes, ({ user }) => ({
  ...(user.phone && { SMS: masked('phone', user.phone) }),
  ...(user.email && { Email: masked('email', user.email) }),
}))
