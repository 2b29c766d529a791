/*
 * Configures the answering page and the result page of the daily practice. The first loads the
 * questions of a work, submits the answers and leads to the judge page with the time spent. The
 * second shows the result of the same work.
 */
import { ModuleCode, t, useQuery } from '@/core'
import { answerPage, reviewPage } from '@/features/answering'
import { getQuestionList } from '@/features/banks'
import { getJudgeState, getPracticeResult, submitAnswer } from '../requests'

export const study = answerPage(() => {
  const { workId = '' } = useQuery<'/pages/practice/practice/practice'>()
  return {
    title: t('pages.practice.practice.dailyPractice'),
    workId,
    load: () => getQuestionList({ WorkId: workId }),
    // The answers are copied with `Done` blanked, so the page's own objects keep theirs. The time
    // used is not sent along.
    submit: ({ WorkId, Answers }) =>
      submitAnswer({ WorkId, Answers: Answers.map((answer) => ({ ...answer, Done: undefined })) }),
    getState: (WorkId) => getJudgeState({ WorkId }),
    next: (workId, time) => ['/pages/practice/practice/judge', { workId, time }],
  }
})

export const result = reviewPage(() => {
  const { workId = '', bankId = '' } = useQuery<'/pages/practice/practice/result'>()
  // One source serves both reporting and collecting a question, so the two name the same bank.
  const source = { ModuleId: ModuleCode.Practice.DailyPractice.DailyPractice, ProjectId: bankId }
  return { load: () => getPracticeResult({ WorkId: workId }), report: source, collect: source }
})
