import { endpoints, op } from './endpoint'
import type { AnswerShowMode, JudgeState } from './records'

export type QuestionBaseType =
  'Judgment' | 'SingleChoose' | 'MultipleChoose' | 'FillInTheBlanks' | 'Essay' | 'Combo'

export type QuestionAnswerState = 'OnJudge' | 'Wrong' | 'Right' | 'NoAnswer' | 'NoNeed'

export interface QuestionBasicInfo {
  /** Names the question in answers, collections and error reports. */
  QuestionRecordId: string
  QuestionType: number | string
  QuestionScore: number
  /** Its id in the question pool. */
  QuestionId: number | string
}

export interface QuestionContent {
  /** With inline markers; each blank is "___". */
  Title: string
  BaseType: QuestionBaseType
  /** The option texts joined by ";". The first is A. */
  Options?: string
  /** The file id of one attachment. */
  Files?: string
}

export interface UserAnswer {
  QuestionRecordId: string
  /** Sorted option letters or the texts of the blanks, joined by ";"; for an essay, the text itself. */
  Answer?: string
  AnswerFile?: string
  IsMark?: 0 | 1
  Done?: boolean
}

export interface RightAnswer {
  Answer: string
  Keyword?: string
  Analysis?: string
}

export interface QuestionRecord {
  QuestionBasicInfo: QuestionBasicInfo
  Question: QuestionContent
  UserAnswer?: UserAnswer | null
  RightAnswer?: RightAnswer | null
  AnswerState?: { AnswerState: QuestionAnswerState; Score?: number | null } | null
  /** The sub-questions of a "Combo"; they have none of their own. */
  Children: QuestionRecord[]
}

export interface QuestionList {
  List: QuestionRecord[]
}

export interface WorkRef {
  WorkId: string
}

/** The reply of the modules whose start call brings the questions along. */
export interface StartedWork extends WorkRef {
  QuestionList: QuestionRecord[]
}

export interface Submission extends WorkRef {
  Answers: UserAnswer[]
}

export interface JudgeProgress {
  State: JudgeState
  /** The reason, when the state is "Error". */
  Message?: string
}

export interface JudgeResult extends JudgeProgress {
  StateNumber?: { Right?: number; Wrong?: number; NoAnswer?: number }
  UserScore?: number
  UseSecond?: number | null
  AnswerShowMode?: AnswerShowMode | null
}

/** How breakthrough, week practice, cycle practice and the daily answer report a judging. */
export interface PracticeJudgeResult extends JudgeProgress {
  RightCount?: number
  ErrorCount?: number
  TotalCount?: number
  UserScore?: number
  /** Breakthrough only; 0 is failed. */
  IsPass?: number
}

export interface QuestionTypeInfo {
  QuestionTypeId: number
  Name: string
  BaseType: QuestionBaseType
}

export const questionTypeApi = endpoints('Resource/QuestionTypeShow/', {
  GetQuestionType: op<{ Id: number } | number, QuestionTypeInfo>(),
  GetAllCanUsedType: op<void, { List: QuestionTypeInfo[] }>(),
})
