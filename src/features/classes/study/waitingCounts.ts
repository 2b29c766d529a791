/*
 * Counts what a class still holds for the learner: question banks, classwork to write, materials
 * and open exams. The numbers go straight into the caller's object, which is also returned, so
 * those already written stay when a later request fails.
 */
import { promiseTimeout } from '@vueuse/core'
import type { ClassExamItem } from '@/api/classes'
import type { ExamPurpose } from '@/api/exams'
import { isPast } from '@/core'
import { isToWrite } from '../classwork/taskTabs'
import { getExams, getMaterials, getQuestionBankList, getTask } from '../requests'

type WaitingCounts = Record<'banks' | 'tasks' | 'materials' | 'exams', number>

const BANK_PAGE = {
  PageSize: 9,
  CurrentPageIndex: 0,
  IsPage: true,
  SortField1: 'QuestionBankId',
  SortType1: 'DESC',
} as const

/**
 * An exam drops out once its attempts are used up, it is passed, or its end has gone by.
 */
const isOpen = ({ Exam }: ClassExamItem) => Exam.RemainTimes > 0 && !Exam.IsPass && !isPast(Exam.EndTime)

/** Fills in the counts as they arrive, one request at a time. Any failure but the classwork's ends it. */
export async function countWaiting(ClassId: string, counts: WaitingCounts) {
  const openExams = async (ExamPurpose: ExamPurpose) =>
    (await getExams({ ClassId, ExamPurpose }))?.List?.filter(isOpen).length ?? 0

  counts.banks = (await getQuestionBankList({ Id: ClassId }, BANK_PAGE))?.TotalCount ?? 0
  // A failure becomes null and counts as 0, so the requests below still go out.
  const tasks = await getTask({ ClassId }).catch(() => null)
  counts.tasks = tasks?.List?.filter(isToWrite).length ?? 0
  counts.materials = (await getMaterials({ ClassId }))?.Material?.length ?? 0
  // Set before the graduation exams are asked for, so until their reply it holds the 'Testing'
  // exams alone.
  counts.exams = await openExams('Testing')
  if (!counts.exams) await promiseTimeout(100)
  counts.exams += await openExams('Graduation')
  return counts
}
