import type { QuestionBankEntry } from './banks'
import type { MaterialFile } from './classes'
import { endpoints, op } from './endpoint'
import type { UserExamItem } from './exams'
import type { ListResult } from './records'

export const TOPIC_MODULE = 320202

export const LearningState = { NotStarted: 0, Learning: 1, Finished: 2 } as const
export const ExamState = { NotTaken: 0, Failed: 1, Passed: 2 } as const

/** The server calls a special topic a subject. */
export interface SubjectItem {
  SubjectId: string
  Name: string
  CompanyId: number
  BeginTime: string
  EndTime?: string | null
  LearningState?: number
  ExamState?: number
  HaveExam?: boolean
  /** 1 comes first, 0 waits for those that do; without a value a topic does neither. */
  IsPriority?: number | null
  IsGraduate?: boolean
}

export interface SubjectRequirement {
  Enabled: boolean
  Value?: number | null
}

export interface SubjectInfo extends Pick<SubjectItem, 'Name' | 'BeginTime' | 'EndTime'> {
  /** A user id. */
  Manager: number
  Remark?: string | null
  /** Despite its name, true forbids skipping: a stage opens once the one before it is complete. */
  IsSkipChapter?: boolean
  RequireContent?: {
    /** The average score. */
    ExamRequires?: SubjectRequirement[] | null
    /** The progress in per cent, then the minutes. */
    StudyRequires?: SubjectRequirement[] | null
  } | null
}

export interface SubjectStage {
  /** From 0. */
  StageIndex: number
  StageName: string
  /** From 0 to 100. */
  LearningProgress?: number
  UserChapters?: { CourseId: string }[] | null
}

export interface SubjectDetail {
  Info?: SubjectInfo | null
  /** Minutes. */
  LearningTime?: number | null
  /** From 0 to 1. */
  LearningProgress?: number | null
  ExamAvgScore?: number | null
  /** The server spells it so. */
  IsGradate?: boolean
  UserStageChapter?: SubjectStage[] | null
  QuestionBank?: unknown[] | null
  Material?: MaterialFile[] | null
}

export interface SubjectExamEntry {
  Exam: UserExamItem
  Results?: { WeekMaxScore?: number | null } | null
}

interface SubjectSearch {
  SearchText?: string
}

export const subjectApi = endpoints('Subject/SubjectStudent/', {
  GetMySubjectCount: op<void, { TotalCount: number }>(),
  GetMySubjects: op<SubjectSearch, ListResult<SubjectItem>>(),
  GetNoStartSubjects: op<SubjectSearch, ListResult<SubjectItem>>(),
  /** `RangTime`, which the server spells so, holds the first and the last day, or nothing. */
  GetHistorySubjects: op<SubjectSearch & { RangTime: string[] }, ListResult<SubjectItem>>(),
  GetSubject: op<{ Id: string }, SubjectDetail>(),
  GetQuestionBankList: op<{ Id: string }, ListResult<QuestionBankEntry>>(),
})

export const subjectExamApi = endpoints('Subject/StudentExam/', {
  GetExams: op<{ Id: string }, Partial<ListResult<SubjectExamEntry>>>(),
})
