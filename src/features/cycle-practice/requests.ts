/*
 * Makes the cycle practice endpoints callable for the pages, each passed through the shared
 * `wrap`.
 */
import { cyclePracticeApi } from '@/api/cycle-practice'
import { wrap } from '@/core'

export const getMonthCycles = wrap(cyclePracticeApi.GetMonthCycles)
export const startPractice = wrap(cyclePracticeApi.StartPractice)
export const getQuestions = wrap(cyclePracticeApi.GetQuestions)
export const submitPractice = wrap(cyclePracticeApi.Submit)
export const getJudgeState = wrap(cyclePracticeApi.GetJudgeState)
export const getResults = wrap(cyclePracticeApi.GetResults)
