/*
 * Passes two API calls through the core wrappers, the question type through the caching one.
 */
import { questionTypeApi } from '@/api/answering'
import { feedbackApi } from '@/api/feedback'
import { wrap, wrapCached } from '@/core'

export const getFeedbackList = wrap(feedbackApi.GetList)
export const getQuestionType = wrapCached(questionTypeApi.GetQuestionType)
