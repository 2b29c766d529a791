/*
 * Builds the three pages that a set of course questions passes through: answering, judging and
 * going over the result. Each callback reads its page's query and hands a shared builder the
 * course's own requests and texts. The set's workId travels from page to page in the query, while
 * the project's id arrives as projectId and goes on as bankId.
 */
import { ModuleCode, t, useQuery } from '@/core'
import { answerPage, countFigures, judgePage, reviewPage } from '@/features/answering'
import { getJudgeState, getQuestionList, getStudyResult, submitStudy } from '../requests'

/** What a course's questions are collected under. */
const COLLECTED_FROM_COURSE = 5

const getState = (WorkId: string) => getJudgeState({ WorkId })

export const practice = answerPage(() => {
  const {
    workId = '',
    projectId = '',
    currentID,
    type,
  } = useQuery<'/pages/courseLearning/practice/practice'>()
  return {
    title: t(
      type === 'exam'
        ? 'pages.exam.study.study.title'
        : 'pages.courseLearning.practice.practice.chapterPractice',
    ),
    workId,
    load: () => getQuestionList({ WorkId: workId }),
    submit: (submission) => submitStudy(submission),
    getState,
    // The type must travel on, for the judge page tells an exam from a chapter review by it alone.
    next: (workId, time) => [
      '/pages/courseLearning/judge/judge',
      { bankId: projectId, workId, time, curChapter: currentID, type },
    ],
  }
})

export const judge = judgePage(() => {
  const { workId = '', bankId = '', time, curChapter, type } = useQuery<'/pages/courseLearning/judge/judge'>()
  const isExam = type === 'exam'
  const noPoints = isExam
    ? t('pages.courseLearning.judge.components.status.noPoint')
    : '本次答题为章节复习，不计算积分'
  // A time that is missing or not a number counts as 0 seconds.
  return {
    workId,
    seconds: Number(time) || 0,
    getState,
    figures: countFigures,
    points: { fromStart: true, quiet: !isExam },
    // Only an unscored line gets the text chosen above; the others pass through unchanged.
    status: (line) => (line.kind === 'unscored' ? { ...line, text: noPoints } : line),
    review: ['/pages/courseLearning/result/result', { bankId, workId, curChapter }],
  }
})

export const result = reviewPage(() => {
  const { workId = '', bankId = '' } = useQuery<'/pages/courseLearning/result/result'>()
  return {
    title: t('pages.courseLearning.result.result.viewQuestionBank'),
    // The result is asked for by the same workId that fetched the questions.
    load: () => getStudyResult({ ResultId: workId }),
    report: { ModuleId: ModuleCode.Resource.Courseware.ResourceCoursewareManage, ProjectId: bankId },
    collect: { ModuleId: COLLECTED_FROM_COURSE, ProjectId: bankId },
  }
})
