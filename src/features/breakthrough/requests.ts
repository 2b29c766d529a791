/*
 * Gives the feature its server calls, each passed through `wrap`, and works out the daily cap from
 * three lookups in a row.
 */
import { pointAnswerApi, pointAnswerConfigApi } from '@/api/breakthrough'
import { customerApi } from '@/api/common'
import { getMyInfo, wrap } from '@/core'

export const getLevels = wrap(pointAnswerApi.GetStudentPointAnswerList)
export const startPointAnswer = wrap(pointAnswerApi.ToStartAnswer)
export const submitPointAnswer = wrap(pointAnswerApi.SubmitPractice)
export const getJudgeState = wrap(pointAnswerApi.GetJudgeState)
export const getPracticeResult = wrap(pointAnswerApi.GetPracticeResult)

const getCustomerId = wrap(customerApi.GetCustomerIdByCompany)
const getPointAnswerConfig = wrap(pointAnswerConfigApi.GetPointAnswerConfig)

/** The attempts allowed a day over all levels; 0 is no cap. */
export async function getDailyCap() {
  // The configuration is fetched by customer id, which is looked up from the user's company, so
  // each step has to wait for the one before.
  const { Info } = await getMyInfo()
  const config = await getPointAnswerConfig({ Id: await getCustomerId(Info.CompanyId) })
  return config.MaxPointAnswerTimesDaily ?? 0
}
