import { systemStore } from '../systemStore'

const REPEAT_WINDOW = 300

let running: Promise<unknown> | undefined

export const isNavigating = () => running !== undefined

function isRepeat(address: string) {
  const elapsed = Date.now() - (systemStore.lastTime ?? 0)
  // A clock that was set back must not lock a page away.
  return address === systemStore.lastUrl && elapsed >= 0 && elapsed < REPEAT_WINDOW
}

/** Whether a navigation may start now. Going back has no address and is never a repeat. */
export function admit(address: string | null): boolean {
  if (running) return false
  const repeat = address !== null && isRepeat(address)
  systemStore.lastTime = Date.now()
  systemStore.lastUrl = address
  return !repeat
}

/**
 * Keeps other navigations out while a page's code loads. `finish` changes the stack and the guard opens in
 * the same step, so the new page may navigate as soon as it loads.
 */
export function hold<Loaded>(loading: Promise<Loaded>, finish: (loaded: Loaded) => void): Promise<void> {
  const held = loading.then(
    (loaded) => {
      running = undefined
      finish(loaded)
    },
    (error: unknown) => {
      running = undefined
      throw error
    },
  )
  running = held.catch(() => {})
  return held
}

/** Runs `action` as soon as no navigation is under way. */
export async function whenIdle<Result>(action: () => Result): Promise<Awaited<Result>> {
  while (running) await running
  return await action()
}
