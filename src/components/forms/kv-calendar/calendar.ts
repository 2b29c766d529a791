import type { Dayjs } from 'dayjs'
import { dayjs } from '@/core'

export const DATE_FORMAT = 'YYYY-MM-DD'

export type CalendarMode = 'single' | 'range'
/** One date, or the zero to two dates of a range in ascending order. */
export type CalendarChoice<Mode extends CalendarMode> = Mode extends 'range' ? string[] : string

export interface DayCell {
  /** Of the month before, the month shown or the month after. */
  type: 'up' | 'current' | 'down'
  Data: string
}

const daysSinceMonday = (day: Dayjs) => (day.day() + 6) % 7

export const datesOf = (choice: string | readonly string[] = []) => [choice].flat().filter(Boolean)

/** The cells of a month, in weeks that begin on Monday. */
export function monthCells(month: Dayjs): DayCell[] {
  const first = month.startOf('month')
  const days = first.daysInMonth()
  const before = daysSinceMonday(first) || 7
  const after = (7 - daysSinceMonday(first.endOf('month'))) % 7
  return Array.from({ length: before + days + after }, (_, index) => ({
    type: index < before ? 'up' : index < before + days ? 'current' : 'down',
    Data: first.add(index - before, 'day').format(DATE_FORMAT),
  }))
}

/** How many months a date lies before today's month: negative in the future, 0 without a valid date. */
export function monthsBack(date: string | undefined, today: Dayjs) {
  const day = dayjs(date ?? today)
  return day.isValid() ? (today.year() - day.year()) * 12 + today.month() - day.month() : 0
}

/** A second day completes a range; any other tap begins a new one. */
export const extendRange = (range: readonly string[], date: string) =>
  range.length === 1 ? [...range, date].sort() : [date]
