import type { QuestionRecord } from './answering'
import { endpoints, op } from './endpoint'
import type { Empty, ListResult } from './records'

/** The server spells it so. */
export type PkMode = 'Normal' | 'Pratice'
export type PkStatus = 'Wait' | 'Start' | 'End' | 'Error' | 'NotReady'
export type PkResultState = 'Win' | 'Draw' | 'Lose'
export type PkEndState = 'Normal' | 'Runaway'
export type PkCombatShow = 'Classical' | 'RealCombat'

export interface PkPeriodItem {
  PeriodId: string
  DateStart: string
}

export interface PkPeriod extends PkPeriodItem {
  DateEnd: string
  /** Random battles a day; 0 or less is no limit. */
  TimesLimit: number
  /** The daily window, in seconds of the day. */
  StartTime: number
  EndTime: number
  QuestionNumber: number
  SecondLimit: number
  CombatShow: PkCombatShow
}

export interface PkGroupUser {
  UserId: number
  /** Below 0 while the user has none. */
  Combat: number
}

export interface PkTally {
  Count: number
  WinCount: number
}

export interface PkInfo {
  Period?: PkPeriod | null
  TodayCount: number
  Combat: PkGroupUser
  /** Null before the period's first battle. `Ranking` is 0 or less during the calibration. */
  UserInfo?: (PkTally & { Ranking: number }) | null
}

export interface PkJoinResult {
  Result: boolean
  /** Empty until a group is formed. */
  GroupId?: string
  Msg?: string
  /** Includes the asker. */
  WaitCount?: number
}

export interface PkUserAnswer {
  State: string
}

export interface PkBattleUser {
  UserId: number
  RightCount: number
  /** By question index; an entry exists once the player has answered. */
  AnswerList?: (PkUserAnswer | null)[]
}

export interface PkBattleState {
  Status: PkStatus
  CurrentIndex: number
  /** Left for the current question. */
  Seconds: number
  /** Has a `RightAnswer` once it is closed. */
  Question?: QuestionRecord | null
  Users?: PkBattleUser[]
}

export interface PkSubmission {
  GroupId: string
  QuestionIndex: number
  /** Letters joined by ";", in the order in which they were chosen. */
  Answer: string
}

interface PkScore {
  ResultState: PkResultState
  RightCount: number
  WrongCount: number
  Millisecond: number
  Combat: number
}

export interface PkUserResult extends PkScore {
  UserId: number
  EndState: PkEndState
  TmCount: number
  CombatChange: number
  /** The player's answer record. The server spells it so. */
  RecrodId: string
}

export interface PkRankItem extends PkGroupUser {
  Ranking: number
  Portrait: string
  Realname: string
  CompanyName: string
}

export interface PkRecordQuery {
  /** ISO 8601, in UTC. */
  PKTime: { Start: string; End: string }
  /** Won, lost, drawn, or null for all. */
  ResultState: 1 | -1 | 0 | null
}

export interface PkRecordItem {
  Mine: PkScore & { StartTime: string; EndTime: string; Integral?: number }
  Opponent: { UserId: number; CompanyId: number }
}

export interface PkTimedAnswer {
  Answer?: string
  Millisecond?: number
}

export interface PkAnswers {
  MyAnswer?: PkTimedAnswer | null
  OpponentAnswer?: PkTimedAnswer | null
}

export type PkAnswerRecord = QuestionRecord & PkAnswers

export interface PkPeriodRecord extends PkTally {
  PeriodId: string
  PeriodName: string
  Combat: number
}

export const pkApi = endpoints('UserPk/Student/', {
  JoinPk: op<{ Mode: PkMode }, PkJoinResult>(),
  EndJoin: op(),
  GetPKInfo: op<null, PkInfo>(),
  GetRankInfo: op<{ Id: string }, { List: PkRankItem[] }>(),
  GetCurrentState: op<{ Id: string; random: number }, PkBattleState>(),
  SubmitQuestion: op<PkSubmission>(),
  GetPKResult: op<{ Id: string }, ListResult<PkUserResult>>(),
  GetGroupUser: op<{ Id: string }, { List: PkGroupUser[] }>(),
  GetPKRecord: op<PkRecordQuery, ListResult<PkRecordItem>>(),
  GetAnswerResult: op<{ Id: string }, { List: PkAnswerRecord[] }>(),
  GetRankHistory: op<Empty, ListResult<PkPeriodRecord>>(),
  GetPeriodInfo: op<Empty, { List: PkPeriodItem[] }>(),
})
