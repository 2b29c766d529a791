import type { PkPeriod } from '@/api/pk'
import { t } from '@/core'
import { timeOfDay } from '../figures'

const DAY_END = 86400

/** Whether a random battle may start at this moment of the phone's clock, and the lines that say why. */
export function checkJoin({ TimesLimit, StartTime, EndTime }: PkPeriod, todayCount: number, now: Date) {
  const reasons = [t('pages.userPk.index.components.panel.online')]
  const left = TimesLimit > 0 ? Math.max(TimesLimit - todayCount, 0) : Infinity
  if (TimesLimit > 0) {
    reasons.push(
      t('pages.userPk.index.components.panel.still') + left + t('pages.userPk.index.components.panel.times'),
    )
  }
  if (StartTime > 0 || EndTime < DAY_END) reasons.push(`${timeOfDay(StartTime)}-${timeOfDay(EndTime)}`)

  const second = now.getHours() * 3600 + now.getMinutes() * 60 + now.getSeconds()
  return { canJoin: left > 0 && second >= StartTime && second <= EndTime, reasons }
}
