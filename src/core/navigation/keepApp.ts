import { watch } from 'vue'
import { keepUpToDate, pages } from '@/platform'
import { loadEveryPage } from './routes'
import { HOME_PAGE } from './routeTable'

/** Once the home page stands, the app fetches the rest of itself. After a failure it goes on at the next chance. */
export function keepAppOnPhone(): void {
  let reachedHome = false
  let keeping: Promise<void> | undefined

  function keep() {
    reachedHome ||= pages.value[0]?.path === HOME_PAGE
    if (reachedHome) keeping ??= keepUpToDate(loadEveryPage).catch(() => (keeping = undefined))
  }

  watch(pages, keep)
  window.addEventListener('online', keep)
}
