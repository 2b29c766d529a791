/*
 * Declares the study-hour ranking calls, sharing the points ranking's query and row types.
 */
import { endpoints, op } from './endpoint'
import type { RankingEntry, RankingQuery } from './points'
import type { ListResult } from './records'

/**
 * The user's own row can be null and, unlike `MyRankingInfo`, declares no `IntegralDisparity`.
 */
export const learnTimeRankingApi = endpoints('DataCenter/RankingLearnTime/', {
  GetMyRanking: op<RankingQuery, RankingEntry | null>(),
  GetRanking: op<RankingQuery, ListResult<RankingEntry>>(),
})
