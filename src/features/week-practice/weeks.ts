/*
 * Holds the calendar and points rules of the weekly practice board, free of requests and state. It
 * works out the months to ask for, adds points to a week, finds the week around a given time and
 * words the start button.
 */
import type { Dayjs } from 'dayjs'
import type { PointsDetailEntry } from '@/api/points'
import type { WeekPracticeWeek, YearMonths } from '@/api/week-practice'
import { dayjs, groupBy, mondayOf, sum, t } from '@/core'

export const MONTHS_A_PAGE = 2

export interface BoardWeek extends WeekPracticeWeek {
  Integral: number
}

/** The months of one page of the board, newest first. The first page also holds the month of this week's Monday. */
export function monthsOfPage(today: Dayjs, page: number): YearMonths[] {
  const latest = mondayOf(today).startOf('month')
  // One month more than the pages need, for the first page's extra. Page 0 makes 3 months and
  // keeps them all; page 1 makes 5 and keeps the 4th and 5th, so the pages neither overlap nor
  // leave a gap.
  const months = Array.from({ length: (page + 1) * MONTHS_A_PAGE + 1 }, (_, back) =>
    latest.subtract(back, 'month'),
  )
  return groupBy(page ? months.slice(-MONTHS_A_PAGE) : months, (month) => month.year()).map((ofYear) => ({
    Year: ofYear[0].year(),
    Months: ofYear.map((month) => month.month() + 1),
  }))
}

export function withPoints(week: WeekPracticeWeek, entries: PointsDetailEntry[]): BoardWeek {
  // Either day number may come as text.
  const own = entries.filter(
    ({ DateNumber }) => Number(DateNumber) === Number(week.WeekInfo.DateStartDayNumber),
  )
  return { ...week, Integral: sum(own, (entry) => entry.Integral) }
}

/**
 * `End` is the start of the last day, hence the added day. Should several weeks match, the last in
 * the list wins.
 */
export const weekHolding = (weeks: WeekPracticeWeek[], now: Dayjs) =>
  weeks.findLast(
    ({ WeekInfo }) => now.isAfter(WeekInfo.Start) && now.isBefore(dayjs(WeekInfo.End).add(1, 'day')),
  )

/**
 * Zero means nothing is left to answer, a negative count shows the `noAnswer` text, and a positive
 * one is shown as the number still to do.
 */
export function startLabel(errorCount: number) {
  if (!errorCount) return '本周题目已全部作答完毕，下周再来吧~'
  const left =
    errorCount < 0
      ? t('pages.weekPractice.list.list.noAnswer')
      : errorCount + t('pages.weekPractice.list.list.needAnswer')
  return `${t('pages.weekPractice.list.list.start')}(${left.trim()})`
}
