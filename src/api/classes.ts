import { endpoints, op } from './endpoint'

export interface ClassCount {
  CanStudy: number
  Graduated: number
  AssessNumber: number
  /** The server spells it so. */
  AssessComplate: number
}

export const FaceCheckSource = { Enter: 1, Random: 2, Practice: 4 } as const
export type FaceCheckSource = (typeof FaceCheckSource)[keyof typeof FaceCheckSource]

export interface FaceAuthRecord {
  ClassId: string
  ContentId: string
  Source: FaceCheckSource
}

export const trainingClassApi = endpoints('TrainingClass/StudyClassStudent/', {
  GetClassCount: op<void, ClassCount>(),
  AddFaceAuthRecord: op<FaceAuthRecord, { Id: string }>(),
})
