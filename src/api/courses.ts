import type { JudgeResult, QuestionList, Submission, WorkRef } from './answering'
import type { PropertySelection } from './categories'
import { endpoints, op } from './endpoint'
import type { Empty, ListResult, ModuleRef } from './records'

export interface CourseSummary {
  CourseId: string
  Name?: string
  /** What other modules' lists call the name. */
  CourseName?: string
  Remark?: string | null
  Grade?: number
  CommentCount?: number
  CoverFileId?: string | null
  IsOffline?: boolean | number
  IsPrivacy?: boolean | number
  PeriodId?: string | null
  /** Seconds. */
  Duration?: number
  CollectTime?: string | null
}

export interface CourseListQuery {
  Company?: number
  IsFavorite?: boolean
  /** The server spells it so. */
  IsSutdy?: boolean
  Search: { Name?: string; Property?: PropertySelection[]; IsCollected?: boolean }
  IsOffline?: boolean
  /** Directed learning: only what suits the user's position. */
  TagEnable?: boolean
  CreateDays?: number | null
}

export const courseApi = endpoints('Resource/CourseStudent/', {
  GetList: op<CourseListQuery, ListResult<CourseSummary>>(),
  /** The course id itself is the `Data`. */
  CheckStudy: op<string, { IsStudy: boolean; ErrorType?: string }>(),
})

/** What is studied: a course, a special topic or a training class. */
export interface StudyTarget {
  ProjType: ModuleRef
  ProjId: string
  /** A course's period. */
  Proj2Id: string | null
}

/** One chapter. Its times are seconds. */
export interface StudyWare {
  WareId: string
  CoursewareId: string
  Fid: string
  Name: string
  FileName?: string
  ResType: number
  Duration: number
  /** May exceed `Duration`. */
  AlreadyStudyTime: number
  /** Credited in the current log. */
  CurrentStudySeconds?: number
  CoverFileId?: string | null
  /** The entry page of a web courseware, URI-encoded. */
  Start?: string | null
  OrderIndex: number
  QuestionCount: number
  Progress: number
  /** A simulation, which only a computer can run. */
  IsSim?: boolean
}

export interface StudyProject {
  Name: string
  Evaluation: number
  StudyUserCount: number
  /** Seconds, despite the name. */
  TotalMinute: number
  /** Seconds, despite the name. */
  DoneMinute: number
  WareCount: number
  IsForceOrder: boolean
  WareList: StudyWare[]
}

export const StudyStatus = { Playing: 1, Paused: 2, Ended: 3 } as const
export type StudyStatus = (typeof StudyStatus)[keyof typeof StudyStatus]

export interface StudyLogRef extends StudyTarget {
  WareId: string
  LogId: string
  /** The check that the server last demanded in this log, or 0. */
  VerifyKey: number
}

export interface StudyLogSave extends StudyLogRef {
  /** The seconds since the previous save. They belong to the status of that save, not of this one. */
  Timed: number
  StudyStatus: StudyStatus
}

export interface SaveStudyLogReply {
  VerifyKey: number
  IsVerify?: boolean
  IsVerifyFace?: boolean
  /** A check was not answered in time, and the log counts no more. */
  VerifyTimeout?: boolean
}

/** The `Data` of a refused study request. */
export interface StudyRefusal {
  ErrorCode?: 'Kick' | 'NoAccess' | 'OnHook' | 'Error'
}

export const coursewareStudyApi = endpoints('Resource/CoursewareStudy/', {
  GetStudyProject: op<StudyTarget, StudyProject>(),
  StartStudy: op<StudyTarget & { WareId: string }, { LogId: string }>(),
  SaveStudyLog: op<StudyLogSave, SaveStudyLogReply | null>(),
  Deblocking: op<StudyLogRef, { IsOk: boolean; Retry?: SaveStudyLogReply | null }>(),
})

/** A definition of a video, a page of a document, or a web address. */
export interface CoursewareItem {
  Name: string
  Url: string
  /** A page's thumbnail. */
  MinUrl?: string | null
}

