/*
 * Passes the API methods for banks and question types through `wrap`, for use by the pages and
 * composables of this feature. It also holds the error handler that the bank view and the practice
 * choice share.
 */
import { questionTypeApi } from '@/api/answering'
import { questionBankApi } from '@/api/banks'
import { isApiError, t, wrap } from '@/core'
import { showToast } from '@/platform'

export const getQuestionBankList = wrap(questionBankApi.GetList)
export const getAllCanUsedType = wrap(questionTypeApi.GetAllCanUsedType)
export const getQuestionStatistics = wrap(questionBankApi.GetQuestionStatistics)
export const getViewQuestionList = wrap(questionBankApi.GetViewQuestionList)

export const createPractice = wrap(questionBankApi.CreatPractice)
export const getQuestionList = wrap(questionBankApi.GetQuestionList)
export const submitStudy = wrap(questionBankApi.SubmintStudy)
export const getJudgeState = wrap(questionBankApi.GetJudgeState)
export const getStudyResult = wrap(questionBankApi.GetStudyResult)

/** Of a bank's failures only a missing right is told. */
export function toastIfForbidden(error: unknown) {
  // `error` is unknown, so `isApiError` has to come first, before `State` is read. Other failures
  // pass without a toast.
  if (isApiError(error) && error.State === 'Forbidden') showToast(t('pages.questionBank.forbidden'))
}
