import { endpoints, op } from './endpoint'
import type { Empty, ListResult } from './records'

/** The server spells it so: "ToAduit" waits for its review. */
export type FacePhotoAuditState = 'Pass' | 'Reject' | 'ToAduit'

export interface FacePhotoInfo {
  /** Empty until a photo has been approved. */
  FacePhotoId: string
  AuditState: FacePhotoAuditState
}

export interface FacePhotoAuditRecord {
  AuditId: string
  CreateTime: string
  UpdateTime: string | null
  AuditState: FacePhotoAuditState
  AuditorName: string
  NewPhotoId: string
  AuditMessage: string
}

export const facePhotoApi = endpoints('Common/FacePhoto/', {
  GetMyFacePhoto: op<Empty | void, FacePhotoInfo>(),
  GetMyAuditHistory: op<void, ListResult<FacePhotoAuditRecord>>(),
  UploadMyFacePhoto: op<{ Id: string }, boolean>(),
})

export type FaceCompareResult = 'OK' | 'Wait' | 'Error' | 'Fail' | 'NoTarget'

/** What a compare belongs to. */
export interface CompareSubject<Module = number> {
  ModuleId: Module
  ProjectId: string
  RecordId: string | null
}

export interface CompareReview {
  Reviewer: number | null
  ReviewTime: string | null
  /** 0 lets the learner through. */
  Review: number | null
}

export const faceCompareApi = endpoints('FaceCompare/Student/', {
  AddCompare: op<CompareSubject & { SourceId: string }, { Id?: string }>(),
  GetResult: op<{ Id: string }, { Result: FaceCompareResult; SimilarityRate: number }>(),
  /** The server spells it so. */
  GetResultLasSeconds: op<CompareSubject<string> & { LastSeconds: number }, { List?: CompareReview[] }>(),
  ChangeRecordId: op<{ CompareIds: string[]; RecordId: string }>(),
})
