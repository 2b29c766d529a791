/*
 * Feeds the board with pages of months, each month a list of weeks with their points. A page first
 * asks for its months, then for the points of one month after another, with a pause before each.
 */
import { promiseTimeout } from '@vueuse/core'
import type { WeekPracticeWeek } from '@/api/week-practice'
import { usePagedList } from '@/components'
import { dayjs, useAlive, serverNow } from '@/core'
import { getTaskDetail, getWeekPracticeList } from './requests'
import { MONTHS_A_PAGE, monthsOfPage, withPoints, type BoardWeek } from './weeks'

const PAUSE_MS = 200

async function addPoints(weeks: WeekPracticeWeek[]) {
  if (!weeks[0]) return []
  // One request covers the whole list, so all its weeks must belong to the month of the first.
  const { Year, MonthOfYear: Month } = weeks[0].WeekInfo
  const detail = await getTaskDetail({ Year, Month, TaskType: 'PracticeWeekPractice' })
  return weeks.map((week) => withPoints(week, detail?.List ?? []))
}

/** The board's months, each as its weeks. A page shows once the points of all its months are known. */
export function useWeekBoard() {
  const alive = useAlive()
  let today = dayjs(serverNow())

  async function loadPage(page: number) {
    // Later pages count back from the day the first page was loaded, so a month's end in between
    // cannot shift them and repeat or skip a month.
    if (!page) today = dayjs(serverNow())
    const months = (await getWeekPracticeList({ YearMonths: monthsOfPage(today, page) }))?.MonthList ?? []
    const List: BoardWeek[][] = []
    if (months.length < MONTHS_A_PAGE) return { List }
    for (const { WeekList } of months) {
      await promiseTimeout(PAUSE_MS)
      // Once `alive()` is false, no more points are asked for.
      if (alive()) List.push(await addPoints(WeekList ?? []))
    }
    return { List }
  }

  return usePagedList(({ CurrentPageIndex = 0 }) => loadPage(CurrentPageIndex), {
    size: MONTHS_A_PAGE,
    clear: 'before',
  })
}
