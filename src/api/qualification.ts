import { endpoints, op } from './endpoint'

export const studentCourseApi = endpoints('JobQualification/StudentCourse/', {
  /** How many courses wait for the user's promise. */
  GetCountToBePromise: op<void, number>(),
})
