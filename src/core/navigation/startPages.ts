import { watch } from 'vue'
import {
  asIfLeft,
  closeTopOverlay,
  mirrorInHistory,
  outsidePath,
  pages,
  topPage,
  topPageKeepsItself,
} from '@/platform'
import { followOtherTabs } from '../session'
import { cancelNavigation } from './guard'
import { navigateBack, reLaunch } from './navigation'
import { keepOutsideLink, keepReloadedPage, recordOpenPage } from './pendingLink'
import { ENTRY_PAGE, routeTable, type RoutePath } from './routeTable'

function onBack() {
  if (cancelNavigation() || closeTopOverlay() || topPageKeepsItself()) return 'stay'
  if (pages.value.length === 1) return 'leave'
  void navigateBack()
  return 'stay'
}

/** A phone tints its status bar, and picks the colour of its text, by the theme colour. */
function tintStatusBar() {
  const dark = topPage.value && routeTable[topPage.value.path as RoutePath].lightTitle
  const colour = getComputedStyle(document.documentElement).getPropertyValue(
    dark ? '--kv-blue' : '--kv-surface',
  )
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', colour)
}

/** Opens the entry page. Every link and reload passes through it, so that none of its checks is skipped. */
export function startPages(): Promise<boolean> {
  const enter = () => reLaunch(ENTRY_PAGE, {}, { wait: true })
  const outside = outsidePath()
  if (outside) keepOutsideLink(outside)
  else keepReloadedPage()
  mirrorInHistory({
    onBack,
    onLink(path) {
      keepOutsideLink(path)
      // An open exam counts this as a leave, and a study log is saved.
      void asIfLeft(enter)
    },
  })
  followOtherTabs(enter)
  watch(pages, recordOpenPage)
  watch(topPage, tintStatusBar)
  return enter()
}
