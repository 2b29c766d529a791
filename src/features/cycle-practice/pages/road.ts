/*
 * Configures the three pages that a practice cycle passes through: answering, waiting for the
 * judgement, and looking at the results. Each page reads its query and hands it on to the next, so
 * the work's id travels from page to page in the address, and the time spent goes as far as the
 * judge page.
 */
import { useQuery } from '@/core'
import { answerPage, judgePage, practiceFigures, reviewPage } from '@/features/answering'
import { getJudgeState, getQuestions, getResults, submitPractice } from '../requests'

const getState = (Id: string) => getJudgeState({ Id })

export const study = answerPage(() => {
  // `month` and `Cycle` are needed only for submitting, where both are turned into numbers.
  const { WorkId = '', month, Cycle } = useQuery<'/pages/practice/dailyPractice/study/study'>()
  return {
    title: '每日一练',
    workId: WorkId,
    mark: false,
    guide: false,
    load: () => getQuestions({ Id: WorkId }),
    submit: (submission, UseSecond) =>
      submitPractice({ ...submission, UseSecond, MonthNumber: Number(month), CycleIndex: Number(Cycle) }),
    getState,
    next: (_, time) => ['/pages/practice/dailyPractice/judge/judge', { WorkId, time }],
  }
})

export const judge = judgePage(() => {
  const { WorkId: workId = '', time = 0 } = useQuery<'/pages/practice/dailyPractice/judge/judge'>()
  return {
    workId,
    seconds: time,
    getState,
    figures: practiceFigures,
    keepOnFrom: 100,
    points: { module: 'PracticeCyclePractice' },
    review: ['/pages/practice/dailyPractice/result/result', { workId }],
  }
})

export const result = reviewPage(() => {
  // Spelt `workId` here, as the judge page's `review` passes it, while the other two pages read
  // `WorkId`.
  const { workId = '' } = useQuery<'/pages/practice/dailyPractice/result/result'>()
  return { load: async () => ({ List: await getResults({ Id: workId }) }) }
})
