import { endpoints, op } from './endpoint'
import type { Empty, ListResult } from './records'

export interface PointsTaskInfo {
  /** Leaf name of the module that earns the points. */
  ModuleId: string
  Name: string
  Description: string
  IntegralHave: number
  IntegralLimit: number
}

export interface PointsTaskType {
  TaskType: string
  TaskName: string
}

export interface PointsTypeStatistic {
  TaskType: string
  Integral: number
}

export interface PointsDetailEntry {
  // The server spells it so.
  CreatTime: string
  TaskName: string
  Integral: number
  ProjectName: string
  /** Day stamp of the period that the entry counts for. */
  DateNumber: number
}

export interface PointsMonth {
  Year: number
  /** From 1. */
  Month: number
}

export interface TimeSpan {
  BeginTime: string
  EndTime: string
}

export interface RankingPeriod extends TimeSpan {
  Id: string
  Name: string
  Current: boolean
}

/** One without an end goes on. */
export interface MilePost extends TimeSpan {
  Id: string | number
  Name: string
  Integral: number
  /** In seconds. */
  StudyTime?: number
  /** A fraction of 1. */
  QualityValue?: number
  RankNumber: number
}

export interface RankingQuery {
  ReRanking?: 1
  SearchText?: string
  DateType?: 'month' | 'week' | null
  /** A moment within the month or week. */
  Date?: string | null
  Year?: number | null
  PeriodId?: string
  Company?: string | number | null
}

/** A row of the points ranking or of the study-hour ranking. */
export interface RankingEntry {
  UserId: number
  CompanyId: number
  RankNumber: number
  Integral?: number
  QualityValue?: number
  /** In seconds. */
  StudyTime?: number
}

export interface MyRankingInfo extends RankingEntry {
  /** How far the place above is ahead. */
  IntegralDisparity?: number | string | null
}

export interface WeeklyRequirement {
  Id: string
  Name: string
  Integral: number
}

export interface WeeklyCompletion {
  Week: { Year: number; WeekOfYear: number; MonthOfYear: number; Start: string; End: string }
  UserIntegral: number
  IsComplete: boolean
}

export interface WeeklyShortfall {
  UserId: number
  CompanyId: number
  UserIntegral: number
}

export interface WeekRange {
  StartDate: string | null
  EndDate: string | null
}

export const studyTaskApi = endpoints('StudyTask/Student/', {
  GetShowInfo: op<void, { List: PointsTaskInfo[] }>(),
  GetTodayIntegral: op<void, { Integral: number }>(),
  GetIntegralTaskType: op<Empty, { List: PointsTaskType[] }>(),
  GetUserTypeStatistics: op<PointsMonth, { List: PointsTypeStatistic[] }>(),
  GetDetail: op<PointsMonth & { TaskType: string }, { List: PointsDetailEntry[] }>(),
  GetTaskIntegralInfo: op<{ TaskType: string; r?: number }, { Integral: number; MaxIntegral: number }>(),
  /** `Duration` and `StudyTime`, that of the current sitting, are in seconds. */
  GetCoursewareRemainIntegral: op<
    { TaskType: string; ProjId: string; WareId: string; Duration: number; StudyTime: number },
    { RemainIntegral?: number; CurrentIntegral?: number } | null
  >(),
  getCourseExamRemainIntegral: op<{ CourseId: string }, { Integral: number }>(),
  GetEnabledTaskType: op<void, { List?: string[] }>(),
  /** Null until the record's points are settled. */
  GetRecordIntegral: op<{ RecordId: string }, { Integral?: number } | null>(),
})

export const pointsRankingApi = endpoints('StudyTask/Ranking/', {
  GetPeriodList: op<void, { List: RankingPeriod[] }>(),
  GetMyRanking: op<RankingQuery, MyRankingInfo | null>(),
  GetRanking: op<RankingQuery, ListResult<RankingEntry>>(),
})

export const milePostApi = endpoints('PersonalCenter/PersonalCenter/', {
  GetMilePost: op<void, { List: MilePost[] }>(),
})

export const weeklyRequirementApi = endpoints('Integral/WeeklyRequirement/', {
  GetRequirements: op<void, { List: WeeklyRequirement[] }>(),
  /** The weekday (0 is Sunday) on which a new employee's protection ends this week; else negative. */
  GetExpireWeekDay: op<void, number | null>(),
})

export const weeklyCompletionApi = endpoints('Integral/WeeklyCompletion/', {
  /** Takes the requirement's bare id. */
  GetUncompletions: op<string, ListResult<WeeklyShortfall>>(),
  GetCompletions: op<WeekRange, ListResult<WeeklyCompletion>>(),
  GetCurrentCompletion: op<void, { UserIntegral?: number; RequiredIntegral?: number }>(),
})
