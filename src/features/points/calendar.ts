import dayjs, { type ConfigType, type Dayjs } from 'dayjs'
import type { PointsMonth, TimeSpan, WeekRange } from '@/api/points'
import { isPast } from '@/core'

const FIRST_GOAL_MONTH = '2020-01-01'

/** Without an end a span lasts to the end of this month, or of its first; without a beginning it is its last month. */
export function withEnds<Span extends TimeSpan>(span: Span, now: ConfigType): Span {
  const latest = dayjs(span.BeginTime || now).isAfter(now) ? span.BeginTime : now
  const end = dayjs(span.EndTime || dayjs(latest).endOf('month'))
  return { ...span, BeginTime: span.BeginTime || end.startOf('month').format(), EndTime: end.format() }
}

/** Both ends are excluded. */
export const holds = ({ BeginTime, EndTime }: TimeSpan, time: ConfigType) =>
  dayjs(BeginTime).isBefore(time) && !isPast(EndTime, time)

export function currentFirst<Span extends TimeSpan>(spans: Span[], now: ConfigType): Span[] {
  const current = spans.find((span) => holds(span, now))
  return current ? [current, ...spans.filter((span) => span !== current)] : spans
}

/** Monday and Sunday of the week before. */
export function lastWeek(now: ConfigType): [Dayjs, Dayjs] {
  const sunday = dayjs(now).subtract(dayjs(now).day() || 7, 'day')
  return [sunday.subtract(6, 'day'), sunday]
}

const numbers = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => from + index)
const entryAt = (column: number[], row = 0) => column[Math.min(row, column.length - 1)] ?? NaN
const firstDay = ({ Year, Month }: PointsMonth) => dayjs(new Date(Year, Month - 1))

export interface MonthWheels {
  years: number[]
  months: number[]
  chosen: PointsMonth
}

/** The columns of a year and a month wheel that rest on `rows`. A row beyond its column counts as the last. */
function monthWheels(first: Dayjs, last: Dayjs, years: number[], rows: number[]): MonthWheels {
  const Year = entryAt(years, rows[0])
  const months = numbers(
    Year === first.year() ? first.month() + 1 : 1,
    Year === last.year() ? last.month() + 1 : 12,
  )
  return { years, months, chosen: { Year, Month: entryAt(months, rows[1]) } }
}

export function milestoneWheels({ BeginTime, EndTime }: TimeSpan, rows: number[]) {
  const [first, last] = [dayjs(BeginTime), dayjs(EndTime)]
  return monthWheels(first, last, numbers(first.year(), last.year()), rows)
}

/** This year and this month's number, as far as the milestone has them; else its last. */
export function defaultRows(milestone: TimeSpan, now: ConfigType): number[] {
  const rowOf = (column: number[], wanted: number) =>
    column.includes(wanted) ? column.indexOf(wanted) : column.length - 1
  const yearRow = rowOf(milestoneWheels(milestone, []).years, dayjs(now).year())
  return [yearRow, rowOf(milestoneWheels(milestone, [yearRow]).months, dayjs(now).month() + 1)]
}

/** The wheels of a range's start and end. The end neither precedes the start nor passes this month. */
export function rangeWheels([startRows = [], endRows = []]: number[][], now: ConfigType) {
  const last = dayjs(now)
  const since = (first: Dayjs, rows: number[]) =>
    monthWheels(first, last, numbers(first.year(), last.year()).reverse(), rows)
  const start = since(dayjs(FIRST_GOAL_MONTH), startRows)
  return { start, end: since(firstDay(start.chosen), endRows) }
}

export const weekRange = (start: PointsMonth, end: PointsMonth): WeekRange => ({
  StartDate: firstDay(start).format('YYYY-MM-DD HH:mm:ss'),
  EndDate: firstDay(end).endOf('month').format('YYYY-MM-DD HH:mm:ss'),
})
