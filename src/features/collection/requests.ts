/*
 * Wraps the requests that list and delete collected questions.
 */
import { questionsCollectionApi } from '@/api/collection'
import { wrap } from '@/core'

export const getQuestionCollectionList = wrap(questionsCollectionApi.GetList)
export const deleteQuestionCollection = wrap(questionsCollectionApi.DeleteCollection)
