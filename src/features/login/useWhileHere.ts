import { onScopeDispose } from 'vue'

/**
 * For what only the page that asks for it wants, such as a code or a login: it ends with that page. No later visit
 * has to wait for it, and its steps ask the signal whether to go on.
 */
export function useWhileHere() {
  const leaving = new AbortController()
  const left = new Promise<false>((resolve) => leaving.signal.addEventListener('abort', () => resolve(false)))
  onScopeDispose(() => leaving.abort())

  return <Args extends unknown[], Result>(ask: (signal: AbortSignal, ...args: Args) => Promise<Result>) =>
    (...args: Args): Promise<Result | false> =>
      Promise.race([ask(leaving.signal, ...args), left])
}
