/*
 * Binds the points endpoints to functions for the pages and derives the running period, the user's
 * points and the milestones from their replies. The points of the running period take two requests
 * in order: the period list yields the period, whose Id then selects the ranking. Missing figures
 * read as 0 and a missing milestone list as empty, so callers need no null checks there.
 */
import {
  milePostApi,
  pointsRankingApi,
  studyTaskApi,
  weeklyCompletionApi,
  weeklyRequirementApi,
} from '@/api/points'
import { serverNow, wrap, wrapCached } from '@/core'
import { withEnds } from './calendar'

export const getTaskShowInfo = wrapCached(studyTaskApi.GetShowInfo, 1)
export const getIntegralTaskType = wrapCached(studyTaskApi.GetIntegralTaskType)
export const getUserTypeStatistics = wrap(studyTaskApi.GetUserTypeStatistics)
export const getTaskDetail = wrap(studyTaskApi.GetDetail)
export const getRankingPeriodList = wrapCached(pointsRankingApi.GetPeriodList, 300)
export const getMyRanking = wrapCached(pointsRankingApi.GetMyRanking, 1)
export const getRequirements = wrap(weeklyRequirementApi.GetRequirements)
export const getExpireWeekDay = wrap(weeklyRequirementApi.GetExpireWeekDay)
export const getUncompletions = wrap(weeklyCompletionApi.GetUncompletions)
export const getCompletions = wrap(weeklyCompletionApi.GetCompletions)
export const getCurrentCompletion = wrap(weeklyCompletionApi.GetCurrentCompletion)

export async function getCurrentPeriod() {
  // The first period flagged as current wins; without a list or a flagged period the result is
  // undefined.
  const periods = await getRankingPeriodList()
  return periods?.List?.find((period) => period.Current)
}

/** The user's points in the running period. While none runs there is nothing to tell. */
export async function getMyPoints() {
  const period = await getCurrentPeriod()
  // No period gives undefined, while a period without a ranking figure gives 0, so callers can
  // tell the two apart.
  return period && ((await getMyRanking({ PeriodId: period.Id }))?.Integral ?? 0)
}

const getTodayIntegral = wrapCached(studyTaskApi.GetTodayIntegral, 1)
export const getPointsToday = async () => (await getTodayIntegral())?.Integral ?? 0

const getMilePost = wrap(milePostApi.GetMilePost)
export const getMilestones = async () =>
  ((await getMilePost())?.List ?? []).map((milestone) => withEnds(milestone, serverNow()))
