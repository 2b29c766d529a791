/*
 * Answers what the app asks about points: today's against the daily limits, a month's by task,
 * half-year milestones and weekly goals. Nearly all figures are summed anew from the stored grants
 * through `pointsOf`, `grantsOf` or `standings`, over a span of time chosen by the helpers here.
 * Only the reply for courseware also counts study time, which it turns into points by the minute.
 */
import dayjs from 'dayjs'
import {
  milePostApi,
  studyTaskApi,
  weeklyCompletionApi,
  weeklyRequirementApi,
  type PointsMonth,
} from '../src/api/points'
import { creditedSeconds } from './courses/progress'
import { DAILY_EXAM_POINTS, DAILY_STUDY_POINTS } from './courses/studyPoints'
import { dateText, DAY, dayNumber, idOf, listOf, mondayOf, now, refuse, SECOND, serve, timeOf } from './frame'
import { spanOf, standings } from './ranking/standings'
import { DAILY_TASKS, grantsOf, people, pointsOf, TASK_NAMES, works, type Person } from './stores'

serve(studyTaskApi.GetEnabledTaskType, () => ({
  List: [
    'ResourceCourseStudy',
    'RescourceCourseExam',
    'ResourceQuestionQuestionbank',
    'ExaminationFormalExam',
    'TrainSubjectFormalExam',
    'PracticePointAnswer',
    'PracticeWeekPractice',
    'PracticeCyclePractice',
    'IslandResourceQuestion',
  ],
}))

serve(studyTaskApi.GetRecordIntegral, ({ user, data }) => {
  const work = works.byId(data.RecordId)
  // Null tells that the work is submitted but its points are not settled yet, unlike 0, which is a
  // result.
  if (work?.submittedAt && !work.settled) return null
  return { Integral: data.RecordId ? pointsOf(user, { recordId: data.RecordId }) : 0 }
})

/**
 * Tasks outside the daily list have limits too: one for course study, and the exam limit for
 * whatever else is asked.
 */
const limitOf = (task: string) =>
  DAILY_TASKS.find(([module]) => module === task)?.[1] ??
  (task === 'TrainSubjectFormalLearning' ? DAILY_STUDY_POINTS : DAILY_EXAM_POINTS)
const earnedToday = (user: Person, task: string) =>
  Math.min(pointsOf(user, { task, ...spanOf('day') }), limitOf(task))
/**
 * Month counts from 1 but Date counts from 0, so Month 3 becomes 2, which is March.
 */
const monthOf = ({ Year, Month }: PointsMonth) => spanOf('month', new Date(Year, Month - 1))

serve(studyTaskApi.GetShowInfo, ({ user }) => ({
  List: DAILY_TASKS.map(([ModuleId, IntegralLimit, Description]) => ({
    ModuleId,
    Name: TASK_NAMES[ModuleId]!,
    Description,
    IntegralHave: earnedToday(user, ModuleId),
    IntegralLimit,
  })),
}))

serve(studyTaskApi.GetTodayIntegral, ({ user }) => ({ Integral: pointsOf(user, spanOf('day')) }))

serve(studyTaskApi.GetTaskIntegralInfo, ({ user, data }) => ({
  Integral: earnedToday(user, data.TaskType),
  MaxIntegral: limitOf(data.TaskType),
}))

serve(studyTaskApi.GetCoursewareRemainIntegral, ({ user, data }) => {
  // Time is held between 0 and the courseware's length, then cut to full minutes, each worth a
  // point.
  const minutes = (seconds: number) => Math.floor(Math.min(Math.max(seconds, 0), data.Duration) / 60)
  const credited = creditedSeconds(user, { projId: data.ProjId, chapterId: data.WareId })
  const today = earnedToday(user, data.TaskType)
  // With a Duration of 600, 250 seconds credited and a StudyTime of 100, 10 - 4 = 6 points remain
  // and 4 - 2 = 2 are new. Cutting before subtracting matters: 100 seconds alone would give 1, and
  // the minute begun in an earlier session would be lost. The day's limit and today's points then
  // cap the two figures.
  return {
    RemainIntegral: Math.min(minutes(data.Duration) - minutes(credited), limitOf(data.TaskType) - today),
    CurrentIntegral: Math.min(minutes(credited) - minutes(credited - data.StudyTime), today),
  }
})

serve(studyTaskApi.GetIntegralTaskType, () => ({
  List: Object.entries(TASK_NAMES).map(([TaskType, TaskName]) => ({ TaskType, TaskName })),
}))

serve(studyTaskApi.GetUserTypeStatistics, ({ user, data }) => {
  const month = monthOf(data)
  // A set, because a task may have many grants in the month but gets one row with their sum.
  const tasks = new Set(grantsOf(user, month).map(({ task }) => task))
  return {
    List: [...tasks].map((task) => ({ TaskType: task, Integral: pointsOf(user, { task, ...month }) })),
  }
})

