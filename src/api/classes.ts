import type { QuestionBankEntry } from './banks'
import { endpoints, op } from './endpoint'
import type { ExamPurpose, UserExamItem } from './exams'
import type { ListResult, ModuleRef } from './records'

export const CLASS_MODULE = 320101
/** Offline training projects. Without this module the app does not tell them from online classes. */
export const PROJECT_MODULE = 320501

export const SignupState = { Auditing: 1, Approved: 2, Rejected: 3 } as const

/** What every record of a class or a training project tells. */
export interface ClassFacts {
  ClassId: string
  ClassName: string
  /** "TrainingProject" is held offline; anything else is an online class. */
  TrainingType?: string
  /** The head teacher's user id. */
  Manager: number
  BeginTime?: string
  EndTime?: string
  /** Projects only: user ids joined by "|". */
  TeacherIds?: string | null
  Hours?: number | null
  TrainingPlace?: string | null
}

interface ProjectCosts {
  TrainCost?: number | null
  TravelExpense?: number | null
}

export interface TrainingClassItem extends ClassFacts {
  SignupBeginTime?: string
  SignupEndTime?: string
  /** A `SignupState`, among the learner's own classes. */
  SignupState?: number | string | null
  /** Among the classes open for sign-up: empty, or `SignupState.Rejected`. */
  State?: number | string | null
  IsAppoint?: boolean
  IsOpenClass?: boolean
  StudyProgress?: number
  IsRequireGraduation?: boolean
  IsGraduation?: boolean
  /** Where it may be studied: 1 PC, 2 app, 3 WeChat, joined by "|" or ",". */
  Terminals?: string | null
  SignupCount?: number
  IsLimitCount?: boolean
  LimitCount?: number
  AuditOpinion?: string | null
}

export interface ClassHistoryItem extends ClassFacts, ProjectCosts {
  CompanyId: number
  /** Hours. */
  ClassDuration?: number
  /** Seconds, both. */
  StudyTime?: number
  ValidTime?: number
  ClassHours?: number
  AvgScore?: number | null
  IsPass?: boolean
}

export interface ClassDetailBaseInfo extends ClassFacts {
  ModuleId: ModuleRef
  /** The main switch of the three checks: on entering a course, at random, and before a chapter practice. */
  IsOpenFaceDetect: boolean
  IsAuthStartStudy: boolean
  IsAuthStudying: boolean
  IsAuthTest: boolean
}

export interface ClassAssess {
  ToAssess: boolean
  /** The server spells `SatifyId` so; it names the form. */
  Assess?: { AssessId: string; SatifyId: string; AssessName: string; Enabled: boolean } | null
  WriteResult?: boolean | number
  WriteCount?: number
  /** The learner's answers: the evaluation is done once there are any. */
  AssessResult?: unknown[] | null
}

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

export interface ClassExamResults {
  Times?: number
  MaxScore?: number
  MinScore?: number
  AvgScore?: number
}

export interface ClassExamItem {
  Exam: UserExamItem & { MaxScore: number; AnswerShowMode: number; IsPass?: boolean; ProjectId?: string }
  Results?: ClassExamResults | null
}

export interface ClassTask {
  ClassTaskId: string
  Title: string
  EndTime: string
  Writeable: boolean
  /** The learner has handed it in. */
  IsWrite: boolean
  SubmitCount?: number
  StudentTaskId?: string | null
  StudentTaskCreateTime?: string | null
}

export interface StudentTask {
  ClassId: string
  TaskId: string
  TaskContent: string
  FileId: string[]
  Flag: 'Add'
}

/** The server spells the name and the extension so. */
export interface MaterialFile {
  FileId: string
  FiledName: string
  FiledType: string
  CreateTime: string
}

export interface Requirement {
  Enabled: boolean
  /** "LearningMinutes", "LearningProgress", "Assessment", or "Testing" or "Exam" with "AvgScore" or "MaxScore". */
  Type: string
  Name: string
  Value: number
  Unit: string
}

export interface RequireContent {
  GraduationRequires?: Requirement[] | null
  /** For sitting the final exam. */
  ExamRequires?: Requirement[] | null
  AssessmentRequires?: Requirement[] | null
}

/** Every `Progress` here is from 0 to 1. */
export interface ClassResultSummary {
  /** `Duration` is in seconds. */
  Contents?:
    { StageIndex: number; StageId: string; Duration: number; Summary?: { Progress: number } | null }[] | null
  LearningSummary?: { Summary?: { ValidMinutes: number; Progress: number } | null } | null
  TestSummary?: { Summary?: ClassExamResults | null } | null
  ExamSummary?: { Summary?: ClassExamResults | null } | null
  Tasks?: { IsComplete: boolean }[] | null
  Tests?: { Results?: ClassExamResults | null }[] | null
}

export interface ClassGroup {
  Name: string
  GraduationNum: number
  GroupNum: number
  Users: { StudentId: number; IsGraduation: boolean }[]
}

export interface ProjectCourse {
  CourseId: string
  PeriodId: string
  Name: string
  IsOffline?: boolean
  IsStudy?: boolean
  IsPass?: boolean
  IsPromised?: boolean
  /** User ids joined by ",". */
  TeacherIds?: string | null
  StartTime: string
  EndTime: string
  Hours?: number | null
  TrainingPlace?: string | null
  TrainingContent?: string | null
}

export interface TrainingProjectInfo {
  Info: ClassFacts & ProjectCosts
  Courses: ProjectCourse[]
}

interface ClassRef {
  ClassId: string
}

export const trainingClassApi = endpoints('TrainingClass/StudyClassStudent/', {
  GetClassCount: op<void, ClassCount>(),
  GetMyTrainingClass: op<{ ClassName?: string }, ListResult<TrainingClassItem>>(),
  GetSignupTrainingClass: op<{ ClassName?: string }, ListResult<TrainingClassItem>>(),
  SignupTrainingClass: op<ClassRef>(),
  CancelSignup: op<ClassRef>(),
  GetClassHistoryList: op<{ SearchText?: string }, ListResult<ClassHistoryItem>>(),
  /** Null for a class that is not the learner's. */
  GetClassDetailBaseInfo: op<ClassRef, ClassDetailBaseInfo | null>(),
  GetAssess: op<ClassRef, ClassAssess>(),
  GetStageContents: op<ClassRef, ListResult<ClassStage>>(),
  AddFaceAuthRecord: op<FaceAuthRecord, { Id: string }>(),
  GetQuestionBankList: op<{ Id: string }, ListResult<QuestionBankEntry>>(),
  GetMaterials: op<ClassRef, { Material?: MaterialFile[] | null }>(),
  GetExams: op<ClassRef & { ExamPurpose: ExamPurpose }, { List: ClassExamItem[] }>(),
  GetTask: op<ClassRef, { List: ClassTask[] } | null>(),
  /** `Id` is the hand-in's. */
  GetClassTask: op<
    ClassRef & { TaskId: string; Id: string },
    Pick<StudentTask, 'TaskContent' | 'FileId'> | null
  >(),
  AddClassTask: op<{ StudentTask: StudentTask }>(),
  GetResultSummary: op<{ Id: string }, ClassResultSummary>(),
  /** Null for a learner without a group. */
  GetGroup: op<ClassRef, ClassGroup | null>(),
})

export const classManageApi = endpoints('TrainingClass/StudyClassManage/', {
  GetRequires: op<{ Id: string }, { RequireContent?: RequireContent | null }>(),
})

export const trainingProjectApi = endpoints('TrainingClass/TrainingProjectStudent/', {
  GetInfo: op<string, TrainingProjectInfo>(),
})
