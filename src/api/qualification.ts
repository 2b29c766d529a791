import type { CourseSummary } from './courses'
import { endpoints, op } from './endpoint'
import type { ExamHistoryItem, ExamScores, UserExamItem } from './exams'
import type { MatrixCourseStudyState } from './island'
import type { ListResult } from './records'

/** A position qualification is a "job" on the wire. */
export interface QualificationJob {
  JobId: string
  JobName: string
}

export const JobState = { Learning: -1, InAudit: 0, Approved: 1, NotApproved: 2 } as const

export interface JobStateInfo {
  JobState: number
  /** The managers whose audit is awaited. */
  Auditors?: number[] | null
}

export interface JobAuditResult {
  /** 1 is approved, anything else is not. */
  AuditState: number
  Creator: number
  CreateTime: string
  AuditContent?: string | null
}

export interface WorkLicense {
  UserPhoto?: string | null
  Realname: string
  EmployeeNo?: string | null
  CompanyId: number
  PositionName?: string | null
  LicenseNo?: string | null
  JobName: string
  EffectiveDate?: string | null
  ApproverName: string
}

export type RequirementKind = 'Course' | 'Question' | 'Certificate' | 'Exam'

/** Requirements met and requirements set. A missing count is 0. */
export type JobCompliance = Partial<Record<`${'Finished' | 'Total'}${RequirementKind}Count`, number>>

/** All in per cent. */
export interface MatrixCompliance {
  MatrixName: string
  UserCourseProgress: number
  RequireCourseProgress: number
  UserQuestionProgress: number
  RequireQuestionProgress: number
}

export interface MatrixQuery {
  SearchText: string
  /** Null for all matrices of the job. */
  MatrixId: null
  JobId: string
}

export interface MatrixKnowledgeCourse extends CourseSummary {
  StudyState?: MatrixCourseStudyState
}

export interface MatrixKnowledgeQuestion {
  KnowledgeName: string
  TotalQuestionCount: number
  CorrectQuestionCount: number
  MatrixName: string
  PositionName: string
  /** The island's position template. */
  MatrixId: string
  PositionId: string
  NodeId: string
}

export const PositionCertificateState = {
  NotObtained: 0,
  Normal: 1,
  Expiring: 2,
  Expired: 3,
  PendingReview: 4,
  ReviewOverdue: 5,
} as const

export interface PositionCertificate {
  /** Empty while the learner holds none. */
  CertId?: string | null
  CertProjName: string
  CertTypeName: string
  CertCode?: string | null
  /** The start of validity, under either spelling. */
  StarTime?: string | null
  StartTime?: string | null
  EndTime?: string | null
  RecheckTime?: string | null
  IssuingAuthority?: string | null
  CurrentState: number
}

export interface ExamCompliance {
  IsReached: boolean
  /** The exams' own pass score is required, and not `ExamRequireScore`. */
  ExamRequirePass: boolean
  ExamRequireScore: number
}

export interface OfflineExam extends ExamScores {
  ExamName: string
  StartTime: string
  EndTime: string
  Location: string
}

export interface JobExams {
  UserExams?: UserExamItem[] | null
  ExamHistories?: ExamHistoryItem[] | null
  OfflineExams?: OfflineExam[] | null
}

export interface PeriodRecord {
  BeginTime: string
  EndTime?: string | null
  WareName?: string
  /** Seconds; null for an event that is no study. */
  StudyTime?: number | null
  TotalQuestionCount?: number
  CorrectQuestionCount?: number
  IsPromised?: boolean
  ImportResult?: unknown
}

export interface CourseStudyPeriod {
  Id: string
  PeriodIndex: number
  /** Seconds. */
  StudyTime: number
  TotalQuestionCount: number
  CorrectQuestionCount: number
  StudyRecords?: PeriodRecord[] | null
  PracticeRecords?: PeriodRecord[] | null
}

export interface CertificateRecordEntry {
  UpdateTime: string
  /** A headline, a full-width comma and the detail. */
  RecordText: string
}

export const jobQualificationApi = endpoints('JobQualification/Student/', {
  GetJobs: op<void, QualificationJob[]>(),
  GetJobState: op<string, JobStateInfo>(),
  GetJobAuditResults: op<string, JobAuditResult[]>(),
  GetJobWorkLicense: op<string, WorkLicense>(),
  GetJobCompliance: op<string, JobCompliance>(),
  GetMatrixCompliance: op<string, MatrixCompliance[]>(),
  /** Empty `States` keep all. */
  GetMatrixKnowledgeCourses: op<MatrixQuery & { States: number[] }, ListResult<MatrixKnowledgeCourse>>(),
  GetMatrixKnowledgeQuestions: op<MatrixQuery, ListResult<MatrixKnowledgeQuestion>>(),
  GetJobCertificates: op<string, PositionCertificate[]>(),
  GetExamCompliance: op<string, ExamCompliance>(),
  GetJobExams: op<{ JobId: string }, JobExams>(),
  /** Takes a course's id. */
  GetCourseStudyPeriods: op<string, CourseStudyPeriod[]>(),
  /** Takes a `CertId`. */
  GetCertificateRecords: op<string, CertificateRecordEntry[]>(),
})

export interface PromiseCourse {
  CourseId: string
  CourseName: string
  CourseCode: string
  IsOffline?: boolean
}

export const studentCourseApi = endpoints('JobQualification/StudentCourse/', {
  /** How many courses wait for the user's promise. */
  GetCountToBePromise: op<void, number>(),
  GetCoursesToBePromise: op<void, PromiseCourse[]>(),
  GetPromiseCourse: op<string, (PromiseCourse & { CourseContent?: string[] | null }) | null>(),
  // The server spells it so.
  SignPrimise: op<string[]>(),
})
