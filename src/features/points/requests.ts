import {
  milePostApi,
  pointsRankingApi,
  studyTaskApi,
  weeklyCompletionApi,
  weeklyRequirementApi,
} from '@/api/points'
import { wrap, wrapCached } from '@/core'

export const getTaskShowInfo = wrapCached(studyTaskApi.GetShowInfo, 1)
export const getTodayIntegral = wrapCached(studyTaskApi.GetTodayIntegral, 1)
export const getIntegralTaskType = wrapCached(studyTaskApi.GetIntegralTaskType)
export const getUserTypeStatistics = wrap(studyTaskApi.GetUserTypeStatistics)
export const getTaskDetail = wrap(studyTaskApi.GetDetail)
export const getRankingPeriodList = wrapCached(pointsRankingApi.GetPeriodList, 300)
export const getMyRanking = wrapCached(pointsRankingApi.GetMyRanking, 1)
export const getMilePost = wrap(milePostApi.GetMilePost)
export const getRequirements = wrap(weeklyRequirementApi.GetRequirements)
export const getExpireWeekDay = wrap(weeklyRequirementApi.GetExpireWeekDay)
export const getUncompletions = wrap(weeklyCompletionApi.GetUncompletions)
export const getCompletions = wrap(weeklyCompletionApi.GetCompletions)
export const getCurrentCompletion = wrap(weeklyCompletionApi.GetCurrentCompletion)

export async function getCurrentPeriod() {
  const periods = await getRankingPeriodList()
  return periods?.List?.find((period) => period.Current)
}

/** The user's points in the running period; 0 while no period runs. */
export async function getMyPoints() {
  const period = await getCurrentPeriod()
  const mine = period && (await getMyRanking({ PeriodId: period.Id }))
  return mine?.Integral ?? 0
}
