import type { ConfigType } from 'dayjs'
import { dayjs } from '@/core'

/** A span, each part the remainder below the larger unit. All are negative for a span that runs backwards. */
export interface TimeParts {
  days: number
  hours: number
  minutes: number
  seconds: number
  /** The whole span in seconds. */
  value: number
}

export function timeParts(value: number): TimeParts {
  const days = Math.trunc(value / 86400) || 0
  const hours = Math.trunc(value / 3600) || 0
  const minutes = Math.trunc(value / 60) || 0
  return {
    days,
    hours: hours - 24 * days,
    minutes: minutes - 60 * hours,
    seconds: value - 60 * minutes,
    value,
  }
}

export const timeBetween = (from: ConfigType, to: ConfigType) => timeParts(dayjs(to).diff(from, 'second'))

/** "05:09", and "01:05:09" from an hour on or when `withHours`. An unknown time keeps its place. */
export function clockText(totalSeconds: number | undefined, withHours = (totalSeconds ?? 0) >= 3600) {
  if (totalSeconds === undefined) return withHours ? '--:--:--' : '--:--'
  const { days, hours, minutes, seconds } = timeParts(Math.max(Math.floor(totalSeconds), 0))
  const allHours = days * 24 + hours
  const parts = withHours ? [allHours, minutes, seconds] : [allHours * 60 + minutes, seconds]
  return parts.map((part) => String(part).padStart(2, '0')).join(':')
}
