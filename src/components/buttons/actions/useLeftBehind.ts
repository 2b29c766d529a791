import { onScopeDispose } from 'vue'
import { systemStore } from '@/core'
import { toAddress, usePage } from '@/platform'

/** As long as a request may take. A write that waits for a dialog of its closed page never ends. */
const PATIENCE = 60_000

const leftBehind = new Set<{ key: string }>()

/** Writes that go on after their component has gone, as the next visit of the same page finds them. */
export function useLeftBehind(subject?: string) {
  const { path, query } = usePage()
  // With the token, since a call that was answered 401 never ends either, and must not hold up the next login.
  const key = () => `${systemStore.userToken} ${subject ?? toAddress(path, query)}`
  let running: { key: string } | undefined

  onScopeDispose(() => {
    const write = running
    if (!write) return
    leftBehind.add(write)
    setTimeout(() => leftBehind.delete(write), PATIENCE)
  })

  async function track<Result>(work: () => Promise<Result>) {
    const write = (running = { key: key() })
    try {
      return await work()
    } finally {
      running = undefined
      leftBehind.delete(write)
    }
  }

  return { track, underWay: () => [...leftBehind].some((write) => write.key === key()) }
}
