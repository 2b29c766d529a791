import { systemStore } from '../systemStore'

const REPEAT_WINDOW = 300

let running: Promise<unknown> | undefined
let cancel: (() => void) | undefined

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
 * the same step, so the new page may navigate as soon as it loads. Resolves false when the wait was called off.
 */
export function hold<Loaded>(
  loading: Promise<Loaded>,
  finish: (loaded: Loaded) => void,
  cancellable: boolean,
): Promise<boolean> {
  const held = new Promise<boolean>((resolve) => {
    function end(arrived: boolean) {
      running = cancel = undefined
      resolve(arrived)
    }
    cancel = cancellable ? () => end(false) : undefined
    void loading.then((loaded) => {
      if (running !== held) return
      end(true)
      finish(loaded)
    })
  })
  return (running = held)
}

/** Calls off the wait for a page's code. False when there is none that may be called off. */
export function cancelNavigation(): boolean {
  const waiting = cancel !== undefined
  cancel?.()
  return waiting
}

/** Runs `action` as soon as no navigation is under way. */
export async function whenIdle<Result>(action: () => Result): Promise<Awaited<Result>> {
  while (running) await running
  return await action()
}
