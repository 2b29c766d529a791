/*
 * Wraps the history requests, and looks up the customer before it asks for the credit rules.
 */
import { archivesManageApi, archivesUserApi, historyYearsApi } from '@/api/history'
import { getMyInfo, wrap } from '@/core'

export const getYearList = wrap(historyYearsApi.GetYearList)
export const getMonthDataByMonth = wrap(archivesUserApi.GetMonthDataByMonth)

export async function getCreditRules(year: number) {
  // Without the user's info the rules are still requested, with a null customerId.
  const me = await getMyInfo().catch(() => null)
  const customerId = me?.Info.CustomerId ?? null
  return (await wrap(archivesManageApi.GetCreitHoursPrecept)({ customerId, year, isDefault: false })).Precept
}
