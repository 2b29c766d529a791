import type { PkInfo } from '@/api/pk'
import { t } from '@/core'
import { timeOfDay } from '../figures'

const DAY_END = 86400

/** Whether a random battle may start at this moment of the phone's clock, and the lines that say why. */
export function checkJoin({ Period, TodayCount }: Pick<PkInfo, 'Period' | 'TodayCount'>, now: Date) {
  if (!Period) return { canJoin: false, reasons: [t('pages.userPk.index.components.panel.unstart')] }

  const { TimesLimit, StartTime, EndTime } = Period
  const reasons = [t('pages.userPk.index.components.panel.online')]
  const left = TimesLimit > 0 ? Math.max(TimesLimit - TodayCount, 0) : Infinity
  if (TimesLimit > 0) {
    reasons.push(
      t('pages.userPk.index.components.panel.still') + left + t('pages.userPk.index.components.panel.times'),
    )
  }
  if (StartTime > 0 || EndTime < DAY_END) reasons.push(`${timeOfDay(StartTime)}-${timeOfDay(EndTime)}`)

  const second = now.getHours() * 3600 + now.getMinutes() * 60 + now.getSeconds()
  return { canJoin: left > 0 && second >= StartTime && second <= EndTime, reasons }
}
