/*
 * Prepares the server calls for question types, collected questions, study tasks and feedback
 * once, when the module loads, so that importers share the same functions. Only the two lookups of
 * question types go through wrapCached; calls that change something use plain wrap.
 */
import { questionTypeApi } from '@/api/answering'
import { questionsCollectionApi } from '@/api/collection'
import { feedbackApi } from '@/api/feedback'
import { studyTaskApi } from '@/api/points'
import { wrap, wrapCached } from '@/core'

export const getQuestionType = wrapCached(questionTypeApi.GetQuestionType)

export const isCollection = wrap(questionsCollectionApi.IsCollection)
export const addCollection = wrap(questionsCollectionApi.AddCollection)
export const deleteCollection = wrap(questionsCollectionApi.DeleteCollection)

export const getEnabledTaskType = wrap(studyTaskApi.GetEnabledTaskType)
export const getRecordIntegral = wrap(studyTaskApi.GetRecordIntegral)

export const getFeedbackQuestionTypes = wrapCached(feedbackApi.GetQuestionTypeList)
export const addFeedback = wrap(feedbackApi.Add)
export const getFeedbackList = wrap(feedbackApi.GetList)
