import { trainingClassApi } from '../src/api/classes'
import { serve } from './frame'

serve(trainingClassApi.GetClassCount, () => ({
  CanStudy: 0,
  Graduated: 0,
  AssessNumber: 0,
  AssessComplate: 0,
}))
