import { endpoints, op } from './endpoint'
import type { ListResult } from './records'

export const assessmentApi = endpoints('TrainingAssess/AssessmentStudent/', {
  /** The server spells the flag in lower case; false asks for the open evaluations. */
  GetStudentAssessList: op<{ history: boolean }, ListResult<unknown>>(),
})
