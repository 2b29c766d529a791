import { clamp } from '@vueuse/core'

/** A first reply that took longer only stands in until the next. */
const STALE_SECONDS = 5

export interface Countdown {
  getTime(): number
  countDown(seconds: number): void
}

/** A time as the server tells it; missing when that is no number. */
export function toSeconds(told: unknown): number | undefined {
  const seconds = parseFloat(String(told))
  return Number.isFinite(seconds) ? Math.max(seconds, 0) : undefined
}

/** Keeps an attempt's countdown in step with the replies of its saves. */
export class ExamClock {
  private readonly countdown: Countdown
  /** The seconds left as the server last told them. */
  told?: number
  /** The phone has slept, or its date has jumped: the next reply is believed whatever it says. */
  inDoubt = false

  constructor(countdown: Countdown) {
    this.countdown = countdown
  }

  get ranOut() {
    return this.told !== undefined && !this.countdown.getTime()
  }

  get needsReply() {
    return this.told === undefined || this.inDoubt
  }

  /** The reply was true at some moment of the `waited` seconds, which may have held a sleep. */
  tell(seconds: number, waited: number) {
    const { countdown, told, inDoubt } = this
    this.told = seconds
    this.inDoubt = told === undefined && waited > STALE_SECONDS
    if (told === undefined) return countdown.countDown(seconds)
    if (!inDoubt && (seconds === 0 || seconds === told)) return
    const left = clamp(countdown.getTime(), Math.ceil(seconds - waited), seconds)
    if (left !== countdown.getTime()) countdown.countDown(left)
  }
}
