/*
 * Answers the study history of a course as one or two periods, the latest first. The older period
 * is made up from fixed times 380 days back; the current one comes from the user's study logs and
 * signed promise. Both are plain lists of records, so the handler can sum and split them in the
 * same way.
 */
import { jobQualificationApi as api, type PeriodRecord } from '../../src/api/qualification'
import { courses, studyLogsOf, type Course } from '../courses'
import { dateText, day, idOf, SECOND, serve, timeOf } from '../frame'
import type { Person } from '../stores'
import { promiseOf } from './promises'

/**
 * Null and missing figures count as 0, since promises and practices have no StudyTime. The older
 * period of an online course gives 1530 + 0 + 0 = 1530.
 */
const total = (records: PeriodRecord[], field: 'StudyTime' | 'TotalQuestionCount' | 'CorrectQuestionCount') =>
  records.reduce((sum, record) => sum + (record[field] ?? 0), 0)

/**
 * An offline course has no chapter to name and no time to count, so its study record has an import
 * result instead.
 */
function lastYear({ IsOffline, chapters, Name }: Course): PeriodRecord[] {
  const span = (from: string, to: string) => ({ BeginTime: day(-380, from), EndTime: day(-380, to) })
  const promise = { BeginTime: day(-380, '11:40'), StudyTime: null, IsPromised: true }
  if (IsOffline) return [{ ...span('09:00', '11:00'), StudyTime: null, ImportResult: 2 }, promise]
  const WareName = chapters[0]?.Name ?? Name
  return [
    { ...span('09:00', '09:26'), WareName, StudyTime: 1530 },
    { ...span('09:30', '09:38'), WareName, StudyTime: null, TotalQuestionCount: 8, CorrectQuestionCount: 7 },
    promise,
  ]
}

/**
 * A log holds its end and its length, so the start is reckoned back: 600 seconds logged at 10:00
 * began at 09:50.
 */
function thisYear(user: Person, course: Course): PeriodRecord[] {
  const studies = studyLogsOf(user, { projId: course.CourseId }).map(({ chapterId, seconds, time }) => ({
    BeginTime: dateText(timeOf(time) - seconds * SECOND),
    EndTime: time,
    WareName: course.chapters.find(({ WareId }) => WareId === chapterId)?.Name,
    StudyTime: seconds,
  }))
  const promise = promiseOf(user, course)
  return promise ? [...studies, { BeginTime: promise.time, StudyTime: null, IsPromised: true }] : studies
}

serve(api.GetCourseStudyPeriods, ({ user, data }) => {
  const course = courses.get(data)
  // The older period is never empty and comes first, so it has index 0 and the current one index
  // 1; the ids depend on this. Reversing comes last, to change the order shown but not the
  // numbers.
  return [lastYear(course), thisYear(user, course)]
    .filter((records) => records.length)
    .map((records, PeriodIndex) => ({
      Id: idOf('period', data, PeriodIndex),
      PeriodIndex,
      StudyTime: total(records, 'StudyTime'),
      TotalQuestionCount: total(records, 'TotalQuestionCount'),
      CorrectQuestionCount: total(records, 'CorrectQuestionCount'),
      StudyRecords: records.filter((record) => !record.TotalQuestionCount),
      PracticeRecords: records.filter((record) => record.TotalQuestionCount),
    }))
    .reverse()
})
