/*
 * Passes the exam endpoints through `wrap` and gives them the names that the exam pages import.
 * They follow the course of an exam: listing, joining and confirming, answering and handing in,
 * judging and results, with the practice of wrong answers last.
 */
import { examHistoryApi, theoryExamApi } from '@/api/exams'
import { wrap } from '@/core'

export const getUserExamList = wrap(theoryExamApi.GetUserExamList)
export const getExamHistoryList = wrap(examHistoryApi.GetExamHistoryList)
export const getAttempts = wrap(examHistoryApi.getMyHistoryList)

export const getJoinInfo = wrap(theoryExamApi.StudentIsInExam)
export const joinExam = wrap(theoryExamApi.StudentJoinExam)
/**
 * `openAttempt` also reads the learner's open attempt from its `WorkId`.
 */
export const getConfirmInfo = wrap(theoryExamApi.GetTheoryExamConfirmInfo)
export const startExam = wrap(theoryExamApi.startExam)

export const getAnswerExamInfo = wrap(theoryExamApi.GetAnswerExamInfo)
export const getExamQuestions = wrap(theoryExamApi.GetExamQuestions)
// Both may be sent as the tab closes.
export const saveExamState = wrap(theoryExamApi.SaveExamState, { keepalive: true })
export const submitExam = wrap(theoryExamApi.SubmitExam, { keepalive: true })

export const getJudgeState = wrap(theoryExamApi.GetJudgeState)
export const getNextExamInfo = wrap(theoryExamApi.GetNextExamInfo)
export const getExamQuestionResult = wrap(theoryExamApi.GetExamQuestionResult)

/**
 * Whatever the endpoint is called, the practice page loads from it, and hands its answers in
 * through the one below.
 */
export const startWrongPractice = wrap(theoryExamApi.GetWrongQuestionResult)
export const submitPractice = wrap(theoryExamApi.SubmintStudy)
export const getPracticeJudgeState = wrap(theoryExamApi.GetStudyJudge)
export const getPracticeResult = wrap(theoryExamApi.GetStudyResult)
