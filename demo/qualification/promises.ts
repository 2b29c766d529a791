/*
 * Keeps which user has signed the promise for which course, and answers the requests to count,
 * show and sign them. The count and the list both come from waitingFor, so they agree. Signing
 * adds a row here and sets the course record to finished, which takes the course off the waiting
 * list; the study history finds the row through promiseOf.
 */
import { MatrixCourseStudyState as State } from '../../src/api/island'
import { studentCourseApi } from '../../src/api/qualification'
import { courseId, courses, type Course, type CourseKey } from '../courses'
import { dateText, day, refuse, rows, serve } from '../frame'
import { courseRecords, courseStateOf } from '../island'
import { account, type Person } from '../stores'
import { coursesIn, jobsOf } from './jobs'

/**
 * A row has no id of its own; user and course together identify it.
 */
const promises = rows<{ userId: number; courseId: string; time: string }>(() => {
  const signed = (key: CourseKey, time: string) => ({
    userId: account('learner').UserId,
    courseId: courseId(key),
    time,
  })
  return [signed('extinguisher', day(-2, '10:30')), signed('induction', day(-40, '14:30'))]
})

export const promiseOf = (user: Person, { CourseId }: Course) =>
  promises.find(({ userId, courseId }) => userId === user.UserId && courseId === CourseId)

const waitingFor = (user: Person) =>
  coursesIn(user, jobsOf(user)).filter((course) => courseStateOf(user, course) === State.ToBePromise)

/**
 * The code follows the course's place among all courses: the first is KC-1001, the third KC-1003.
 * A course put in before others shifts their codes.
 */
const promiseCourse = (course: Course) => ({
  CourseId: course.CourseId,
  CourseName: course.Name,
  CourseCode: `KC-${1001 + courses.all().indexOf(course)}`,
  IsOffline: course.IsOffline,
})

serve(studentCourseApi.GetCountToBePromise, ({ user }) => waitingFor(user).length)

serve(studentCourseApi.GetCoursesToBePromise, ({ user }) => waitingFor(user).map(promiseCourse))

serve(studentCourseApi.GetPromiseCourse, ({ data }) => {
  const course = courses.get(data)
  return { ...promiseCourse(course), CourseContent: course.points }
})

serve(studentCourseApi.SignPrimise, ({ user, data }) => {
  for (const course of data.map(courses.get)) {
    // Must precede the state check: a signed course is finished and no longer waiting, so signing
    // it again would be refused instead of passed over.
    if (promiseOf(user, course)) continue
    if (courseStateOf(user, course) !== State.ToBePromise) refuse(`《${course.Name}》尚未学完`)
    const own = { userId: user.UserId, courseId: course.CourseId }
    promises.add({ ...own, time: dateText() })
    // The former record goes first, so that the user keeps a single record for the course.
    courseRecords.remove(({ userId, courseId }) => userId === own.userId && courseId === own.courseId)
    courseRecords.add({ ...own, state: State.Finished })
  }
})
