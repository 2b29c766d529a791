import { dateText } from '../frame/clock'
import { rows } from '../frame/store'
import type { Person } from './people'

export interface Grant {
  userId: number
  /** The points task's type, as the app sends it in `TaskType`. */
  task: string
  points: number
  /** What earned it, such as a work or a study log. */
  recordId?: string
  /** For the history: the name of the course or exam. */
  title: string
  time: string
}

/** Every point that anyone has earned. */
export const grants = rows<Grant>()

interface GrantFilter {
  task?: string
  recordId?: string
  /** Date texts; `from` is included, `to` is not. */
  from?: string
  to?: string
}

export const grantsOf = (user: Person, { task, recordId, from, to }: GrantFilter = {}) =>
  grants.filter(
    (grant) =>
      grant.userId === user.UserId &&
      (!task || grant.task === task) &&
      (!recordId || grant.recordId === recordId) &&
      (!from || grant.time >= from) &&
      (!to || grant.time < to),
  )

export const pointsOf = (user: Person, filter?: GrantFilter) =>
  grantsOf(user, filter).reduce((sum, { points }) => sum + points, 0)

/** A record earns the points of a task once: granting them again changes nothing. */
export function grantPoints(user: Person, grant: Omit<Grant, 'userId' | 'time'>): Grant {
  const earlier = grant.recordId ? grantsOf(user, grant)[0] : undefined
  return earlier ?? grants.add({ ...grant, userId: user.UserId, time: dateText() })
}
