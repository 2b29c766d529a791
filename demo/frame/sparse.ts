import { setTimeout as sleep } from 'node:timers/promises'
import { store } from './store'

/** While on, the demo answers as a server does that leaves out what it has nothing for, and is in no hurry. */
export const sparseReplies = store(() => ({ on: false, count: 0 }))

/** What every record has: its ids, its states and kinds, and its flags. */
const ALWAYS_THERE = /(id|ids|state|status|type|tx|mode|key)$/i

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

const mapFields = (record: object, change: (value: unknown, name: string) => unknown) =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, change(value, name)]))

const withoutFigures = (record: object): object =>
  mapFields(record, (value, name) => {
    if (isRecord(value)) return withoutFigures(value)
    return typeof value === 'boolean' || ALWAYS_THERE.test(name) ? value : null
  })

/** Empty lists and texts are null, and in every list the last record lacks whatever a record may lack. */
function thinOut(value: unknown): unknown {
  if (value === '') return null
  if (isRecord(value)) return mapFields(value, thinOut)
  if (!Array.isArray(value)) return value
  if (!value.length) return null
  const last = value.length - 1
  return value.map((item, index) =>
    last && index === last && isRecord(item) ? withoutFigures(item) : thinOut(item),
  )
}

export async function asSparse<Data>(data: Data): Promise<Data> {
  const replies = sparseReplies()
  if (!replies.on) return data
  // Some replies overtake others.
  await sleep((++replies.count * 37) % 60)
  return thinOut(data) as Data
}
