import { endpoints, op } from './endpoint'

export interface ClassCount {
  CanStudy: number
  Graduated: number
  AssessNumber: number
  /** The server spells it so. */
  AssessComplate: number
}

export const trainingClassApi = endpoints('TrainingClass/StudyClassStudent/', {
  GetClassCount: op<void, ClassCount>(),
})
