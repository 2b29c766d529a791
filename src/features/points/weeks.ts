/*
 * Words the title of a week and splits a list of weeks by year for display.
 */
import type { WeeklyCompletion } from '@/api/points'
import { numberWord, t } from '@/core'

const LAST_WEEK = 53

export const weekTitle = (week: number) =>
  t('pages.exposure.list.list.card.indexHead') +
  (week <= LAST_WEEK ? numberWord(week) : '') +
  t('pages.exposure.list.list.card.indexWeek')

/** Runs of consecutive weeks of one year. */
export function yearGroups(weeks: WeeklyCompletion[]) {
  // Only the latest group is compared, so the input order counts: weeks of 2024, 2023, 2024 give
  // three groups, not two.
  const groups: { year: number; weeks: WeeklyCompletion[] }[] = []
  for (const week of weeks) {
    const group = groups.at(-1)
    if (group?.year === week.Week.Year) group.weeks.push(week)
    else groups.push({ year: week.Week.Year, weeks: [week] })
  }
  return groups
}
