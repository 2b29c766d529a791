import { t } from './locale'

const DIGITS = ['zero', 'one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine'] as const
const digit = (value: number) => t(`pages.weekPractice.${DIGITS[value]!}`)

/** 23 is "二十三" in Chinese and "23" in English. The catalogs' words end at 99. */
export function numberWord(value: number): string {
  if (value > 99) return String(value)
  const tens = Math.floor(value / 10)
  const units = digit(value % 10)
  if (!tens) return units
  if (tens === 1) return t('pages.exposure.list.list.card.ten') + units
  return digit(tens) + t('pages.exposure.list.list.card.ten&') + units
}
