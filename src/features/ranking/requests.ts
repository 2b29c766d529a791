/*
 * Wraps the ranking endpoints for this feature; company details alone go through the caching
 * wrapper, the rankings through the plain one.
 */
import { companyShowApi } from '@/api/people'
import { pointsRankingApi } from '@/api/points'
import { learnTimeRankingApi } from '@/api/ranking'
import { wrap, wrapCached } from '@/core'

export const getCompanyInfo = wrapCached(companyShowApi.GetShowInfo)
export const getPointsRanking = wrap(pointsRankingApi.GetRanking)
export const getLearnTimeRanking = wrap(learnTimeRankingApi.GetRanking)
export const getMyLearnTimeRanking = wrap(learnTimeRankingApi.GetMyRanking)
