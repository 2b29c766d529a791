import { endpoints, op } from './endpoint'
import type { ListResult } from './records'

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

/** A chapter of a stage. */
export interface StageContent {
  /** The `CoursewareId` of a chapter of the class's study project. */
  CourseOrWareID: string
  CourseName: string
  OrderIndex: number
  LearningProgress: number
}

export interface ClassStage {
  StageId: string
  /** From 0. */
  StageIndex?: number
  StageName: string
  ExamId?: string | null
  ExamInfo?: { IsLoop: boolean } | null
  /** From 0 to 100. */
  LearningProgress?: number
  IsPass?: boolean
  /** The next stage opens only when this one's exam is passed. */
  IsPassToNext?: boolean
  IsNotAllowSkip?: boolean
  Content?: StageContent[] | null
}

export const trainingClassApi = endpoints('TrainingClass/StudyClassStudent/', {
  GetClassCount: op<void, ClassCount>(),
  GetStageContents: op<{ ClassId: string }, ListResult<ClassStage>>(),
  AddFaceAuthRecord: op<FaceAuthRecord, { Id: string }>(),
})
