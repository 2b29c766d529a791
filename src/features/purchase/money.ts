import { PERMANENT } from '@/api/purchase'
import { digital, t } from '@/core'

/** Rounded before it is split: 1.15 × 20 lies just below 23 for a computer. */
export function moneyParts(amount: number) {
  const [whole = '0', cents = '00'] = digital(amount || 0)
    .toFixed(2)
    .split('.')
  return { whole, cents }
}

export function moneyText(amount: number): string {
  const { whole, cents } = moneyParts(amount)
  return `${t('pages.questionBank.payment.index.moneyTag')}${whole}.${cents}`
}

/** The access that some units buy. */
export function validityText(daysEach: number, units = 1): string {
  return daysEach === PERMANENT
    ? t('pages.questionBank.payment.index.validForever')
    : `${daysEach * units}${t('global.days')}`
}
