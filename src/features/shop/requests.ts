/*
 * Collects the shop's requests behind the shared wrapper. Most pass their arguments straight on;
 * the list requests that need a fixed body are small functions which fill it in, so that callers
 * need not know its form.
 */
import {
  gradeApi,
  integralMallApi,
  peopleAddressApi,
  prizeStudentApi,
  winnerApi,
  winnerDetailApi,
} from '@/api/shop'
import { wrap } from '@/core'

export const getGradeList = () => wrap(gradeApi.GetList)({ Search: {} })
/**
 * The exchange looks up a single good in this list to see whether its count has risen, so paging
 * stays off.
 */
export const getGoodsList = (GradeId: string) =>
  wrap(prizeStudentApi.GetList)(
    { GradeId, Search: {} },
    { isPage: false, pageSize: 10, currentPageIndex: 0, sortField1: '', SortType1: 'desc' },
  )
export const getAvailableIntegral = wrap(prizeStudentApi.AvailableIntegral)
export const exchangePrize = wrap(prizeStudentApi.Exchange)
export const getPreChooseRecordList = () => wrap(integralMallApi.GetPreChooseRecordList)({})
export const addExchangeRecord = wrap(integralMallApi.AddExchangeRecord)
export const getWinnerList = () => wrap(winnerApi.GetList)({ Search: {} })
export const getWinnerInfo = wrap(winnerApi.GetInfo)
export const getPrizeRecords = wrap(winnerDetailApi.GetList)
export const getAddressList = wrap(peopleAddressApi.GetList)
export const addAddress = wrap(peopleAddressApi.Add)
export const updateAddress = wrap(peopleAddressApi.Update)
export const deleteAddress = wrap(peopleAddressApi.Delete)
