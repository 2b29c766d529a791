import { expertApi } from '@/api/experts'
import type { PageInfo } from '@/api/records'
import { camelKeys, type FieldSort } from '@/components'
import { wrap } from '@/core'

export const EXPERT_CATEGORIES = 410201
export const QUESTION_CATEGORIES = 410202
/** Of a question and of an answer. */
export const LONGEST_TEXT = 300

// The lists of this area mix the two spellings.
export const sortedBy = ({ field, direction }: FieldSort): PageInfo => ({
  sortField1: field,
  SortType1: direction,
})

/** Where a question or an answer stands that has just been saved. */
export const newestBy = (field: 'UpdateTime' | 'AnswerTime'): PageInfo => ({
  ...camelKeys(0, 10),
  ...sortedBy({ field, direction: 'desc' }),
})

export const getStudentExpertList = wrap(expertApi.GetStudentExpertList)
export const getStudentExpertInfo = wrap(expertApi.GetStudentExpertInfo)

export const getSolvedQuestions = wrap(expertApi.GetSolvedQuestionList)
export const getUnsolvedQuestions = wrap(expertApi.GetUnSolvedQuestionList)
export const getQuestionHistory = wrap(expertApi.GetQuestionHistorytList)

export const getExpertQuestionInfo = wrap(expertApi.GetQuestionInfo)
export const addQuestion = wrap(expertApi.AddQuestion)
export const updateQuestion = wrap(expertApi.UpdateQuestion)
export const deleteExpertQuestion = wrap(expertApi.DelQuestion)
export const addAnswer = wrap(expertApi.AddAnswer)
export const deleteAnswer = wrap(expertApi.DelAnswer)
