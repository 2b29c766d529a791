/*
 * Describes the four question pages of a bank to the page builders of the answering feature. Each
 * callback reads its page's query and returns the requests, titles and follow-up pages to use. A
 * practice goes from `study` through `judge` to `result`, handing on `bankId` and `workId`; `view`
 * shows a bank's questions without a work.
 */
import { ModuleCode, t, useQuery } from '@/core'
import { answerPage, countFigures, judgePage, reviewPage } from '@/features/answering'
import {
  getJudgeState,
  getQuestionList,
  getStudyResult,
  getViewQuestionList,
  submitStudy,
  toastIfForbidden,
} from '../requests'

/** The question collection has numbers of its own for the modules. */
const COLLECTION_MODULE = 2

/**
 * Spread into the pages that show solutions or questions outside a work's hand-in. Both records
 * carry the bank's id as `ProjectId`, but under different module numbers.
 */
const filedUnder = (ProjectId: string) => ({
  report: { ModuleId: ModuleCode.Resource.Question.ResourceQuestionQuestionbank, ProjectId },
  collect: { ModuleId: COLLECTION_MODULE, ProjectId },
})

const getState = (WorkId: string) => getJudgeState({ WorkId })

export const study = answerPage(() => {
  const { workId = '', bankId = '' } = useQuery<'/pages/questionBank/study/study'>()
  return {
    title: t('pages.questionBank.study.study.title'),
    workId,
    load: () => getQuestionList({ WorkId: workId }),
    submit: (submission) => submitStudy(submission),
    getState,
    // This `workId` is the argument and hides the one from the query. `time` travels in the query
    // and becomes the `seconds` of `judge`.
    next: (workId, time) => ['/pages/questionBank/judge/judge', { bankId, workId, time }],
  }
})

export const judge = judgePage(() => {
  const { workId = '', bankId = '', time = 0 } = useQuery<'/pages/questionBank/judge/judge'>()
  return {
    workId,
    seconds: time,
    getState,
    figures: countFigures,
    points: { module: 'ResourceQuestionQuestionbank' },
    review: ['/pages/questionBank/result/result', { bankId, workId }],
  }
})

export const result = reviewPage(() => {
  const { workId = '', bankId = '' } = useQuery<'/pages/questionBank/result/result'>()
  // The work's id also serves as the id of its result.
  return { load: () => getStudyResult({ ResultId: workId }), ...filedUnder(bankId) }
})

export const view = answerPage(() => {
  const { bankId = '', show } = useQuery<'/pages/questionBank/view/view'>()
  return {
    title: t('pages.questionBank.view.view.title'),
    load: () =>
      getViewQuestionList({ QuestionBankId: bankId }, { PageSize: 20, CurrentPageIndex: 0, IsPage: false }),
    onLoadError: toastIfForbidden,
    ...(show === true ? { mode: 'View', clock: 'none' } : { mode: 'Practice' }),
    ...filedUnder(bankId),
  }
})
