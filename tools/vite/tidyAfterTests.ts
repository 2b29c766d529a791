// The app's test files share one browser environment: to set one up takes longer than most of them run.
import { afterAll, vi } from 'vitest'

afterAll(() => {
  // The next file gets modules of its own, and with them their state.
  vi.resetModules()
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  localStorage.clear()
  sessionStorage.clear()
  document.body.replaceChildren()
})
