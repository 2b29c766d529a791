import { day } from '../frame'
import { grantPoints, pointsOf, type Person } from '../stores'
import { creditedSeconds, projectOf, type StudyLog } from './progress'

/** What study may earn in a day, and what course exams may. */
export const DAILY_STUDY_POINTS = 20
export const DAILY_EXAM_POINTS = 10

export const pointsToday = (user: Person, task: string) => pointsOf(user, { task, from: day(0) })

/** Each whole minute of a chapter earns one point, once. */
export function grantStudyPoints(user: Person, { module, projId, chapterId, seconds }: StudyLog) {
  const { Name, chapters, task = 'ResourceCourseStudy' } = projectOf(user, module, projId)
  const duration = chapters.find(({ WareId }) => WareId === chapterId)?.Duration ?? 0
  const minutes = (credited: number) => Math.floor(Math.min(credited, duration) / 60)
  const total = creditedSeconds(user, { projId, chapterId })
  for (let minute = minutes(total - seconds) + 1; minute <= minutes(total); minute++) {
    if (pointsToday(user, task) < DAILY_STUDY_POINTS)
      grantPoints(user, { task, points: 1, title: Name, recordId: `${projId}/${chapterId}/${minute}` })
  }
}
