import type { ClassFacts } from '@/api/classes'
import { digital, formatDate, MISSING, t } from '@/core'

export const isProject = ({ TrainingType }: ClassFacts) => TrainingType === 'TrainingProject'

export const timeText = (time?: string) => formatDate(time, 'YYYY.MM.DD HH:mm')

export const periodText = (begin?: string, end?: string) => `${timeText(begin)} ~ ${timeText(end)}`

export const kindText = (offline: boolean) =>
  `[${t(`pages.trainingClass.project.project.${offline ? 'offline' : 'online'}`)}]`

export const withUnit = (value: number | null | undefined, unit: string) =>
  value == null ? MISSING : value + unit

/** Whole numbers as they are, any other with two decimals. */
export function figureText(value: number) {
  // 100 × 0.07 is not quite 7.
  const exact = digital(value, 8)
  return Number.isInteger(exact) ? String(exact) : exact.toFixed(2)
}
