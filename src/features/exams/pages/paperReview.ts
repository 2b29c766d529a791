/*
 * Supplies the review page of a judged paper: the settings and the judged questions are fetched
 * side by side, the scores are brought onto the exam's scale, and reports and collected questions
 * share one source.
 */
import { useQuery } from '@/core'
import { reviewPage } from '@/features/answering'
import { EXAM_MODULE } from '../modules'
import { questionOrder } from '../questionOrder'
import { getAnswerExamInfo, getExamQuestionResult } from '../requests'
import { rescaleScores } from '../rescaleScores'

export const paperReview = reviewPage(() => {
  const { workId = '', examId = '', projId, moduleId } = useQuery<'/pages/exam/result/result'>()
  const source = { ModuleId: EXAM_MODULE, ProjectId: examId }

  async function load() {
    // Both are needed, so the load fails as soon as either request does.
    const [settings, { List }] = await Promise.all([
      getAnswerExamInfo({ ExamId: projId || examId, WorkId: workId, ModuleId: moduleId }),
      getExamQuestionResult({ WorkId: workId }),
    ])
    // The solutions name the options by their stored letters.
    const order = { ...questionOrder(settings, workId), randomOption: false }
    return { List: rescaleScores(List, settings), order }
  }

  return { load, report: source, collect: source }
})
