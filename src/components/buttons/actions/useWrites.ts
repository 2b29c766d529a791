import { getCurrentInstance } from 'vue'
import { dayjs, getValue, storeValue } from '@/core'
import { onEvent, toAddress, usePage } from '@/platform'
import { rowKey } from '../../lists/paged-list/rows'

const KEY = 'kv-unanswered-writes'

/** Something that is written. The next visit of its page finds it as the last one has left it. */
class Write {
  readonly subject: string
  running = false
  /** A further try has had to wait for the server's word. */
  heldUp = false

  constructor(subject: string) {
    this.subject = subject
  }

  /** The server's time when a try began that has got no answer, so that the server may have acted. */
  get sentAt(): number | undefined {
    return getValue<Record<string, number>>(KEY)?.[this.subject]
  }
  set sentAt(time: number | undefined) {
    if (time === this.sentAt) return
    this.heldUp = false
    storeValue(KEY, { ...getValue<object>(KEY), [this.subject]: time })
  }
}
export type { Write }

const writes = new Map<string, Write>()

/** The ids of the records that saves have returned or found: an equal text that is sent anew is another record. */
const knownRecords = new Set<unknown>()
export const noteRecord = (id: unknown) => void knownRecords.add(id)

onEvent('loginEnd', () => {
  writes.clear()
  knownRecords.clear()
})

/** The server tells its times in whole seconds, and the phone knows its clock only roughly. */
const TOLERANCE = 5000

/** Tells the record that a save without an answer has left on the server from those that were there before. */
export type IsNew = (id: unknown, time?: string | null) => boolean

export const newSince =
  (sentAt: number): IsNew =>
  (id, time) =>
    !knownRecords.has(id) && !(dayjs(time).valueOf() < sentAt - TOLERANCE)

const placesTaken = new WeakMap<object, number>()

/** Names the calling component's next write, the same on every visit of its page. */
function nextPlace() {
  const { path, query } = usePage()
  const instance = getCurrentInstance()!
  const place = placesTaken.get(instance) ?? 0
  placesTaken.set(instance, place + 1)
  return [toAddress(path, query), instance.type.__name, place].join(' ')
}

/** Gives the component's write or, by its subject, one that other components or rows can send too. */
export function useWrites(name = nextPlace()) {
  return (named: string | object = name) => {
    const subject = typeof named === 'object' ? `row ${rowKey(named)}` : named
    const write = writes.get(subject) ?? new Write(subject)
    writes.set(subject, write)
    return write
  }
}
