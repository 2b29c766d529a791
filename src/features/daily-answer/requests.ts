/*
 * Gathers the server calls of the daily practice, each passed through the shared `wrap`, so that
 * pages and composables import them from one place.
 */
import { dayPracticeApi } from '@/api/daily-answer'
import { islandStudentIndexApi } from '@/api/island'
import { wrap } from '@/core'

export const getAnswerDetail = wrap(dayPracticeApi.GetAnswerDetail)
export const getPositionStrategyEnable = wrap(dayPracticeApi.GetPositionStrategyEnable)
export const toStartAnswer = wrap(dayPracticeApi.ToStartAnswer)
export const submitAnswer = wrap(dayPracticeApi.SubmitAnswer)
export const getJudgeState = wrap(dayPracticeApi.GetJudgeState)
export const getPracticeResult = wrap(dayPracticeApi.GetPracticeResult)
export const getAnswerHistory = wrap(dayPracticeApi.GetAnswerHistory)
export const getRanking = wrap(dayPracticeApi.GetRanking)
export const getMyRewardList = wrap(dayPracticeApi.GetMyRewardList)

/**
 * These two come from the island API rather than the daily practice one; the position choice fills
 * its two wheels with them.
 */
export const getEquipments = wrap(islandStudentIndexApi.GetEquipments)
export const getPositions = wrap(islandStudentIndexApi.GetPositions)
