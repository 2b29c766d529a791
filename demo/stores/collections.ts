import { dateText } from '../frame/clock'
import { rows } from '../frame/store'
import type { Person } from './people'

export interface Collected {
  userId: number
  /** Of a course, a bank, a question, an article or a share: ids are unique across kinds. */
  id: string
  time: string
}

export const collections = rows<Collected>()

const entryOf = (user: Person, id: string) => (entry: Collected) =>
  entry.userId === user.UserId && entry.id === id

/** Undefined when the user has not collected it. */
export const collectedAt = (user: Person, id: string) => collections.find(entryOf(user, id))?.time

export const isCollected = (user: Person, id: string) => !!collectedAt(user, id)

export const collectorCount = (id: string) => collections.filter((entry) => entry.id === id).length

export function collect(user: Person, id: string) {
  if (!isCollected(user, id)) collections.add({ userId: user.UserId, id, time: dateText() })
}

export const uncollect = (user: Person, id: string) => collections.remove(entryOf(user, id))
