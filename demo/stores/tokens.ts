import { newId } from '../frame/ids'
import { table } from '../frame/store'
import type { Person } from './people'

/** One login. A person may have several at once. */
export interface Session {
  token: string
  userId: number
}

export const sessions = table<Session>('token')

export const issueToken = (user: Person) => sessions.add({ token: newId(), userId: user.UserId }).token

export const endSessions = (user: Person) => sessions.remove(({ userId }) => userId === user.UserId)
