import { pages, parseAddress, toAddress, type Query } from '@/platform'
import { systemStore } from '../systemStore'
import { loginMark, OPEN_PAGE_KEY, type OpenPageRecord } from './openPageRecord'
import { HOME_PAGE, isRoutePath, routeTable, type RoutePath } from './routeTable'

/** The page that opens above home once the start-up chain has passed. */
export interface Link {
  path: RoutePath
  query: Query
  /** Of a reload: the mark of the login that it belongs to. An address from outside has none. */
  login?: string
}

// Only the start-up chain decides when these open.
const CHAIN_PAGES = /^\/pages\/(app\/|index\/index$|login(local)?\/(index|twoStepAuth)\/)/
/** Module ids whose page is nothing without a query. */
const NEEDS_QUERY = /-detail$|^(examJoin|Privacy)$/

const currentLogin = () => loginMark(systemStore.userToken)

let pending: Link | undefined

/** An address from outside opens at most a module's own page. The chain sees to it that the user has the module. */
export function keepOutsideLink(path: string): void {
  pending = undefined
  if (!isRoutePath(path) || path === HOME_PAGE) return
  const { moduleId } = routeTable[path]
  if (moduleId && !NEEDS_QUERY.test(String(moduleId))) pending = { path, query: {} }
}

export function keepReloadedPage(): void {
  const record = JSON.parse(sessionStorage.getItem(OPEN_PAGE_KEY) ?? 'null') as OpenPageRecord | null
  const { path, query } = parseAddress(record?.address ?? '')
  if (record && isRoutePath(path) && !CHAIN_PAGES.test(path)) pending = { path, query, login: record.login }
}

export function peekLink(): Link | undefined {
  if (pending?.login !== undefined && pending.login !== currentLogin()) pending = undefined
  return pending
}

export function takeLink(): Link | undefined {
  const link = peekLink()
  pending = undefined
  return link
}

/** The user may open what came from outside. From now on a reload resumes it too. */
export function admitLink(): void {
  if (pending) pending.login = currentLogin()
  recordOpenPage()
}

function addressToResume() {
  const link = peekLink()
  // A second reload, while the chain still runs, must find the same page.
  if (link) return toAddress(link.path, link.query)
  for (const { path, query } of pages.value.toReversed()) {
    const { reloadOpens } = routeTable[path as RoutePath]
    if (reloadOpens !== 'below') return reloadOpens ?? toAddress(path, query)
  }
}

/** Notes what a reload would resume now. */
export function recordOpenPage(): void {
  sessionStorage.removeItem(OPEN_PAGE_KEY)
  const address = addressToResume()
  // Nobody has checked yet that the user may open what came from outside.
  if (!address || (pending && pending.login === undefined)) return
  try {
    sessionStorage.setItem(OPEN_PAGE_KEY, JSON.stringify({ address, login: currentLogin() }))
  } catch {
    // With the storage full, a reload leads home.
  }
}
