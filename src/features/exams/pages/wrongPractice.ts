/*
 * Configures the three pages on which wrong answers of an exam are practised again: answering,
 * judging and review. Each hands the next its path and query, so that `examId` and the practice's
 * `workId` travel along, and the first two ask for the judging through the same `getState`.
 */
import { t, useQuery } from '@/core'
import { answerPage, countFigures, judgePage, reviewPage } from '@/features/answering'
import { EXAM_MODULE } from '../modules'
import { getPracticeJudgeState, getPracticeResult, startWrongPractice, submitPractice } from '../requests'

/** The server files the questions collected here apart from those of the paper. */
const COLLECTION_MODULE = 6

const getState = (WorkId: string) => getPracticeJudgeState({ WorkId })

export const practice = answerPage(() => {
  // This is the attempt whose mistakes are practised. `submit` and `next` are given ids of their
  // own by the answer page, hence the other name here.
  const { workId: attemptId = '', examId = '' } = useQuery<'/pages/exam/wrong/wrong'>()
  return {
    title: t('pages.exam.components.cardHistory.wrong'),
    load: () => startWrongPractice({ WorkId: attemptId }),
    submit: ({ Answers, WorkId }) => submitPractice({ Answers, WorkId }),
    getState,
    next: (workId, time) => ['/pages/exam/wrong/judge/judge', { examId, workId, time }],
  }
})

export const judge = judgePage(() => {
  const { workId = '', examId = '', time = 0 } = useQuery<'/pages/exam/wrong/judge/judge'>()
  return {
    workId,
    seconds: time,
    getState,
    figures: countFigures,
    review: ['/pages/exam/wrong/result/result', { examId, workId }],
  }
})

export const result = reviewPage(() => {
  const { workId = '', examId = '' } = useQuery<'/pages/exam/wrong/result/result'>()
  return {
    // The practice's id goes by `ResultId` in this request alone.
    load: () => getPracticeResult({ ResultId: workId }),
    report: { ModuleId: EXAM_MODULE, ProjectId: examId },
    collect: { ModuleId: COLLECTION_MODULE, ProjectId: examId },
  }
})
