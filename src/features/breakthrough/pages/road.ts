/*
 * Builds the pages for attempting, practising and reviewing a level. An attempt and a practice
 * share `levelPage`: both read the level from the query, start it on the server, submit the
 * answers and lead on to the judge page with the work's id. The review page loads its result by
 * such an id.
 */
import { errorMessage, mayHaveActed, ModuleCode, navigateBack, t, useQuery, type MessageKey } from '@/core'
import { answerPage, reviewPage } from '@/features/answering'
import { emitEvent, showToast } from '@/platform'
import { getJudgeState, getPracticeResult, startPointAnswer, submitPointAnswer } from '../requests'

function levelPage(title: MessageKey, IsExercise: boolean) {
  return answerPage(() => {
    const { pointId, time } = useQuery<'/pages/breakthrough/study/study'>()
    // Without a level there is nothing to start, so no request goes out.
    if (!pointId) return { title: t(title), clock: 'none', load: () => ({}) }
    // A missing time becomes NaN and, like 0, fails `limit > 0`, so the clock counts up; 60 counts
    // down from 60.
    const limit = Number(time)
    return {
      title: t(title),
      clock: limit > 0 ? { downFrom: limit } : 'up',
      // `finally` sends the event after a failure too, since a start whose reply was lost may
      // still have cost a chance.
      load: () =>
        startPointAnswer({ IsExercise, PointId: pointId }).finally(() => emitEvent('levelStartEnded')),
      onLoadError(error) {
        // The chance may be used up, and the board tells. No request gives the questions once more.
        showToast(mayHaveActed(error) ? t('global.submit.unanswered') : errorMessage(error))
        return navigateBack(1, { wait: true })
      },
      submit: (submission, UseSecond) => submitPointAnswer({ ...submission, UseSecond }),
      getState: (WorkId) => getJudgeState({ WorkId }),
      next: (workId, time) => [
        '/pages/breakthrough/judge/judge',
        { pointId, workId, time, practice: IsExercise || undefined },
      ],
    }
  })
}

export const attempt = levelPage('pages.breakthrough.study.study.title', false)

export const practice = levelPage('pages.breakthrough.study.pratice.title', true)

export const result = reviewPage(() => {
  const { pointId = '', workId = '' } = useQuery<'/pages/breakthrough/result/result'>()
  return {
    load: () => getPracticeResult({ WorkId: workId }),
    report: { ModuleId: ModuleCode.Practice.PointAnswer.PracticePointAnswer, ProjectId: pointId },
    collect: { ModuleId: 1, ProjectId: pointId },
  }
})