export interface CoursewareFileInfo {
  /** 1 once the file can be played. */
  ConvertState: number
  Languages?: { Name: string; Items?: CoursewareItem[] | null }[] | null
  Fid?: string
  FName?: string
  CoverFileId?: string | null
}

/** Below the file server's address. */
export const SCORM_VIEWER = 'Moudle/Vexlorandum/Student/ScormViewer.aspx'

export const coursewareUploadApi = endpoints('Resource/CoursewareUpload/', {
  /** The address comes URI-encoded. */
  GetUrlCoursewareAddress: op<{ Id: string }, string>(),
})

export const customerConfigApi = endpoints('Resource/CustomerConfig/', {
  /** The server spells the field so. */
  GetCurrentCustomerConfig: op<Empty, { IntegralDetailEnbale?: boolean }>(),
})

export interface LearningNote {
  Id: string
  Creator: number
  CreateTime: string
  Content: string
  WareName: string
}

export interface NewLearningNote {
  Content: string
  CoursewareId: string
  IsPublic: 1
  ModuleId: number
  ProjId: string
  /** "From course《…》", in the writer's language. */
  ProjName: string
  WareId: string
  WareName: string
}

export interface CourseNoteRecord {
  RecordId: string
  Creator: number
  CreateTime: string
  ContentText: string
  /** The `ProjName` that the note was saved with. */
  CourseName?: string | null
  ChapterName?: string | null
  WareName?: string | null
}

export interface CourseNoteFilter {
  IsCurPeople: boolean
  CourseId: string[] | null
}

export const learningNoteApi = endpoints('Resource/CoursewareStudent/', {
  GetLearningNotesList: op<{ CoursewareId: string; IsMy: boolean }, ListResult<LearningNote>>(),
  SaveLearningNotes: op<NewLearningNote, boolean>(),
  DeleteLearningNotes: op<{ Id: string }>(),
  GetCourseNotes: op<
    CourseNoteFilter & { SearchText: string; ChapterIds: string[] },
    ListResult<CourseNoteRecord>
  >(),
})

export interface GradeTarget {
  ModuleId: number
  ProjectId: string
}

export interface Grade {
  Explain: string
  /** In half stars; 0 is not rated. */
  Score: number
}

export interface GradeRecord extends Grade {
  Creator: number
  CreateTime: string
}

export const gradeApi = endpoints('Evaluation/Grade/', {
  GetList: op<GradeTarget & { OnlyContent: boolean }, ListResult<GradeRecord>>(),
  GetMy: op<GradeTarget, GradeRecord | null>(),
  SaveRecord: op<GradeTarget & Grade, boolean>(),
})

export const PracticeMode = { ChapterReview: 0, CourseExam: 1 } as const
export type PracticeMode = (typeof PracticeMode)[keyof typeof PracticeMode]

export interface CoursewarePracticeRequest {
  ModuleId: number
  ProjId: string
  Proj2Id: string | null
  /** A chapter review only, as is `ShowTitle`. */
  WareId?: string
  Number: number
  ShowTitle?: string
  Mode: PracticeMode
  TagEnable: boolean
}

export interface PracticeSum {
  Num: number
  RightNum: number
  AllNum: number
  /** From 0 to 1. */
  RightProportion: number
}

export const coursewarePracticeApi = endpoints('Resource/CoursewareQuestionPractice/', {
  /** The server spells it so. */
  CreatPractice: op<CoursewarePracticeRequest, { PracticeId: string }>(),
  GetPracticeQuestionCount: op<CoursewarePracticeRequest, number>(),
  /** The course id itself is the `Data`. The reply is the exam attempts left today, -1 for no limit. */
  GetPracticeRemain: op<string, number>(),
  GetQuestionList: op<WorkRef, QuestionList>(),
  SubmitStudy: op<Submission>(),
  GetJudgeState: op<WorkRef, JudgeResult>(),
  GetStudyResult: op<{ ResultId: string }, QuestionList>(),
  /** The last two keys begin with a small letter on the wire. */
  GetSum: op<
    { Mode: PracticeMode; ModuleId: ModuleRef; projId: string; proj2Id: string | null },
    PracticeSum
  >(),
})
