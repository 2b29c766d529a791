/*
 * Serves the daily answer calls: a month's details, starting and submitting a work, history,
 * ranking and rewards. Standings and rewards are not stored but derived from the answers at each
 * request. A submitted work enters them because it was created under the MODULE that answersOf
 * looks for. Starting needs a position and a try left for today.
 */
import dayjs, { type Dayjs } from 'dayjs'
import { dayPracticeApi, DayState, type DayAnswerInfo } from '../../src/api/daily-answer'
import { dateText, idOf, listOf, mondayOf, newId, now, refuse, serve } from '../frame'
import { CHOICE_TYPES, pickQuestions, works, type Person } from '../stores'
import {
  answersOf,
  answersOn,
  attendedFully,
  daysFrom,
  daysOfMonth,
  MODULE,
  ownPosition,
  PASS_SCORE,
  rankingOf,
  standingOn,
} from './answers'

const TIMES_A_DAY = 3
const QUESTIONS = 5
const FULL_ATTENDANCE_REWARD = 20

/**
 * Holds only when all seven days are over and none has an answer, so the current week is never
 * reported as missed.
 */
const missedWeek = (user: Person, day: Dayjs) =>
  daysFrom(mondayOf(day), 7).every(
    (weekday) => weekday.isBefore(now(), 'day') && !answersOn(user, weekday).length,
  )

function dayInfo(user: Person, day: Dayjs): DayAnswerInfo {
  const AnswerTimes = answersOn(user, day).length
  const info = { AnswerDate: day.format('YYYY/MM/DD HH:mm:ss'), AnswerTimes, TotalTimes: TIMES_A_DAY }
  // A day without answers returns here, with no score, place or amount.
  if (!AnswerTimes)
    return { ...info, State: DayState.NotAnswered, WeeklyNotParticipating: missedWeek(user, day) }
  const standing = standingOn(user, day)
  // An amount exists only once the day is over, so today's pass shows as Passed and may turn into
  // Rewarded tomorrow. A best score under 60 is Failed whatever the amount.
  const passed = standing.Amount ? DayState.Rewarded : DayState.Passed
  return { ...info, ...standing, State: standing.Score < PASS_SCORE ? DayState.Failed : passed }
}

/**
 * Today is included, since its midnight has passed; a future month gives an empty list.
 */
const daysSoFar = (month: Dayjs) => daysOfMonth(month).filter((day) => !day.isAfter(now()))

serve(dayPracticeApi.GetAnswerDetail, ({ user, data }) => {
  const month = dayjs(data.Time)
  const MonthlyFullAttendance = attendedFully(user, month)
  return { List: daysSoFar(month).map((day) => ({ ...dayInfo(user, day), MonthlyFullAttendance })) }
})

serve(dayPracticeApi.GetPositionStrategyEnable, ({ user }) => !!ownPosition(user))

serve(dayPracticeApi.ToStartAnswer, ({ user }) => {
  if (!ownPosition(user)) refuse('岗位策略未配置')
  // Only submitted answers are counted, so a work that was started and left open does not use up
  // one of the three tries.
  if (answersOn(user, dayjs(now())).length >= TIMES_A_DAY) refuse('今日答题次数已用完')
  const questions = pickQuestions({ baseTypes: CHOICE_TYPES, count: QUESTIONS, seed: newId() })
  return { WorkId: works.create(user, { module: MODULE, projectId: '', title: '每日答题', questions }).id }
})

serve(dayPracticeApi.SubmitAnswer, ({ user, data }) => works.ownedBy(user, data.WorkId).submit(data.Answers))
serve(dayPracticeApi.GetJudgeState, ({ user, data }) => works.ownedBy(user, data.WorkId).practiceResult())
serve(dayPracticeApi.GetPracticeResult, ({ user, data }) => ({
  List: works.ownedBy(user, data.WorkId).result(),
}))

serve(dayPracticeApi.GetAnswerHistory, ({ user, data, page }) => {
  const answers = answersOf(user).map(({ begin, end, score }) => ({
    BeginTime: dateText(begin),
    EndTime: dateText(end),
    Score: score,
    PassState: score >= PASS_SCORE,
  }))
  // State 1 asks for passed answers and any other non-zero value for failed ones; 0 or no state
  // becomes null.
  const { List, TotalCount } = listOf(answers, page, {
    PassState: data.State ? data.State === 1 : null,
    // A missing bound falls back to the time itself, which makes that comparison true. Both bounds
    // are inclusive.
    BeginTime: (time) => time >= (data.BeginTime ?? time) && time <= (data.EndTime ?? time),
  })
  // The answer is spread last so that its own Score replaces the day's best one from standingOn.
  return {
    TotalCount,
    List: List.map((answer) => ({ ...standingOn(user, dayjs(answer.BeginTime)), ...answer })),
  }
})

serve(dayPracticeApi.GetRanking, ({ data, page }) =>
  listOf(rankingOf(dayjs(data.RankingTime), data.PositionId), page),
)

serve(dayPracticeApi.GetMyRewardList, ({ user, data }) => {
  // The request counts months from 1, the Date constructor from 0.
  const month = dayjs(new Date(data.year, data.month - 1))
  const reward = (RuleType: string, day: Dayjs, Amount = 0) => ({
    DetailId: idOf(RuleType, dateText(day)),
    CreatTime: day.endOf('day').format('YYYY-MM-DD HH:mm'),
    RuleType,
    Amount,
  })
  // Full attendance is added last, so after the reversal below it leads the list, followed by the
  // days from newest to oldest. Entries without an amount are dropped.
  const rewards = [
    ...daysSoFar(month).map((day) => reward('DailyPracticeRank', day, standingOn(user, day).Amount)),
    reward(
      'DailyPracticeFullAttendance',
      month.endOf('month'),
      attendedFully(user, month) ? FULL_ATTENDANCE_REWARD : 0,
    ),
  ]
  return { List: rewards.filter(({ Amount }) => Amount).reverse() }
})
