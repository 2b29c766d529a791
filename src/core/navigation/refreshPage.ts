import { pages, restartApp, topPage } from '@/platform'
import { loginRoute } from '../session'
import { redirectTo } from './navigation'
import { HOME_PAGE, type RoutePath } from './routeTable'

/**
 * The way on from the no-network screen. A restart also finds a new release, but it would close the pages below:
 * where one of them may hold an attempt, a study log or a draft, only the page in front starts afresh.
 */
export function refreshPage(): void {
  const below = pages.value.slice(0, -1)
  if (below.every(({ path }) => path === HOME_PAGE || path === loginRoute())) return restartApp()
  const { path, query, resumed } = topPage.value!
  void redirectTo(path as RoutePath, query, { wait: true, motion: 'none', resumed })
}
