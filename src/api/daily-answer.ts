import type { PracticeJudgeResult, QuestionList, Submission, WorkRef } from './answering'
import { endpoints, op } from './endpoint'
import type { ListResult } from './records'

export const DayState = { NotAnswered: -1, Passed: 0, Rewarded: 1, Failed: 2 } as const

export interface DayAnswerInfo {
  /** "YYYY/MM/DD HH:mm:ss" */
  AnswerDate: string
  AnswerTimes: number
  /** The answers allowed that day. */
  TotalTimes: number
  Score?: number
  RankingNum?: number
  /** The learners ranked that day. */
  TotalNum?: number
  /** A `DayState`. */
  State: number
  /** The day's reward in yuan. */
  Amount?: number
  /** Every day of the record's month was passed. */
  MonthlyFullAttendance?: boolean
  /** No day of the record's week was answered. */
  WeeklyNotParticipating?: boolean
}

export interface DayHistoryFilter {
  /** 0 all, 1 passed, 2 failed. */
  State: number
  BeginTime?: string
  EndTime?: string
}

export interface DayAnswerHistoryItem {
  PassState: boolean
  BeginTime: string
  EndTime: string
  Score: number
  RankingNum: number
  TotalNum: number
}

export interface DayRankingItem {
  UserId: number
  Score: number
  RankingNum: number
}

export interface DayRewardItem {
  DetailId: string
  // The server spells it so.
  CreatTime: string
  RuleType: string
  /** In yuan. */
  Amount: number
}

export const dayPracticeApi = endpoints('Practice/DayPracticeStudent/', {
  /** The days of the month that holds the date. */
  GetAnswerDetail: op<{ Time: string }, { List: DayAnswerInfo[] }>(),
  GetPositionStrategyEnable: op<void, boolean>(),
  /** The question banks' `GetQuestionList` gives the work's questions. */
  ToStartAnswer: op<void, WorkRef>(),
  SubmitAnswer: op<Submission>(),
  GetJudgeState: op<WorkRef, PracticeJudgeResult>(),
  GetPracticeResult: op<WorkRef, QuestionList>(),
  GetAnswerHistory: op<DayHistoryFilter, ListResult<DayAnswerHistoryItem>>(),
  GetRanking: op<{ RankingTime: string; PositionId: string }, ListResult<DayRankingItem>>(),
  GetMyRewardList: op<{ year: number; month: number }, { List: DayRewardItem[] }>(),
})
