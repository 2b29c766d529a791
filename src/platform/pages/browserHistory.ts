import { watch } from 'vue'
import { parseAddress, toAddress, type PageLocation } from './address'
import { pages } from './pageStack'

interface EntryState {
  position: number
  /** The tab showed something else before the app. */
  cameFromElsewhere: boolean
  /** What a reload reopens: a see-through page makes no sense without the page below it. */
  resume: string
}

interface HistoryListener {
  /** The system's back. Returning "leave" lets it take the user out of the app. */
  onBack(): 'stay' | 'leave'
  /** The address was changed from outside: a link, or the address bar. */
  onLink(link: PageLocation): void
}

// A traversal that the browser ignores (it keeps only some 50 entries) is never reported.
const TRAVERSAL_TIMEOUT = 500

const currentState = () => history.state as EntryState | null

/** The page that the app was opened or reloaded on. */
export function initialLink(): PageLocation {
  return parseAddress(currentState()?.resume ?? location.hash)
}

/**
 * Mirrors the page stack in the browser's history: the entry that the app was opened on, then one for each page.
 * Entries are added only when a page opens, because browsers skip those that were added without a tap;
 * a page that keeps itself is returned to by going forward again.
 */
export function mirrorInHistory({ onBack, onLink }: HistoryListener): void {
  const base = currentState()?.position ?? 0
  const cameFromElsewhere = currentState()?.cameFromElsewhere ?? history.length > 1
  let position = base
  let traversal: ReturnType<typeof setTimeout> | undefined

  function write(method: 'pushState' | 'replaceState', at: number) {
    const upToHere = pages.value.slice(0, Math.max(1, at - base))
    const [shown, resumed] = [upToHere.at(-1), upToHere.findLast((page) => !page.transparent)]
    if (!shown || !resumed) return
    const state: EntryState = {
      position: at,
      cameFromElsewhere,
      resume: toAddress(resumed.path, resumed.query),
    }
    history[method](state, '', `#${toAddress(shown.path, shown.query)}`)
  }

  function traverse(steps: number) {
    const target = position + steps
    traversal = setTimeout(() => arriveAt(target), TRAVERSAL_TIMEOUT)
    history.go(steps)
  }

  function arriveAt(target: number) {
    clearTimeout(traversal)
    traversal = undefined
    position = target
    sync()
  }

  function sync({ entriesAhead = false } = {}) {
    if (traversal) return
    const wanted = base + pages.value.length
    if (position > wanted || (position < wanted && entriesAhead)) return traverse(wanted - position)
    if (position === wanted) write('replaceState', position)
    while (position < wanted) write('pushState', ++position)
  }

  /** Past the entries of earlier starts too. With nothing before them, the next back is the system's own. */
  function leave() {
    // Should the app stay, a reload must not reopen what it was once started on.
    write('replaceState', position)
    const steps = position + Number(cameFromElsewhere)
    if (steps) history.go(-steps)
  }

  window.addEventListener('popstate', () => {
    const state = currentState()
    if (!state) {
      clearTimeout(traversal)
      traversal = undefined
      position++
      return onLink(parseAddress(location.hash))
    }
    if (traversal) return arriveAt(state.position)
    const wentBack = state.position < position
    position = state.position
    if (wentBack && onBack() === 'leave') leave()
    else sync({ entriesAhead: wentBack })
  })

  history.scrollRestoration = 'manual'
  history.replaceState({ position, cameFromElsewhere, resume: currentState()?.resume ?? location.hash }, '')
  watch(pages, () => sync())
}
