import type { PracticeJudgeResult, QuestionList, StartedWork, Submission, WorkRef } from './answering'
import { endpoints, op } from './endpoint'

export interface WeekInfo {
  /** A week belongs to the year and month of its Monday. */
  Year: number
  MonthOfYear: number
  WeekOfMonth: number
  Start: string
  /** The beginning of its last day. */
  End: string
  /** The `DateNumber` of the week's points. */
  DateStartDayNumber: number
}

export interface WeekPracticeWeek {
  WeekInfo: WeekInfo
  JoinState: 'Done' | 'Fail' | 'None' | 'Waiting' | 'Doing'
  /** The questions not yet answered right; -1 before the first attempt. */
  ErrorCount: number
}

export interface WeekPracticeMonth {
  WeekList: WeekPracticeWeek[]
}

export interface YearMonths {
  Year: number
  Months: number[]
}

export interface WeekRef {
  Year: number
  Month: number
  Week: number
}

export interface WeekPracticeStart extends StartedWork {
  StrategyId: string
}

export const weekPracticeApi = endpoints('Practice/WeekPracticeStudent/', {
  GetStudentWeekPracticeList: op<{ YearMonths: YearMonths[] }, { MonthList?: WeekPracticeMonth[] }>(),
  /** `r` is a random number. */
  ToStartAnswer: op<WeekRef & { r: number }, WeekPracticeStart>(),
  SubmitPractice: op<Submission & WeekRef & { StrategyId: string }>(),
  GetJudgeState: op<WorkRef, PracticeJudgeResult>(),
  GetPracticeResult: op<WorkRef, QuestionList>(),
})
