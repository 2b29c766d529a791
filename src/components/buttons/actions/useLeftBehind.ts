import { onScopeDispose } from 'vue'
import { onEvent, toAddress, usePage } from '@/platform'

/** As long as a request may take. A write that waits for a dialog of its closed page never ends. */
const PATIENCE = 60_000

const leftBehind = new Set<{ key: string }>()
onEvent('loginEnd', () => leftBehind.clear())

/** Writes that go on after their component has gone, as the next visit of the same page finds them. */
export function useLeftBehind(subject?: string) {
  const { path, query } = usePage()
  const key = subject ?? toAddress(path, query)
  let running: { key: string } | undefined

  // A call that its login's end has cut off never ends either.
  onEvent('loginEnd', () => (running = undefined))
  onScopeDispose(() => {
    const write = running
    if (!write) return
    leftBehind.add(write)
    setTimeout(() => leftBehind.delete(write), PATIENCE)
  })

  async function track<Result>(work: () => Promise<Result>) {
    const write = (running = { key })
    try {
      return await work()
    } finally {
      running = undefined
      leftBehind.delete(write)
    }
  }

  return { track, underWay: () => [...leftBehind].some((write) => write.key === key) }
}
