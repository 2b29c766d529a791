/*
 * Feeds the three exam tabs from a paged list. The tab picks a source, which settles the request,
 * the sort field and how paging ends. The filter is a function that is called anew for each fetch,
 * so a changed search text or direction reaches the next request. The underway source also sorts
 * its reply on the client.
 */
import type { ArchiveState, ExamHistoryItem, UserExamItem } from '@/api/exams'
import type { PageInfo, SortType } from '@/api/records'
import { usePagedList } from '@/components'
import { dayjs, serverNow } from '@/core'
import { getExamHistoryList, getUserExamList } from './requests'

export type ExamTab = 'underway' | 'completed' | 'pastdue'

/** How far ahead an exam may start. */
export type StartPeriod = 'all' | 'week' | 'month'

/**
 * Counted from the server's clock, with the limit included: for 'week' at 10:00 on 1 June, an exam
 * starting at 10:00 on 8 June stays and one a minute later goes. There is no lower bound, so exams
 * that have already started stay too.
 */
export function startingWithin(exams: UserExamItem[], period: StartPeriod) {
  if (period === 'all') return exams
  const latest = dayjs(serverNow()).add(1, period)
  return exams.filter((exam) => !latest.isBefore(exam.StartTime))
}

interface ExamFilter {
  searchText: string
  direction: SortType
  archiveState?: ArchiveState
}

async function getUnderway({ searchText, direction }: ExamFilter, page: PageInfo) {
  const reply = await getUserExamList({ ExamName: searchText, rand: Math.random() }, page)
  // Read once each: there may be thousands.
  const starts = new Map(reply?.List?.map((exam) => [exam, dayjs(exam.StartTime).valueOf()]))
  const sign = direction === 'ASC' ? 1 : -1
  // Sorts the reply's own array in place, so the reply that is handed on carries the new order.
  reply?.List?.sort((a, b) => sign * (starts.get(a)! - starts.get(b)!))
  return reply
}

const SOURCES = {
  underway: {
    fetch: getUnderway,
    sortField: 'StartTime',
    paging: { end: 'first', keys: (_: number, PageSize: number) => ({ IsPage: false, PageSize }) },
  },
  completed: {
    fetch: ({ searchText, archiveState }: ExamFilter, page: PageInfo) =>
      getExamHistoryList({ searchText, ArchieveState: archiveState, rand: Math.random() }, page),
    sortField: 'EndTime',
    paging: { end: 'total' },
  },
  pastdue: {
    fetch: ({ searchText }: ExamFilter, page: PageInfo) =>
      getUserExamList({ ExamName: searchText, ExpireEnable: true, rand: Math.random() }, page),
    sortField: 'EndTime',
    paging: { end: 'short' },
  },
} as const

export function useExamList(tab: ExamTab, filter: () => ExamFilter) {
  const { fetch, sortField, paging } = SOURCES[tab]
  return usePagedList<UserExamItem | ExamHistoryItem>((page) => fetch(filter(), page), {
    ...paging,
    size: 6,
    page: () => ({ IsSelectTop: false, SortField1: sortField, SortType1: filter().direction }),
    query: filter,
  })
}
