/*
 * Types the question bank requests and replies and gathers them as operations under one path, so a
 * caller gets both shapes from the operation it names. Starting a practice takes a
 * `PracticeSelection` and returns only a `PracticeId`; the questions come from a separate
 * operation.
 */
import type {
  JudgeResult,
  QuestionAnswerState,
  QuestionList,
  QuestionTypeInfo,
  Submission,
  WorkRef,
} from './answering'
import type { PropertySelection } from './categories'
import { endpoints, op } from './endpoint'
import type { GoodsInfo } from './purchase'
import type { ListResult } from './records'

export interface QuestionBank {
  QuestionBankId: string
  Name: string
  CompanyId: number
  Creator: number
  CreateTime: string
}

export type QuestionDifficulty = 'Easy' | 'LessEasy' | 'Normal' | 'LessHard' | 'Hard'

/** How many of a bank's questions have this type and were last answered so. */
export interface QuestionStatistic {
  /**
   * Taken from `QuestionTypeInfo`, so a change of the id's type there reaches these counts and
   * `PracticeSelection` too.
   */
  QuestionType: QuestionTypeInfo['QuestionTypeId']
  LastState: QuestionAnswerState
  Number: number
}

/**
 * Splits the count further: 3 "Easy" and 4 "Hard" entries of one type and state stand for 7
 * questions.
 */
export interface DifficultyStatistic extends QuestionStatistic {
  Difficult: QuestionDifficulty
}

export interface QuestionBankEntry {
  QuestionBank: QuestionBank
  GoodsInfo?: GoodsInfo | null
  HasCollection: boolean
  CollectionTime?: string
  Statistics?: QuestionStatistic[] | null
}

export interface QuestionBankListQuery {
  Search: { Property?: PropertySelection[]; Name?: string; IsCollected?: boolean }
  /** `Start` is the later of the two times. */
  CreateTimeRange?: { Start: string; End: string }
}

/** Null stands for "all". */
export interface PracticeSelection {
  QuestionBankId: string
  /** A typed number travels as text. */
  Number: number | string
  /**
   * This and the next two may be null but not left out, so a caller has to write null to skip a
   * filter.
   */
  QuestionType: QuestionStatistic['QuestionType'] | null
  Difficult: QuestionDifficulty | null
  LastState: QuestionAnswerState | null
  Keyword: string[]
}

export const questionBankApi = endpoints('Resource/QuestionBankStudent/', {
  GetList: op<QuestionBankListQuery, ListResult<QuestionBankEntry>>(),
  GetQuestionBankInfo: op<{ Id: string }, QuestionBank>(),
  GetQuestionStatistics: op<{ Id: string }, { List: DifficultyStatistic[] }>(),
  GetViewQuestionList: op<{ QuestionBankId: string }, QuestionList>(),
  CreatPractice: op<PracticeSelection, { PracticeId: string }>(),
  GetQuestionList: op<WorkRef, QuestionList>(),
  SubmintStudy: op<Submission>(),
  GetJudgeState: op<WorkRef, JudgeResult>(),
  GetStudyResult: op<{ ResultId: string }, QuestionList>(),
})
