/*
 * Answers the survey count with 0 for every user.
 */
import { surveyApi } from '../src/api/questionnaires'
import { serve } from './frame'

serve(surveyApi.StudentGetSurveyCount, () => 0)
