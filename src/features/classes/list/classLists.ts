import type { ListResult } from '@/api/records'
import { getMyTrainingClass, getSignupTrainingClass } from '../requests'
import { sortFields, type SortPlace } from '../sortPlaces'
import { classCards, type ClassCardInfo, type TimeField } from './classCards'

export const NEWEST_FIRST: SortPlace<TimeField>[] = [
  { field: 'BeginTime', direction: 'DESC' },
  { field: 'EndTime', direction: 'DESC' },
]

/** Both lists, one after the other. The failure of one does not keep the other from being asked for. */
export async function fetchClassLists(searchText: string, places = NEWEST_FIRST) {
  const data = searchText ? { ClassName: searchText } : {}
  const page = { IsPage: false, PageSize: 12, CurrentPageIndex: 0, ...sortFields(places) }
  const errors: unknown[] = []
  const note = (error: unknown) => void errors.push(error)
  const mine = await getMyTrainingClass(data, page).catch(note)
  const offered = await getSignupTrainingClass(data, page).catch(note)
  return { mine, offered, errors }
}

/** For the home search, where a class that needs no graduation stays among those to study. */
export async function searchClasses(text: string): Promise<ListResult<ClassCardInfo>> {
  const { mine, offered, errors } = await fetchClassLists(text)
  if (errors.length) throw errors[0]
  const cards = classCards(
    { mine: mine?.List ?? [], offered: offered?.List ?? [] },
    (item) => item.IsRequireGraduation && item.IsGraduation,
  )
  const TotalCount = cards.length && (mine?.TotalCount ?? 0) + (offered?.TotalCount ?? 0)
  return { List: cards, TotalCount }
}
