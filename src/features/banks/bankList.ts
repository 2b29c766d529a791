/*
 * Supplies what a paged list of banks needs: its sort fields, its period filter and the query made
 * from the chosen filters. Two further functions work on any `BankPageFetch`: one renews a single
 * shown entry, the other searches a list by reading it page by page.
 */
import type { QuestionBankEntry, QuestionBankListQuery } from '@/api/banks'
import type { ListResult, PageInfo } from '@/api/records'
import type { FilterSection, ListQuery, SortField } from '@/components'
import { dayjs, t, serverNow, nameMatches } from '@/core'

/**
 * `refreshEntry` works out an entry's page from this and sends only the index, so a fetch must use
 * the same page size.
 */
export const BANKS_PER_PAGE = 9

export type BankPageFetch = (page: PageInfo) => Promise<ListResult<QuestionBankEntry>>

const TEXT = 'pages.questionBank.list.list.listContent'

export const sortFields = (): SortField[] =>
  (['CreateTime', 'Title', 'View'] as const).map((Field) => ({ Field, name: t(`${TEXT}.${Field}`) }))

export const periodFilter = (): FilterSection => ({
  type: 'CreateTime',
  name: t(`${TEXT}.CreateTime`),
  children: [
    { type: 'All', name: t(`${TEXT}.nolimit`) },
    { type: 3, name: t(`${TEXT}.threeDays`) },
    { type: 7, name: t(`${TEXT}.oneWeek`) },
    { type: 30, name: t(`${TEXT}.oneMonth`) },
    { type: 90, name: t(`${TEXT}.threeMonths`) },
  ],
})

export function bankListQuery({ Property, filters: [days] }: ListQuery, Name: string): QuestionBankListQuery {
  const daysAgo = (count: number) => dayjs(serverNow()).subtract(count, 'day').format('YYYY-MM-DD HH:mm:ss')
  // The choice "All" is a string, so it gives no range, just as a missing filter does.
  const CreateTimeRange = typeof days === 'number' ? { Start: daysAgo(0), End: daysAgo(days) } : undefined
  return { Search: { Property, Name }, CreateTimeRange }
}

/** Brings one shown entry up to date from its page, without disturbing the list. */
export async function refreshEntry(shown: QuestionBankEntry[], id: string, fetch: BankPageFetch) {
  const isWanted = (entry: QuestionBankEntry) => entry.QuestionBank.QuestionBankId === id
  const entry = shown.find(isWanted)
  if (!entry) return
  // The position among the shown entries tells the page: the entry at index 9 is the first of page
  // 1.
  const CurrentPageIndex = Math.floor(shown.indexOf(entry) / BANKS_PER_PAGE)
  const reply = await fetch({ CurrentPageIndex }).catch(() => null)
  // The entry is changed in place and so keeps its position. After a failed fetch, or when the
  // bank is no longer on that page, there is nothing to copy and it stays as it was.
  Object.assign(entry, reply?.List?.find(isWanted))
}

/** For a list that the server cannot search: reads on to its last page and keeps the banks that have the text. */
export async function searchAllPages(fetch: BankPageFetch, page: PageInfo, text: string) {
  const all: QuestionBankEntry[] = []
  for (let CurrentPageIndex = 0; ; CurrentPageIndex++) {
    const { List, TotalCount } = await fetch({ ...page, CurrentPageIndex })
    all.push(...List)
    // With 20 banks at 9 a page the count goes 9, 18, 20 and the third reply ends the loop. An
    // empty page ends it too, or a total larger than what arrives would keep it asking for ever.
    if (!List.length || all.length >= TotalCount) break
  }
  return { List: all.filter((entry) => nameMatches(entry.QuestionBank.Name, text)) }
}
