import type { ExperienceInfo } from '@/api/experience'
import type { ListResult, PageInfo } from '@/api/records'
import { dayjs } from '@/core'

const BATCH = 50

type Fetch = (page: PageInfo) => Promise<ListResult<ExperienceInfo>>

/**
 * All shares created since a moment, sorted as `page` asks. The server knows no time window, so they are read
 * from the newest down to the first that is too old.
 */
export async function recentShares(fetch: Fetch, since: number, page: PageInfo) {
  const List: ExperienceInfo[] = []
  const newestFirst: PageInfo = { ...page, PageSize: BATCH, SortField1: 'CreateTime', SortType1: 'DESC' }
  for (let index = 0; List.length === index * BATCH; index++) {
    const batch = (await fetch({ ...newestFirst, CurrentPageIndex: index }))?.List ?? []
    List.push(...batch.filter(({ CreateTime }) => !dayjs(CreateTime).isBefore(since)))
  }

  const valueOf = (share: ExperienceInfo) => String(share[page.SortField1 as keyof ExperienceInfo] ?? '')
  const sign = page.SortType1 === 'ASC' ? 1 : -1
  List.sort((a, b) => sign * valueOf(a).localeCompare(valueOf(b), 'zh', { numeric: true }))
  return { List, TotalCount: List.length }
}
