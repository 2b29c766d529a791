import type { Component } from 'vue'
import {
  closePages,
  hideLoading,
  openPage,
  overlays,
  parseAddress,
  toAddress,
  topPage,
  type PageMotion,
} from '@/platform'
import { admit, cancelNavigation, hold, whenIdle } from './guard'
import { loadPage, type QueryOf } from './routes'
import { ENTRY_PAGE, isRoutePath, routeTable, type RoutePath } from './routeTable'

export interface NavigationOptions {
  /** For a step that must happen: it waits for a running navigation, and is never refused as a repeat. */
  wait?: boolean
  motion?: PageMotion
  /** For the start-up chain, which opens the page of a reload. */
  resumed?: boolean
}

/** Resolves false when the guard refused it or the user went back while the page's code was loading. */
type Navigation = <Path extends RoutePath>(
  path: Path,
  query?: QueryOf<Path>,
  options?: NavigationOptions,
) => Promise<boolean>

/** After so many ms a page that has not come shows that it is loading. */
const SLOW = 200

/** The start-up page is a loading view itself. */
async function showingSlowness<Result>(waiting: Promise<Result>): Promise<Result> {
  const timer = setTimeout(() => (overlays.slowPage.value = topPage.value?.path !== ENTRY_PAGE), SLOW)
  const result = await waiting
  clearTimeout(timer)
  overlays.slowPage.value = false
  return result
}

function navigation(replacing: number, usualMotion: PageMotion): Navigation {
  return (path, givenQuery, { wait = false, motion, resumed } = {}) => {
    const address = toAddress(path, givenQuery)
    // Through the address, so that the page gets a copy of its own: the same as after a reload.
    const { query } = parseAddress(address)
    const { transparent, swipeBack } = routeTable[path]
    const switchesTab = replacing > 0 && query.tab === true

    async function run() {
      if (!admit(address) && !wait) return false
      // Without its code a page opens all the same, as the no-network screen.
      const loading = loadPage(path).catch((error) => void console.warn('No code for', path, error))
      const open = (component?: Component) => {
        if (replacing > 0) hideLoading()
        const usual = switchesTab ? 'none' : transparent ? 'fade' : usualMotion
        openPage({ path, query, component, transparent, swipeBack, resumed }, replacing, motion ?? usual)
      }
      // A page that must give way to the next has nothing left to return to.
      return showingSlowness(hold(loading, open, !(wait && replacing > 0)))
    }
    return wait ? whenIdle(run) : run()
  }
}

/** Opens a page above the current one. */
export const navigateTo = navigation(0, 'slide')

/** Replaces the current page. */
export const redirectTo = navigation(1, 'slide')

/** Closes every page and opens this one. */
export const reLaunch = navigation(Infinity, 'none')

/** Closes every page and opens this one as a tab of the tab bar. */
export function switchTab(path: RoutePath): Promise<boolean> {
  return reLaunch(path, { tab: true })
}

/** Closes the topmost pages without asking them. The last page stays. */
export async function navigateBack(count = 1, { wait = false } = {}): Promise<boolean> {
  if (!wait && overlays.slowPage.value && cancelNavigation()) return false
  const run = () => {
    if (!admit(null)) return false
    hideLoading()
    return closePages(count)
  }
  return wait ? whenIdle(run) : run()
}

/** Opens an address that a setting or the server holds as text; false when it names no page. */
export async function openAddress(address: string, how: Navigation = navigateTo): Promise<boolean> {
  const { path, query } = parseAddress(address)
  return isRoutePath(path) && how(path, query)
}
