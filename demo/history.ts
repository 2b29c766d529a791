/*
 * Serves a user's archived training hours as totals from January up to the month asked for.
 * hoursUpTo adds two sources: made-up past hours from `archived`, and what the demo's own records
 * show, from creditedSeconds and the works handed in. The made-up part is drawn from sequences
 * named by user, year, month and kind, so repeated requests agree and a later month's total
 * contains the earlier one's.
 */
import {
  archivesManageApi,
  archivesUserApi,
  CreditResource,
  historyYearsApi,
  type ArchiveHours,
} from '../src/api/history'
import { creditedSeconds } from './courses'
import { dateText, now, seededRandom, serve } from './frame'
import { works, type Person } from './stores'

const MINUTES_PER_HOUR = 45
const ANSWERS_PER_HOUR = 30

const thisYear = () => new Date(now()).getFullYear()

/** What the archive held before the demo's own records begin: some hours in every month that is over. */
function archived(user: Person, year: number, month: number, kind: string, most: number) {
  // getMonth counts from 0 and so equals the number of months already over: in March it is 2, and
  // asking for month 3 of this year covers two months.
  const over = year < thisYear() ? month : Math.min(month, new Date(now()).getMonth())
  // Drawn in quarter hours: with `most` at 3, `int` gives 0 to 12, which is 0 to 3 hours a month.
  const months = Array.from({ length: over }, (_, i) =>
    seededRandom(user.UserId, year, i, kind).int(0, most * 4),
  )
  return months.reduce((sum, quarters) => sum + quarters / 4, 0)
}

function hoursUpTo(user: Person, year: number, month: number): ArchiveHours {
  // `month` counts from 1 but Date from 0, so 3 for March gives 1 April, the exclusive end.
  const [start, end] = [new Date(year, 0).getTime(), new Date(year, month).getTime()]
  const studied = creditedSeconds(user, { from: dateText(start), to: dateText(end) }) / 60 / MINUTES_PER_HOUR
  const right = works
    .submittedBy(user)
    .filter(({ submittedAt = 0 }) => submittedAt >= start && submittedAt < end)
    .reduce((sum, work) => sum + (work.judgeResult().StateNumber?.Right ?? 0), 0)
  const past = (kind: string, most: number) => archived(user, year, month, kind, most)

  // Only the first tag gets the demo's own records, so that they count once in StudyHours: 90
  // minutes make 2 hours, 15 right answers half an hour.
  const Study = ['安全培训', '岗位技能', '通用素养'].map((TagName, i) => ({
    TagName,
    List: [
      { ProjType: 'Course', Hours: past(`${TagName} courses`, 3) + (i ? 0 : studied) },
      { ProjType: 'SimExercise', Hours: past(`${TagName} simulation`, 1) },
      { ProjType: 'Question', Hours: past(`${TagName} questions`, 2) + (i ? 0 : right / ANSWERS_PER_HOUR) },
    ],
  }))
  // The same arguments give the same figure, so ExternalSystemHours equals the remote part of
  // TrainingHours.
  return {
    TrainingHours: past('classroom', 6) + past('remote', 2),
    ExternalSystemHours: past('remote', 2),
    StudyHours: Study.flatMap(({ List }) => List).reduce((sum, { Hours }) => sum + Hours, 0),
    Study,
  }
}

serve(historyYearsApi.GetYearList, () => ({ YearList: [0, 1, 2].map((back) => thisYear() - back) }))

serve(archivesUserApi.GetMonthDataByMonth, ({ user, data: { Year, Month, IsSum } }) => ({
  ThisData: hoursUpTo(user, Year, Month),
  LastData: IsSum || Month === 1 ? null : hoursUpTo(user, Year, Month - 1),
}))

serve(archivesManageApi.GetCreitHoursPrecept, () => ({
  Precept: [
    {
      ResourceType: CreditResource.course,
      Modules: ['Course'],
      CalculatePattern: 1,
      CalculateValue: MINUTES_PER_HOUR,
    },
    { ResourceType: CreditResource.question, CalculatePattern: 2, CalculateValue: ANSWERS_PER_HOUR },
    { ResourceType: CreditResource.simulation, CalculatePattern: 1, CalculateValue: MINUTES_PER_HOUR },
  ],
}))
