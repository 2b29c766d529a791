/*
 * Passes the weekly practice endpoints through `wrap` for the board and the answering steps. The
 * task detail comes from the points API and supplies the points shown for each week.
 */
import { studyTaskApi } from '@/api/points'
import { weekPracticeApi } from '@/api/week-practice'
import { wrap } from '@/core'

export const getWeekPracticeList = wrap(weekPracticeApi.GetStudentWeekPracticeList)
export const startWeekPractice = wrap(weekPracticeApi.ToStartAnswer)
export const submitWeekPractice = wrap(weekPracticeApi.SubmitPractice)
export const getWeekPracticeJudgeState = wrap(weekPracticeApi.GetJudgeState)
export const getWeekPracticeResult = wrap(weekPracticeApi.GetPracticeResult)

export const getTaskDetail = wrap(studyTaskApi.GetDetail)
