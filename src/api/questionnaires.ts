import { endpoints, op } from './endpoint'
import type { Empty } from './records'

export const surveyApi = endpoints('Evaluation/Evaluate/', {
  /** How many questionnaires wait to be filled in. */
  StudentGetSurveyCount: op<Empty, number>(),
})
