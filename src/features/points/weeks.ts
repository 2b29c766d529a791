import type { WeeklyCompletion } from '@/api/points'
import type { PageInfo } from '@/api/records'
import { numberWord, t } from '@/core'

const LAST_WEEK = 53

/** The weekly lists are asked for without `IsPage`. */
export const weeklyPageKeys = (index: number, size: number): PageInfo => ({
  PageSize: size,
  CurrentPageIndex: index,
})

export const weekTitle = (week: number) =>
  t('pages.exposure.list.list.card.indexHead') +
  (week <= LAST_WEEK ? numberWord(week) : '') +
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