serve(studyTaskApi.GetDetail, ({ user, data }) => {
  const { from, to } = monthOf(data)
  // Grants are read without a span, since the month can only be told after a week's points have
  // moved to their Monday. A weekly grant on Wednesday the 2nd belongs to Monday the 30th, in the
  // month before.
  const entries = grantsOf(user, { task: data.TaskType }).map(({ task, points, title, time }) => ({
    CreatTime: time,
    TaskName: TASK_NAMES[task] ?? '',
    Integral: points,
    ProjectName: title,
    // A week's points count for its Monday, and so for that Monday's month.
    DateNumber: dayNumber(task === 'PracticeWeekPractice' ? mondayOf(time) : time),
  }))
  return {
    List: entries.filter(({ DateNumber }) => dayNumber(from) <= DateNumber && DateNumber < dayNumber(to)),
  }
})

// The milestones are the half-years since the first of last year.
serve(milePostApi.GetMilePost, ({ user }) => {
  const first = dayjs(now()).subtract(1, 'year').startOf('year')
  // Newest first. In March the start 18 months on, this July, is still ahead and is filtered out,
  // which leaves three.
  const starts = [18, 12, 6, 0].map((months) => first.add(months, 'month'))
  return {
    List: starts
      .filter((start) => start.isBefore(now()))
      .map((start) => {
        // The end is the start of the next half-year; the reply shows it one second earlier, so
        // that neighbours don't overlap.
        const span = { from: dateText(start), to: dateText(start.add(6, 'month')) }
        return {
          ...standings('Integral', span).find(({ UserId }) => UserId === user.UserId)!,
          Id: idOf('milestone', span.from),
          Name: `${start.year()}年${start.month() ? '下' : '上'}半年`,
          BeginTime: span.from,
          EndTime: dateText(timeOf(span.to) - SECOND),
        }
      }),
  }
})

const WEEKLY_GOAL = 30
/**
 * Integral is the bound a week's points must stay under to be listed. With 0, no total of zero or
 * more is.
 */
const REQUIREMENTS = [
  { Id: idOf('requirement', 'goal'), Name: '未达30分', Integral: WEEKLY_GOAL },
  { Id: idOf('requirement', 'least'), Name: '未达15分', Integral: 15 },
  { Id: idOf('requirement', 'exempt'), Name: '免考核', Integral: 0 },
]
/** A new employee is not exposed, until this Friday. */
const isProtected = (user: Person) => user.Username === 'newcomer'
const weeksAgo = (weeks: number) => spanOf('week', now() - weeks * 7 * DAY)

serve(weeklyRequirementApi.GetRequirements, () => ({ List: REQUIREMENTS }))

serve(weeklyRequirementApi.GetExpireWeekDay, ({ user }) => (isProtected(user) ? 5 : -1))

serve(weeklyCompletionApi.GetCurrentCompletion, ({ user }) => ({
  UserIntegral: pointsOf(user, weeksAgo(0)),
  RequiredIntegral: WEEKLY_GOAL,
}))

serve(weeklyCompletionApi.GetUncompletions, ({ data, page }) => {
  const requirement = REQUIREMENTS.find(({ Id }) => Id === data) ?? refuse('达标要求不存在', 'NotFound')
  // Looks at last week, as the current one can still be made up.
  const below = standings('Integral', weeksAgo(1))
    .filter(({ UserId, Integral }) => Integral < requirement.Integral && !isProtected(people.get(UserId)))
    .map(({ UserId, CompanyId, Integral }) => ({ UserId, CompanyId, UserIntegral: Integral }))
  return listOf(below, page)
})

function completion(user: Person, weeks: number) {
  const span = weeksAgo(weeks)
  // A week belongs to the year and month of its Thursday.
  const thursday = dayjs(span.from).add(3, 'day')
  // Thursday also settles the edges of the year: a week from Monday, December 30 has its Thursday
  // on January 2, so it is week 0 + 1 = 1 of the new year.
  const UserIntegral = pointsOf(user, span)
  return {
    WeekIdx: -weeks,
    Week: {
      Year: thursday.year(),
      MonthOfYear: thursday.month() + 1,
      WeekOfYear: thursday.diff(thursday.startOf('year'), 'week') + 1,
      Start: span.from,
      End: dateText(timeOf(span.to) - SECOND),
    },
    UserIntegral,
    IsComplete: UserIntegral >= WEEKLY_GOAL,
  }
}

serve(weeklyCompletionApi.GetCompletions, ({ user, data: { StartDate, EndDate }, page }) => {
  // Starts at 1, so the running week is left out and the newest full week comes first.
  const weeks = Array.from({ length: 52 }, (_, index) => completion(user, index + 1))
  return listOf(weeks, page, {
    // A week is kept if it overlaps the range even by a day; a missing date leaves that side open.
    Week: ({ Start, End }) =>
      (!StartDate || timeOf(End) >= timeOf(StartDate)) && (!EndDate || timeOf(Start) <= timeOf(EndDate)),
  })
})
