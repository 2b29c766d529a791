/*
 * Passes the topic endpoints through `wrap`, giving the topic pages and composables plain
 * functions to call and the tests one module to mock.
 */
import { subjectApi, subjectExamApi } from '@/api/topics'
import { wrap } from '@/core'

export const getMySubjects = wrap(subjectApi.GetMySubjects)
export const getNoStartSubjects = wrap(subjectApi.GetNoStartSubjects)
export const getHistorySubjects = wrap(subjectApi.GetHistorySubjects)
export const getSubject = wrap(subjectApi.GetSubject)
export const getQuestionBankList = wrap(subjectApi.GetQuestionBankList)
export const getSubjectExams = wrap(subjectExamApi.GetExams)
