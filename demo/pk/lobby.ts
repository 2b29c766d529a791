/*
 * Finds an opponent for a user by repeated requests: each call of `queue` renews the user's
 * ticket, and the reply has a group id once there is one. Tickets are shared by all users, and a
 * ticket lives until its group is fetched, its user leaves or falls silent.
 */
import { pkApi, type PkJoinResult } from '../../src/api/pk'
import { action, day, now, SECOND, seededRandom, serve, store, timeOf } from '../frame'
import { colleagues, type Person } from '../stores'
import { battlesOf } from './bouts'
import { Group, groups } from './group'
import { runningPeriod } from './periods'

const TIME_ALONE = 5 * SECOND
/** A phone that has not asked for this long has gone. */
const SILENCE = 3 * SECOND

interface Ticket {
  user: Person
  since: number
  askedAt: number
  /** Formed by the rival's request, and not yet fetched. */
  group?: Group
}

const tickets = store(() => new Map<Person, Ticket>())
const computer = store(() => ({ plays: true }))

export const setPkComputer = action('setPkComputer', (plays: boolean) => (computer().plays = plays))

export const battlesToday = (user: Person) =>
  battlesOf(user).filter(({ startedAt }) => startedAt >= timeOf(day(0, '00:00'))).length

function queue(user: Person): PkJoinResult {
  const all = tickets()
  for (const ticket of all.values()) if (now() - ticket.askedAt > SILENCE) all.delete(ticket.user)
  // An existing ticket keeps its `since`, which the wait for the computer is measured from.
  const mine = all.get(user) ?? { user, since: now(), askedAt: now() }
  mine.askedAt = now()
  all.set(user, mine)

  const waiting = [...all.values()].filter(({ group }) => !group)
  const rival = waiting.find((ticket) => ticket !== mine)
  // When the rival's request has already formed a group, `??=` skips the whole right side, so no
  // second group arises and the next one waiting stays free.
  if (rival) mine.group ??= rival.group = groups.add(new Group([rival.user, user]))
  else if (computer().plays && now() - mine.since >= TIME_ALONE) {
    mine.group ??= groups.add(new Group([user], seededRandom(now()).pick(colleagues())))
  }
  // Only the asking user's ticket goes. The rival's stays, as it carries the group id to the
  // rival's next request.
  if (mine.group) all.delete(user)
  return { Result: true, GroupId: mine.group?.id ?? '', WaitCount: waiting.length }
}

serve(pkApi.JoinPk, ({ user, data }) => {
  const period = runningPeriod()
  if (!period) return { Result: false, Msg: '当前没有正在进行的期次' }
  // Practice has one side and comes before the daily limit, so it is open even when the battles
  // are used up.
  if (data.Mode === 'Pratice') return { Result: true, GroupId: groups.add(new Group([user])).id }
  // A TimesLimit of 0 means no limit.
  const usedUp = period.TimesLimit > 0 && battlesToday(user) >= period.TimesLimit
  return usedUp ? { Result: false, Msg: '今日对战次数已用完' } : queue(user)
})

serve(pkApi.EndJoin, ({ user }) => void tickets().delete(user))
