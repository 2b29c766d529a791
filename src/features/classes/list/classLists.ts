import type { ListResult, PageInfo } from '@/api/records'
import { getMyTrainingClass, getSignupTrainingClass } from '../requests'
import { classCards, type ClassCardInfo } from './classCards'

export const LATEST_FIRST: PageInfo = {
  SortField1: 'BeginTime',
  SortType1: 'DESC',
  SortField2: 'EndTime',
  SortType2: 'DESC',
}

const WHOLE_LIST: PageInfo = { IsPage: false, PageSize: 12, CurrentPageIndex: 0 }

export async function isSignedUpFor(classId: string) {
  const { List } = await getMyTrainingClass({}, { ...WHOLE_LIST, ...LATEST_FIRST })
  return List.some(({ ClassId }) => ClassId === classId)
}

/** Both lists, one after the other. One that fails is left out, and the other is asked for all the same. */
export async function fetchClassLists(searchText: string, sort = LATEST_FIRST) {
  const page = { ...WHOLE_LIST, ...sort }
  const errors: unknown[] = []
  const fetch = (request: typeof getMyTrainingClass) =>
    request({ ClassName: searchText || undefined }, page).then(
      (reply) => ({ List: reply?.List ?? [], TotalCount: reply?.TotalCount ?? 0 }),
      (error) => void errors.push(error),
    )
  return { mine: await fetch(getMyTrainingClass), offered: await fetch(getSignupTrainingClass), errors }
}

/** For the home search, where a class that needs no graduation stays among those to study. */
export async function searchClasses(text: string): Promise<ListResult<ClassCardInfo>> {
  const { mine, offered, errors } = await fetchClassLists(text)
  if (!mine || !offered) throw errors[0]
  const cards = classCards(
    { mine: mine.List, offered: offered.List },
    (item) => item.IsRequireGraduation && item.IsGraduation,
  )
  return { List: cards, TotalCount: cards.length && mine.TotalCount + offered.TotalCount }
}
