/*
 * Serves a weekly practice of five choice questions and the calendar of its weeks. Weeks with
 * submitted works are judged from their verdicts, older ones from generated outcomes that also
 * seed the points. The number of questions still open drives the state shown in the list and also
 * decides what a new attempt contains. An attempt is created first, then submitted and read back
 * through its WorkId by its owner.
 */
import type { Dayjs } from 'dayjs'
import { weekPracticeApi, type WeekPracticeWeek } from '../src/api/week-practice'
import { dateText, dayNumber, idOf, mondayOf, now, refuse, rows, seededRandom, serve } from './frame'
import { account, CHOICE_TYPES, grants, pickQuestions, works, type Person } from './stores'

const MODULE = 'PracticeWeekPractice'
const TITLE = '班组每周一练'
const QUESTIONS_A_WEEK = 5
const PAST_WEEKS = 40

export const WEEK_STRATEGY_ID = idOf('week strategy')

/** The weeks before the demo began, of which only the outcome is kept. */
const pastWeeks = rows(() =>
  Array.from({ length: PAST_WEEKS }, (_, back) => ({
    user: account('learner'),
    monday: mondayOf(now()).subtract(back + 1, 'week'),
    left: back % 3 === 1 ? seededRandom('week', back).int(1, 3) : 0,
  })).filter((_, back) => back % 6 !== 2),
)

// A past week earns a point for each question not left over: with 2 of 5 left it grants 3, dated
// to noon of its Monday.
grants.seed(() =>
  pastWeeks.all().map(({ user, monday, left }) => ({
    userId: user.UserId,
    task: MODULE,
    points: QUESTIONS_A_WEEK - left,
    title: TITLE,
    time: dateText(monday.hour(12)),
  })),
)

const attemptsIn = (user: Person, monday: Dayjs) =>
  works.submittedBy(user, { module: MODULE }).filter(({ startedAt }) => mondayOf(startedAt).isSame(monday))

/** The week's questions that the user has not answered right yet. */
function openQuestions(user: Person, monday: Dayjs) {
  const right = attemptsIn(user, monday)
    .flatMap((work) => work.verdicts)
    .filter(({ AnswerState }) => AnswerState === 'Right')
  // The Monday's date is the seed, so the draw asked for is the same whenever the week is looked
  // at. Right answers from several attempts add up, matched by question id.
  return pickQuestions({ baseTypes: CHOICE_TYPES, count: QUESTIONS_A_WEEK, seed: dateText(monday) }).filter(
    (question) => !right.some((verdict) => verdict.question.id === question.id),
  )
}

/**
 * Submitted works take precedence over the generated outcome. The result -1 means that nothing is
 * known of the week, which must stay distinct from 0, all answered right.
 */
function errorCount(user: Person, monday: Dayjs) {
  if (attemptsIn(user, monday).length) return openQuestions(user, monday).length
  return pastWeeks.find((week) => week.user === user && week.monday.isSame(monday))?.left ?? -1
}

function joinState(monday: Dayjs, errors: number): WeekPracticeWeek['JoinState'] {
  // The order matters: a finished current week is Done, not Doing, and an unfinished one is not
  // yet a Fail. The -1 of an unknown week is truthy, so it passes this line and ends as Waiting or
  // None unless the week is the current one.
  if (!errors) return 'Done'
  if (monday.isSame(mondayOf(now()))) return 'Doing'
  if (monday.isAfter(now())) return 'Waiting'
  return errors < 0 ? 'None' : 'Fail'
}

function mondaysOf(year: number, month: number) {
  // The week that holds the 7th starts on the month's first Monday: if the 7th is a Tuesday, that
  // is the 6th. The month counts from 1 here but from 0 in Date. A fifth Monday that falls into
  // the next month is filtered out.
  const first = mondayOf(new Date(year, month - 1, 7))
  return [0, 1, 2, 3, 4]
    .map((week) => first.add(week, 'week'))
    .filter((monday) => monday.isSame(first, 'month'))
}

function weeksOf(user: Person, Year: number, MonthOfYear: number): WeekPracticeWeek[] {
  return mondaysOf(Year, MonthOfYear).map((monday, index) => {
    const ErrorCount = errorCount(user, monday)
    const WeekInfo = {
      Year,
      MonthOfYear,
      WeekOfMonth: index + 1,
      Start: dateText(monday),
      End: dateText(monday.add(6, 'day')),
      DateStartDayNumber: dayNumber(monday),
    }
    return { WeekInfo, ErrorCount, JoinState: joinState(monday, ErrorCount) }
  })
}

serve(weekPracticeApi.GetStudentWeekPracticeList, ({ user, data }) => ({
  // Nobody has configured a strategy for this account.
  MonthList: (user === account('limited') ? [] : data.YearMonths).flatMap(({ Year, Months }) =>
    Months.map((month) => ({ WeekList: weeksOf(user, Year, month) })),
  ),
}))

serve(weekPracticeApi.ToStartAnswer, ({ user, data }) => {
  const monday = mondayOf(now())
  // A week number outside the month gives undefined and is refused like a week that is not the
  // current one.
  if (!mondaysOf(data.Year, data.Month)[data.Week - 1]?.isSame(monday)) refuse('只能作答本周的练习')
  const questions = openQuestions(user, monday)
  if (!questions.length) refuse('本周周练已全部答对')
  const spec = {
    module: MODULE,
    projectId: WEEK_STRATEGY_ID,
    title: TITLE,
    questions,
    earns: { task: MODULE },
  }
  const work = works.create(user, spec)
  return { WorkId: work.id, StrategyId: WEEK_STRATEGY_ID, QuestionList: work.paper() }
})

serve(weekPracticeApi.SubmitPractice, ({ user, data }) =>
  works.ownedBy(user, data.WorkId).submit(data.Answers),
)
serve(weekPracticeApi.GetJudgeState, ({ user, data }) => works.ownedBy(user, data.WorkId).practiceResult())
serve(weekPracticeApi.GetPracticeResult, ({ user, data }) => ({
  List: works.ownedBy(user, data.WorkId).result(),
}))
