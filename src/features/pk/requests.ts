/*
 * Binds the calls of pkApi to `wrap`, so that callers pass plain arguments and get promises.
 */
import { pkApi, type PkMode } from '@/api/pk'
import { wrap } from '@/core'

export const joinPk = (Mode: PkMode) => wrap(pkApi.JoinPk)({ Mode })
/** Nobody waits for it, and it has to outlive a closing tab. */
export const endJoinPk = () => void wrap(pkApi.EndJoin, { keepalive: true })(undefined).catch(() => {})
export const getPkInfo = () => wrap(pkApi.GetPKInfo)(null)
export const getRankInfo = wrap(pkApi.GetRankInfo)
/**
 * A fresh random number keeps repeated polls for one group from being identical requests.
 */
export const getCurrentState = (Id: string) => wrap(pkApi.GetCurrentState)({ Id, random: Math.random() })
/**
 * A rejection reaches the caller; the battle waits and sends the answer again.
 */
export const submitQuestion = wrap(pkApi.SubmitQuestion)
export const getPkResult = wrap(pkApi.GetPKResult)
export const getGroupUser = wrap(pkApi.GetGroupUser)
export const getPkRecord = wrap(pkApi.GetPKRecord)
export const getAnswerResult = wrap(pkApi.GetAnswerResult)
export const getRankHistory = wrap(pkApi.GetRankHistory)
export const getPeriodInfo = wrap(pkApi.GetPeriodInfo)
