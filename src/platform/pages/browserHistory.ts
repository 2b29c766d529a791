import { useIntervalFn } from '@vueuse/core'
import { onScopeDispose, watch } from 'vue'
import { parseAddress, toAddress, type PageLocation } from './address'
import { pages } from './pageStack'

interface EntryState {
  position: number
  /** The tab showed something else before the app. */
  cameFromElsewhere: boolean
}

interface HistoryListener {
  /** The system's back. Returning "leave" lets it take the user out of the app. */
  onBack(): 'stay' | 'leave'
  /** The address was changed from outside: a link, or the address bar. */
  onLink(path: string): void
}

/** Browsers keep at least this many entries, and then drop the oldest. */
const FULL = 50
// A traversal that the browser ignores, as one to a dropped entry, is never reported.
const TRAVERSAL_TIMEOUT = 500

const currentState = () => history.state as EntryState | null

/** The query is only shown, never read back. One with a file's address would show the file server's key. */
function hashOf({ path, query }: PageLocation) {
  const address = toAddress(path, query)
  return `#${/verify%3D/i.test(address) ? path : address}`
}

/** The path that the app was started on from outside. Undefined on an entry of its own, as after a reload. */
export function outsidePath(): string | undefined {
  return currentState() ? undefined : parseAddress(location.hash).path
}

let coverFrameEntries: ((suspected: boolean) => void) | undefined

/**
 * For a component with a frame in it. Each link that is followed there adds an entry to the history, and no event
 * tells of it. Returns a function to call when the frame has loaded anew.
 */
export function useFrameHistory(): () => void {
  const tappedInFrame = () =>
    document.activeElement instanceof HTMLIFrameElement && navigator.userActivation.isActive
  const suspect = () => coverFrameEntries?.(tappedInFrame())
  useIntervalFn(() => coverFrameEntries?.(false), 50)
  // Seldom, because browsers limit how often an entry may be added.
  useIntervalFn(suspect, 400)
  onScopeDispose(suspect)
  return () => coverFrameEntries?.(true)
}

/**
 * Mirrors the page stack in the browser's history: the entry that the app was opened on, then one for each page.
 * Entries are added only after a tap, because browsers skip those that were added without one; a page that keeps
 * itself is returned to by going forward again.
 */
export function mirrorInHistory({ onBack, onLink }: HistoryListener): void {
  const cameFromElsewhere = currentState()?.cameFromElsewhere ?? history.length > 1
  let position = currentState()?.position ?? 0
  /** The entry under the first page's. */
  let base = position
  /** The lowest entry that a page may have: under it lie those of frames, on which back would not be heard. */
  let floor = base + 1
  /** The newest entry, and the history's length when it was added. */
  let newest = { position, length: history.length }
  let shownHash = location.hash
  let traversal: ReturnType<typeof setTimeout> | undefined

  const entriesAhead = () => newest.position - position

  function write(method: 'pushState' | 'replaceState') {
    const page = pages.value.slice(0, Math.max(1, position - base)).at(-1)
    history[method]({ position, cameFromElsewhere } satisfies EntryState, '', page && hashOf(page))
    shownHash = location.hash
  }

  function noteNewEntry() {
    newest = { position, length: history.length }
  }

  function push() {
    position++
    write('pushState')
    noteNewEntry()
  }

  function traverse(steps: number) {
    // Where the way forward is gone, the entries are added anew.
    const otherwise = position + Math.min(steps, 0)
    traversal = setTimeout(() => arriveAt(otherwise), TRAVERSAL_TIMEOUT)
    history.go(steps)
  }

  function endTraversal() {
    clearTimeout(traversal)
    traversal = undefined
  }

  function arriveAt(target: number) {
    endTraversal()
    position = Math.max(target, floor - 1)
    sync()
  }

  function sync({ goForward = false } = {}) {
    if (traversal) return
    // Pages that were opened under the floor share its entry.
    base = Math.max(base, floor - pages.value.length)
    const wanted = base + pages.value.length
    if (position > wanted || (position < wanted && goForward)) return traverse(wanted - position)
    if (position === wanted) write('replaceState')
    while (position < wanted) push()
  }

  /** Past the entries of frames and of earlier starts too. With nothing before them, the next back is the system's. */
  function leave() {
    base = position
    floor = 0
    write('replaceState')
    const steps = Math.min(position + Number(cameFromElsewhere), history.length - 1 - entriesAhead())
    if (steps > 0) history.go(-steps)
  }

  coverFrameEntries = (suspected) => {
    if (traversal) return
    const grown = history.length !== newest.length
    // The length tells nothing when the history is full, or when a new entry takes the place of one ahead.
    const blind = history.length >= FULL || entriesAhead() > 0
    if (!grown && !(suspected && blind)) return
    position += Math.max(0, history.length - newest.length + entriesAhead())
    base = position + 1 - pages.value.length
    push()
    floor = position
  }

  window.addEventListener('popstate', () => {
    const state = currentState()
    // The same address, entered again, only takes the entry's state away.
    if (!state && location.hash === shownHash) return write('replaceState')
    if (!state) {
      endTraversal()
      position++
      noteNewEntry()
      const { path } = parseAddress(location.hash)
      write('replaceState')
      return onLink(path)
    }
    if (traversal) return arriveAt(state.position)
    const wentBack = state.position < position
    // A frame's entry repeats the state of the one before it, so under the floor the state tells no distance.
    position = Math.max(state.position, Math.min(position, floor) - 1)
    if (wentBack && onBack() === 'leave') leave()
    else sync({ goForward: wentBack })
  })

  history.scrollRestoration = 'manual'
  write('replaceState')
  watch(pages, () => sync())
}
