/*
 * Serves a practice that runs in three-day cycles: a month's overview, starting a work in the
 * current cycle, and submitting and judging it through works. Cycles are not stored but computed
 * from the month, and a practice belongs to the cycle that holds its start time. practicesIn joins
 * made-up past practices with submitted works, and states and counts are derived from it; points
 * are read from the grants instead.
 */
import dayjs, { type Dayjs } from 'dayjs'
import {
  cyclePracticeApi,
  type CycleMonth,
  type CyclePracticeInfo,
  type CycleState,
} from '../src/api/cycle-practice'
import { dateText, idOf, newId, now, refuse, rows, serve } from './frame'
import {
  account,
  CHOICE_TYPES,
  grants,
  pickQuestions,
  pointsOf,
  works,
  type Person,
  type Work,
} from './stores'

const MODULE = 'PracticeCyclePractice'
const TITLE = '岗位每日一练'
const STRATEGY_ID = idOf('cycle strategy')
const DAYS_A_CYCLE = 3
const QUESTIONS = 5
const RIGHT_TO_PASS = 3
const POINTS_FOR_A_PASS = 3

/** `to` is the beginning of the day after the cycle. */
function cyclesOf(month: Dayjs) {
  // A month of 31 days gives 11 cycles. The last one starts on the 31st, and the minimum cuts its
  // end from 33 days to 31, so it never reaches into the next month.
  const first = month.startOf('month')
  const days = first.daysInMonth()
  return Array.from({ length: Math.ceil(days / DAYS_A_CYCLE) }, (_, index) => ({
    index: index + 1,
    from: first.add(index * DAYS_A_CYCLE, 'day'),
    to: first.add(Math.min((index + 1) * DAYS_A_CYCLE, days), 'day'),
  }))
}

type Cycle = ReturnType<typeof cyclesOf>[number]

const cyclesAsked = ({ Year, Month }: CycleMonth) => cyclesOf(dayjs(`${Year}-${Month}-01`))
/**
 * The start is included and the end is not, so midnight between two cycles belongs to the later
 * one alone.
 */
const holds = ({ from, to }: Cycle, time: number) => !from.isAfter(time) && to.isAfter(time)
const passes = (work: Work) => work.tally.Right >= RIGHT_TO_PASS

/** The practices before the demo began, of which only the outcome is kept. */
const pastPractices = rows(() =>
  [0, 1, 2, 3]
    .flatMap((back) => cyclesOf(dayjs(now()).subtract(back, 'month')))
    .filter(({ index, to }) => to.isBefore(now()) && index % 5 !== 3)
    .map(({ index, from }) => ({ user: account('learner'), time: +from.hour(13), passed: index % 4 !== 2 })),
)

// Points are not derived from the practices, so the passed ones need matching grants, or a
// Complete cycle would show none. Cycles 3 and 8 of a month have no past practice, and 2, 6 and 10
// were not passed.
grants.seed(() =>
  pastPractices
    .filter(({ passed }) => passed)
    .map(({ user, time }) => ({
      userId: user.UserId,
      task: MODULE,
      points: POINTS_FOR_A_PASS,
      title: TITLE,
      time: dateText(time),
    })),
)

/**
 * A work counts for the cycle in which it was started, even if it is handed in after that cycle
 * has ended.
 */
const practicesIn = (user: Person, cycle: Cycle) =>
  [
    ...pastPractices.filter((practice) => practice.user === user),
    ...works
      .submittedBy(user, { module: MODULE })
      .map((work) => ({ time: work.startedAt, passed: passes(work) })),
  ].filter(({ time }) => holds(cycle, time))

/**
 * One pass among several tries is enough for Complete. Without a try, a future cycle is NoStart,
 * while a past or current one is NoJoin.
 */
function stateOf(user: Person, cycle: Cycle): CycleState {
  const practices = practicesIn(user, cycle)
  if (practices.length) return practices.some(({ passed }) => passed) ? 'Complete' : 'NoPass'
  return cycle.from.isAfter(now()) ? 'NoStart' : 'NoJoin'
}

/**
 * The cycle's end is exclusive, so EndTime goes back one day to name the last day that belongs to
 * it.
 */
const infoOf = (user: Person, cycle: Cycle): CyclePracticeInfo => ({
  Cycle: cycle.index,
  IsCurrent: holds(cycle, now()),
  CycPracticeState: stateOf(user, cycle),
  StartTime: dateText(cycle.from),
  EndTime: dateText(cycle.to.subtract(1, 'day')),
  Integral: pointsOf(user, { task: MODULE, from: dateText(cycle.from), to: dateText(cycle.to) }),
  StrategyId: STRATEGY_ID,
})

serve(cyclePracticeApi.GetMonthCycles, ({ user, data }) => {
  const cycles = cyclesAsked(data)
  const infos = cycles.map((cycle) => infoOf(user, cycle))
  return {
    CyclePracticeInfos: infos,
    PracticeTimes: cycles.flatMap((cycle) => practicesIn(user, cycle)).length,
    TotalIntegral: infos.reduce((total, { Integral }) => total + Integral, 0),
  }
})

serve(cyclePracticeApi.StartPractice, ({ user, data }) => {
  // CycleIndex counts from 1. A number outside the month finds nothing and is refused below, like
  // a cycle that is not current.
  const cycle = cyclesAsked(data)[data.CycleIndex - 1]
  if (!cycle || !holds(cycle, now())) return refuse('该周期未开放')
  if (stateOf(user, cycle) === 'Complete') refuse('本周期的练习已完成')
  // An open work from this cycle is resumed, so starting twice gives the same WorkId. One left
  // over from an earlier cycle is passed over.
  const unfinished = works.find(
    (work) =>
      work.user === user && work.spec.module === MODULE && !work.submittedAt && holds(cycle, work.startedAt),
  )
  // The fresh seed lets a new try draw its own questions. Points depend on the judged work: 3 of 5
  // right earn 3 points, 2 right earn none.
  const work =
    unfinished ??
    works.create(user, {
      module: MODULE,
      projectId: STRATEGY_ID,
      title: TITLE,
      questions: pickQuestions({ baseTypes: CHOICE_TYPES, count: QUESTIONS, seed: newId() }),
      earns: { task: MODULE, points: (judged) => (passes(judged) ? POINTS_FOR_A_PASS : 0) },
    })
  return { WorkId: work.id }
})

serve(cyclePracticeApi.GetQuestions, ({ user, data }) => ({ List: works.ownedBy(user, data.Id).paper() }))
serve(cyclePracticeApi.Submit, ({ user, data }) =>
  works.ownedBy(user, data.WorkId).submit(data.Answers, data.UseSecond),
)
serve(cyclePracticeApi.GetJudgeState, ({ user, data }) => works.ownedBy(user, data.Id).practiceResult())
serve(cyclePracticeApi.GetResults, ({ user, data }) => works.ownedBy(user, data.Id).result())
