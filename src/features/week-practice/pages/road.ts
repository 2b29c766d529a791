/*
 * Defines the three steps of a week's practice, answering, judging and result, as settings for the
 * shared answering pages. The answering step takes the questions the board has stored, and the
 * strategy and work ids then travel from step to step in the page query.
 */
import { ModuleCode, navigateBack, t, useQuery } from '@/core'
import { answerPage, judgePage, practiceFigures, reviewPage } from '@/features/answering'
import { getWeekPracticeJudgeState, getWeekPracticeResult, submitWeekPractice } from '../requests'
import { takeWeekPracticeStart } from '../startedWeek'

const getState = (WorkId: string) => getWeekPracticeJudgeState({ WorkId })

export const study = answerPage(() => {
  const { year = 0, month = 0, week = 0 } = useQuery<'/pages/weekPractice/study/study'>()
  // Taking the start also clears it from the store, so it is read once here and shared by `load`
  // and `submit`.
  const start = takeWeekPracticeStart()
  const strategyId = start?.StrategyId ?? ''
  return {
    title: t('pages.weekPractice.study.study.title'),
    // Without a stored start there is an empty object to load, and `onEmpty` is the way back.
    load: () => start ?? {},
    onEmpty: () => navigateBack(1, { wait: true }),
    submit: (submission) =>
      submitWeekPractice({ ...submission, StrategyId: strategyId, Year: year, Month: month, Week: week }),
    getState,
    // The strategy id goes along because the stored start is gone by now and the later steps
    // report with it.
    next: (workId, time) => ['/pages/weekPractice/judge/judge', { strategyId, workId, time }],
  }
})

export const judge = judgePage(() => {
  const { strategyId = '', workId = '', time = 0 } = useQuery<'/pages/weekPractice/judge/judge'>()
  return {
    workId,
    seconds: time,
    getState,
    figures: practiceFigures,
    keepOnFrom: 100,
    points: { module: 'PracticeWeekPractice' },
    review: ['/pages/weekPractice/result/result', { strategyId, workId }],
  }
})

export const result = reviewPage(() => {
  const { strategyId = '', workId = '' } = useQuery<'/pages/weekPractice/result/result'>()
  return {
    load: () => getWeekPracticeResult({ WorkId: workId }),
    report: { ModuleId: ModuleCode.Resource.Question.ResourceQuestionQuestionbank, ProjectId: strategyId },
    collect: { ModuleId: 3, ProjectId: strategyId },
  }
})
