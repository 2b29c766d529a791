/*
 * Answers the user's subject count with a fixed zero.
 */
import { subjectApi } from '../src/api/topics'
import { serve } from './frame'

serve(subjectApi.GetMySubjectCount, () => ({ TotalCount: 0 }))
