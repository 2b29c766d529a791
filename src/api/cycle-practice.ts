/*
 * Types the server calls of a practice that runs in cycles within a month. The month's listing
 * supplies the cycle index and strategy id that starting needs, and the id of the started work
 * then leads through questions, submission, judging and results.
 */
import type { PracticeJudgeResult, QuestionList, QuestionRecord, Submission, WorkRef } from './answering'
import { endpoints, op } from './endpoint'

export type CycleState = 'Complete' | 'NoPass' | 'NoJoin' | 'NoStart'

export interface CyclePracticeInfo {
  /** Its index in the month. */
  Cycle: number
  /** Open today. */
  IsCurrent: boolean
  CycPracticeState: CycleState
  /** Its first and its last day. */
  StartTime: string
  EndTime: string
  Integral: number
  /**
   * Sent back when the cycle is started, together with `Cycle` as `CycleIndex`.
   */
  StrategyId: string
}

/** Four digits and two. */
export interface CycleMonth {
  Year: string
  Month: string
}

export interface MonthCycles {
  CyclePracticeInfos: CyclePracticeInfo[]
  PracticeTimes: number
  TotalIntegral: number
}

/**
 * The start reply is partial, so check that it names a work before asking for questions. `Submit`
 * takes the month as a number, the first two calls as text.
 */
export const cyclePracticeApi = endpoints('Practice/CyclePracticeStudent/', {
  GetMonthCycles: op<CycleMonth, MonthCycles>(),
  /** Also continues a work. */
  StartPractice: op<CycleMonth & { CycleIndex: number; StrategyId: string }, Partial<WorkRef>>(),
  GetQuestions: op<{ Id: string }, QuestionList>(),
  Submit: op<Submission & { UseSecond: number; MonthNumber: number; CycleIndex: number }>(),
  GetJudgeState: op<{ Id: string }, PracticeJudgeResult>(),
  GetResults: op<{ Id: string }, QuestionRecord[]>(),
})
