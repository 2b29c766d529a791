import { assessmentApi } from '../src/api/evaluations'
import { serve } from './frame'

serve(assessmentApi.GetStudentAssessList, () => ({ List: [], TotalCount: 0 }))
