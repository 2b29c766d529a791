import type { WeeklyCompletion } from '@/api/points'
import type { PageInfo } from '@/api/records'
import { t } from '@/core'

const DIGITS = ['zero', 'one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine'] as const
const LAST_WEEK = 53

/** The weekly lists are asked for without `IsPage`. */
export const weeklyPageKeys = (index: number, size: number): PageInfo => ({
  PageSize: size,
  CurrentPageIndex: index,
})

const digit = (value: number) => t(`pages.weekPractice.${DIGITS[value] ?? 'zero'}`)

function ordinal(week: number) {
  const [tens, units] = [Math.floor(week / 10), digit(week % 10)]
  if (tens === 0) return units
  if (tens === 1) return t('pages.exposure.list.list.card.ten') + units
  return digit(tens) + t('pages.exposure.list.list.card.ten&') + units
}

export const weekTitle = (week: number) =>
  t('pages.exposure.list.list.card.indexHead') +
  (week <= LAST_WEEK ? ordinal(week) : '') +
  t('pages.exposure.list.list.card.indexWeek')

/** Runs of consecutive weeks of one year. */
export function yearGroups(weeks: WeeklyCompletion[]) {
  const groups: { year: number; weeks: WeeklyCompletion[] }[] = []
  for (const week of weeks) {
    const group = groups.at(-1)
    if (group?.year === week.Week.Year) group.weeks.push(week)
    else groups.push({ year: week.Week.Year, weeks: [week] })
  }
  return groups
}
