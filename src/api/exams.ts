import type { JudgeResult, QuestionList, StartedWork, Submission, WorkRef } from './answering'
import { endpoints, op } from './endpoint'
import type { ListResult, ModuleRef } from './records'

/** What a training class holds an exam for. */
export type ExamPurpose = 'Testing' | 'Graduation'

export type ArchiveState = 'Pass' | 'NoPass' | 'Secrecy'

/** The answer-show mode as lists give it. Judging replies give its name instead. */
export const ShowMode = { Secrecy: 0, OnlyScore: 1, Paper: 2 } as const

/** The bits of `RandomMode`. */
export const RandomMode = { None: 0, Question: 1, Option: 2 } as const

export const UNLIMITED_LEAVES = -1

export interface UserExamItem {
  ExamId: string
  ModuleId: ModuleRef
  ExamName: string
  /** "TheoryExam", "SimExam" or another type. */
  ExamType: string
  /** 0 is an exam, 1 a test. */
  ExamOrTest?: number
  IsLoop: boolean
  Reference?: string
  /** Minutes. */
  ExamTime?: number
  RemainTimes: number
  ExamTimes: number
  PassScore: number
  CompanyId: number
  StartTime: string
  EndTime?: string | null
  IsAllowJoin: boolean
  /** In the request's language. */
  NotAllowReason?: string
}

/** A learner's attempts at one exam, summed up. */
export interface ExamScores {
  StudyTimes: number
  MaxScore: number
  MinScore: number
  AvgScore: number
}

export interface ExamHistoryItem extends ExamScores {
  ExamId: string
  ModuleId: ModuleRef
  ProjectId?: string | null
  ExamName: string
  ExamOrTest?: number
  /** 1 is a closed-loop exam. */
  ExamMode?: number
  IsSim?: number
  IsPass?: boolean
  StartTime: string
  EndTime?: string | null
  TotalScore: number
  PassScore: number
  /** A `ShowMode`. */
  AnswerShowMode: number
}

export interface ExamAttempt {
  /** The attempt's `WorkId`. */
  ResultId: string
  FinalScore: number
  TotalScore: number
  BeginTime: string
  EndTime: string
  Terminal?: string
}

export interface ExamJoinInfo {
  ExamName: string
  /** Minutes. */
  ExamTime: number
  CompanyId: number
  StartTime: string
  EndTime: string
  LoopEnable: boolean
  ExamTimes: number
}

export interface ExamConfirmInfo {
  ExamId: string
  ExamName: string
  ExamType: string
  QuestionCount: number
  /** Seconds. */
  ExamTime: number
  MaxScore: number
  PassScore: number
  FaceEnable: boolean
  ProjectId: string
  Remark: string
  IsMustReadRemark: boolean
  MustReadSeconds: number
  /** The unfinished attempt, if there is one, and when it began. */
  WorkId?: string
  PrevStartTime?: string
  LoopCountLimit: number
  /** Seconds. */
  LoopTotalTimeLimit: number
  LoopMinScoreLimit: number
}

export interface ExamAnswerSettings {
  /** Seconds. */
  ExamTime: number
  MaxScore: number
  IsLoop: boolean
  FirstRate: number
  /** Despite its name, true forbids pasting. */
  CopyEnable: boolean
  RandomMode: number
  QuestionTypeOrder: (number | string)[]
  /** The leave limit. Without one, leaving never hands in. */
  MoveOutTimes?: number | null
  AlreadyMoveOutTimes: number
  FaceAuthAbnormal: number
  IsFaceAuth: boolean
  FaceAuthRandomEnable: boolean
  /** The server spells it so. */
  FaceAuthSumbitEnable: boolean
  AdvanceSubmitEnable: boolean
  ProjectId: string
}

export interface ExamProgress extends Submission {
  /** The leaves so far. */
  MoveOutTimes: number
  /** The failed face checks so far. */
  FaceAuthAbnormal: number
}

export interface NextExamInfo {
  ExamId: string
  IsLimitTime: boolean
  RemainTime: number
  RemainTimes: number
  IsPassMinScore: boolean
}

export interface ExamRef {
  ExamId: string
  ModuleId?: ModuleRef
}

export const theoryExamApi = endpoints('Examination/TheoryExamStudent/', {
  /** How many exams wait to be taken. */
  GetUserExamCount: op<void, number>(),
  GetUserExamList: op<
    { ExamName: string; ExpireEnable?: boolean; rand?: number },
    ListResult<UserExamItem>
  >(),
  /** Null for a learner outside the exam's scope. */
  StudentIsInExam: op<{ ExamId: string }, ExamJoinInfo | null>(),
  StudentJoinExam: op<{ ExamId: string }>(),
  GetTheoryExamConfirmInfo: op<ExamRef, ExamConfirmInfo>(),
  startExam: op<ExamRef, WorkRef>(),
  GetAnswerExamInfo: op<ExamRef & WorkRef, ExamAnswerSettings>(),
  GetExamQuestions: op<WorkRef, QuestionList>(),
  SaveExamState: op<ExamProgress, { RemainSecond: number }>(),
  SubmitExam: op<ExamProgress>(),
  GetJudgeState: op<WorkRef, JudgeResult & { ExamId: string }>(),
  GetNextExamInfo: op<ExamRef, NextExamInfo>(),
  GetExamQuestionResult: op<WorkRef, QuestionList>(),
  /** Starts a practice of an attempt's wrong questions; the next three take that practice's id. */
  GetWrongQuestionResult: op<WorkRef, StartedWork>(),
  SubmintStudy: op<Submission>(),
  GetStudyJudge: op<WorkRef, JudgeResult>(),
  GetStudyResult: op<{ ResultId: string }, QuestionList>(),
})

export const examHistoryApi = endpoints('Examination/TheoryExamHistory/', {
  GetExamHistoryList: op<
    { searchText: string; ArchieveState?: ArchiveState; rand?: number },
    ListResult<ExamHistoryItem>
  >(),
  getMyHistoryList: op<{ ExamId: string; IsSim: 0 | 1 }, ListResult<ExamAttempt>>(),
})
