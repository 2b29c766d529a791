import type { Page, Request } from '@playwright/test'

// Longer than the 50 ms for which the app gathers look-ups before it sends them.
const LULL = 70
// A page that polls without pause never gets quiet.
const PATIENCE = 8000

/** Returns a function that waits until the page has its replies, has drawn them and asks for nothing more. */
export function watchNetwork(page: Page) {
  const open = new Set<Request>()
  let changes = 0
  const end = (request: Request) => open.delete(request) && changes++

  page.on('request', (request) => {
    if (request.isNavigationRequest() && request.frame() === page.mainFrame()) open.clear()
    if (request.resourceType() !== 'media') open.add(request)
    changes++
  })
  page.on('requestfinished', end)
  page.on('requestfailed', end)

  // Timed inside the page, so that a busy machine stretches this wait as it does the app's own timers.
  const lull = () =>
    page.evaluate((ms) => new Promise((done) => requestAnimationFrame(() => setTimeout(done, ms))), LULL)

  return async function quiet() {
    const deadline = Date.now() + PATIENCE
    let seen: number
    do {
      seen = changes
      // A reload in between ends the wait with an error, and is a change like any other.
      await lull().catch(() => changes++)
    } while ((open.size > 0 || seen !== changes) && Date.now() < deadline && !page.isClosed())
  }
}
