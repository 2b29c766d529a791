import {
  closePages,
  hideLoading,
  openPage,
  parseAddress,
  restartApp,
  showToast,
  toAddress,
  type PageMotion,
} from '@/platform'
import { t } from '../locale'
import { admit, hold, whenIdle } from './guard'
import { loadPage, type QueryOf } from './routes'
import { isRoutePath, routeTable, type RoutePath } from './routeTable'

export interface NavigationOptions {
  /** For a step that must happen: it waits for a running navigation, and is never refused as a repeat. */
  wait?: boolean
  motion?: PageMotion
  /** For the start-up chain, which opens the page of a reload. */
  resumed?: boolean
}

/** Resolves false when the guard refused it or the page's code could not be fetched. */
type Navigation = <Path extends RoutePath>(
  path: Path,
  query?: QueryOf<Path>,
  options?: NavigationOptions,
) => Promise<boolean>

// A browser does not ask again for a module that failed, and a new release may have taken its file away.
// Only a restart helps with either, so the second failure restarts the app: on the wanted page if that was to
// replace the current one, else on the current one, which may be a running exam.
const unloadable = new Set<RoutePath>()

function navigation(replacing: number, usualMotion: PageMotion): Navigation {
  return (path, givenQuery, { wait = false, motion, resumed } = {}) => {
    const address = toAddress(path, givenQuery)
    // Through the address, so that the page gets a copy of its own: the same as after a reload.
    const { query } = parseAddress(address)
    const { transparent, swipeBack } = routeTable[path]
    const switchesTab = replacing > 0 && query.tab === true

    async function run() {
      if (!admit(address) && !wait) return false
      try {
        await hold(loadPage(path), (component) => {
          if (replacing > 0) hideLoading()
          const usual = switchesTab ? 'none' : transparent ? 'fade' : usualMotion
          openPage({ path, query, component, transparent, swipeBack, resumed }, replacing, motion ?? usual)
        })
        return true
      } catch (error) {
        console.warn('The page could not be loaded', path, error)
        if (unloadable.has(path)) restartApp(replacing > 0 ? address : undefined)
        unloadable.add(path)
        showToast(t('request.error.network.code.TimeOut'))
        return false
      }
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
