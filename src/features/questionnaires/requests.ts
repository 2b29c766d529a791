/*
 * Binds the survey endpoints to the shared request wrapper, so that the feature's callers use
 * these functions instead of the API object.
 */
import { surveyApi } from '@/api/questionnaires'
import { wrap } from '@/core'

export const getSurveyList = wrap(surveyApi.StudentGetSurveyList)
export const getSurvey = wrap(surveyApi.StudentGetSurveyQuestion)
export const submitSurvey = wrap(surveyApi.StudentSubimitAnswer)
export const getResultId = wrap(surveyApi.StudentGetResultId)
export const getSurveyResult = wrap(surveyApi.StudentGetSurveyResult)
export const getAnswerers = wrap(surveyApi.GetSubjectDetails)
