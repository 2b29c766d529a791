import { getCurrentInstance, onScopeDispose } from 'vue'
import { onEvent, toAddress, usePage } from '@/platform'

/** As long as a request may take. A write that waits for a dialog of its closed page never ends. */
const PATIENCE = 60_000

interface Write {
  subject: string
  /** Of the component, which stays the same from visit to visit. */
  owner: unknown
  /** Which of the component's writes it is. */
  place: number
}

const leftBehind = new Set<Write>()
onEvent('loginEnd', () => leftBehind.clear())

const placesTaken = new WeakMap<object, number>()

function placeWithin(instance: object) {
  const place = placesTaken.get(instance) ?? 0
  placesTaken.set(instance, place + 1)
  return place
}

/**
 * A write that goes on after its component has gone, as the next visit of the same page finds it. One that several
 * pages can send, or each card of a list, has a subject of its own.
 */
export function useLeftBehind(ownSubject?: string) {
  const { path, query } = usePage()
  const instance = getCurrentInstance()!
  const write: Write = ownSubject
    ? { subject: ownSubject, owner: undefined, place: 0 }
    : { subject: toAddress(path, query), owner: instance.type, place: placeWithin(instance) }
  let running: Write | undefined

  // A call that its login's end has cut off never ends either.
  onEvent('loginEnd', () => (running = undefined))
  onScopeDispose(() => {
    const unfinished = running
    if (!unfinished) return
    leftBehind.add(unfinished)
    setTimeout(() => leftBehind.delete(unfinished), PATIENCE)
  })

  async function track<Result>(work: () => Promise<Result>) {
    const current = (running = { ...write })
    try {
      return await work()
    } finally {
      running = undefined
      leftBehind.delete(current)
    }
  }

  const isSame = (other: Write) =>
    other.subject === write.subject && other.owner === write.owner && other.place === write.place

  return { track, underWay: () => [...leftBehind].some(isSame) }
}
