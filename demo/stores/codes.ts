import { randomInt } from 'node:crypto'
import { MINUTE, now } from '../frame/clock'
import { running } from '../frame/environment'
import { rows } from '../frame/store'

const LIFETIME = 5 * MINUTE
const TRIES = 5

interface SentCode {
  /** A phone number or an e-mail address. */
  target: string
  purpose: string
  code: string
  expires: number
  triesLeft: number
}

const codes = rows<SentCode>()

const sentTo = (target: string, purpose: string) => (sent: SentCode) =>
  sent.target === target && sent.purpose === purpose

/** Replaces any earlier code for this target and purpose. The console stands in for the person's phone. */
export function sendCode(target: string, purpose: string) {
  const code = String(randomInt(1_000_000)).padStart(6, '0')
  codes.remove(sentTo(target, purpose))
  codes.add({ target, purpose, code, expires: now() + LIFETIME, triesLeft: TRIES })
  if (running.attended) console.log(`  Code for ${target}: ${code}`)
}

/** True for the right code in time, and only once. */
export function redeemCode(target: string, purpose: string, code: string): boolean {
  const sent = codes.find(sentTo(target, purpose))
  if (!sent || sent.expires < now() || sent.triesLeft <= 0) return false
  const isRight = sent.code === code
  sent.triesLeft = isRight ? 0 : sent.triesLeft - 1
  return isRight
}

/** The newest code sent to the target, or to anyone; empty when there is none. */
export const lastCode = (target?: string) =>
  codes.all().findLast((sent) => !target || sent.target === target)?.code ?? ''
