/*
 * Gathers the results of the daily practice and ranks them. answersOf joins made-up past answers
 * with submitted works, and answersOn narrows them to one day. rankingOf sets each person's best
 * score of that day among invented scores for colleagues, and standingOn reads a user's place and
 * reward from it. Draws are seeded by day and position, so a ranking stays the same between
 * requests.
 */
import dayjs, { type Dayjs } from 'dayjs'
import type { DayRankingItem } from '../../src/api/daily-answer'
import { dateText, mondayOf, now, rows, SECOND, seededRandom } from '../frame'
import { matricesOf } from '../island'
import { account, colleagues, people, works, type Person } from '../stores'

export const MODULE = 'DailyPractice'
export const PASS_SCORE = 60
const PAST_DAYS = 100
/** In yuan, for the first places of a day. */
const RANK_REWARDS = [5, 2, 1.5]

export const ownPosition = (user: Person) => matricesOf(user)[0]?.PositionId

/** The answers before the demo began: last month without a miss, and a whole week without any. */
const pastAnswers = rows(() => {
  // Past days start at yesterday, so today's answers come from real works alone.
  const today = dayjs(now()).startOf('day')
  const weekOff = mondayOf(today).subtract(2, 'week')
  return Array.from({ length: PAST_DAYS }, (_, back) => today.subtract(back + 1, 'day')).flatMap(
    (day, back) => {
      const random = seededRandom('daily answer', back)
      // Last month skips no day and gets no failing score, which is what attendedFully needs to
      // hold for it.
      const faultless = day.isSame(today.subtract(1, 'month'), 'month')
      if (!faultless && (mondayOf(day).isSame(weekOff) || back % 9 === 3)) return []
      const begin = +day.hour(random.int(7, 20)).add(random.int(0, 3599), 'second')
      // The order decides: 17 days back fits both rules and gets 100, while 7 days back gets 42.9
      // unless it falls in last month.
      const score =
        back % 4 === 1 ? 100 : !faultless && back % 5 === 2 ? 42.9 : random.pick([66.7, 71.4, 83.3])
      return { user: account('learner'), begin, end: begin + random.int(45, 200) * SECOND, score }
    },
  )
})

export const answersOf = (user: Person) => [
  ...pastAnswers.filter((answer) => answer.user === user),
  ...works
    .submittedBy(user, { module: MODULE })
    .map((work) => ({ begin: work.startedAt, end: work.submittedAt!, score: work.score() })),
]

export function answersOn(user: Person, day: Dayjs) {
  // An answer belongs to the day it began, even if it ended after midnight.
  const [from, to] = [+day.startOf('day'), +day.endOf('day')]
  return answersOf(user).filter(({ begin }) => from <= begin && begin <= to)
}

/** The day's best score of everyone in the position who answered; the colleagues' are made up. */
export function rankingOf(day: Dayjs, positionId?: string): DayRankingItem[] {
  if (!positionId || day.isAfter(now(), 'day')) return []
  const random = seededRandom('daily ranking', dateText(day.startOf('day')), positionId)
  const madeUp = colleagues()
    .filter(() => random.chance(0.8))
    .map(({ UserId }) => ({ UserId, Score: random.int(400, 1000) / 10 }))
  // Math.max of no scores is -Infinity, so the last filter drops people who did not answer but
  // keeps a real score of 0.
  const real = people
    .filter((user) => ownPosition(user) === positionId)
    .map((user) => ({
      UserId: user.UserId,
      Score: Math.max(...answersOn(user, day).map(({ score }) => score)),
    }))
    .filter(({ Score }) => Score >= 0)
  // Sorting is stable, so on equal scores real people, listed first, come before the colleagues.
  // Ties still get different numbers.
  return [...real, ...madeUp]
    .sort((a, b) => b.Score - a.Score)
    .map((row, index) => ({ ...row, RankingNum: index + 1 }))
}

/** A day's reward is paid once the day is over. */
export function standingOn(user: Person, day: Dayjs) {
  const ranking = rankingOf(day, ownPosition(user))
  const { Score = 0, RankingNum = 0 } = ranking.find(({ UserId }) => UserId === user.UserId) ?? {}
  // Second place yesterday gives 2. Place 0, for someone not ranked, and places after the third
  // find no entry and give 0, as does any place today.
  const Amount = (day.isBefore(now(), 'day') && RANK_REWARDS[RankingNum - 1]) || 0
  return { Score, RankingNum, TotalNum: ranking.length, Amount }
}

export const daysFrom = (first: Dayjs, length: number) =>
  Array.from({ length }, (_, index) => first.add(index, 'day'))

export const daysOfMonth = (month: Dayjs) => daysFrom(month.startOf('month'), month.daysInMonth())

export const attendedFully = (user: Person, month: Dayjs) =>
  daysOfMonth(month).every((day) => answersOn(user, day).some(({ score }) => score >= PASS_SCORE))
