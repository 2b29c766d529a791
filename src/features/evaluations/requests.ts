/*
 * Passes the evaluation and class endpoints that this feature calls through `wrap`, so that its
 * other modules import ready request functions from one place.
 */
import { trainingClassApi } from '@/api/classes'
import { assessmentApi, assessmentFormApi } from '@/api/evaluations'
import { wrap } from '@/core'

export const getStudentAssessList = wrap(assessmentApi.GetStudentAssessList)
export const getMyTrainingClass = wrap(trainingClassApi.GetMyTrainingClass)
export const getAssess = wrap(trainingClassApi.GetAssess)
export const getEvaluationForm = wrap(assessmentFormApi.GetAssessmentResult)
export const saveEvaluationForm = wrap(assessmentApi.SaveAnswer)
