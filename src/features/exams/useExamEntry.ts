/*
 * Takes the user from the confirmation into the study page. The submit function that is returned
 * first runs the face check where the exam demands it, then joins an attempt while the busy box
 * shows, and the attempt's id that comes out goes into the redirect. The face records are linked
 * after the join has the id, since a new attempt has none before it is started.
 */
import { promiseTimeout } from '@vueuse/core'
import type { Ref } from 'vue'
import type { ExamConfirmInfo } from '@/api/exams'
import { useBusyBox, useSubmit } from '@/components'
import { redirectTo, useQuery } from '@/core'
import { getFaceRecordList, linkCompares, prepareFaceCheck, useFacePopup } from '@/features/face'
import { FACE_CHECK_MODULE } from './modules'
import { startAttempt } from './openAttempt'

/** The server gets the face's compares before the exam opens, unless that takes longer. */
const LINK_PATIENCE = 3000

/** The way from the confirmation into the exam. `enter()` starts an attempt, `enter(workId)` continues one. */
export function useExamEntry(info: Ref<ExamConfirmInfo | undefined>) {
  const { examId = '', moduleId = '', examPurpose, examTimes } = useQuery<'/pages/exam/confirm/confirm'>()
  const face = useFacePopup(() => ({ ModuleId: FACE_CHECK_MODULE, ProjectId: info.value?.ProjectId }))
  prepareFaceCheck(() => info.value?.FaceEnable)
  const whileBusy = useBusyBox()

  async function passFaceCheck(workId = '') {
    const outcome = await face.open()
    const compares = getFaceRecordList()
    // The face check has told of the failure itself.
    if (outcome === 'error' && compares.length) void linkCompares(workId, compares)
    return outcome === 'pass'
  }

  async function join({ FaceEnable, WorkId }: ExamConfirmInfo, unfinishedId?: string) {
    const workId = unfinishedId ?? (await startAttempt({ ExamId: examId, ModuleId: moduleId }, WorkId))
    // Losing the race does not cancel the linking, which goes on while the user enters. If it
    // fails within the 3000 ms, the join fails with it.
    if (FaceEnable)
      await Promise.race([linkCompares(workId, getFaceRecordList()), promiseTimeout(LINK_PATIENCE)])
    return workId
  }

  return useSubmit(
    async (unfinishedId?: string) => {
      // Read once, so that the check and the join work on the same exam even if the ref changes
      // meanwhile.
      const exam = info.value
      if (!exam || (exam.FaceEnable && !(await passFaceCheck(unfinishedId)))) return false
      return whileBusy('加入考试', () => join(exam, unfinishedId))
    },
    {
      next: (workId) =>
        redirectTo(
          '/pages/exam/study/study',
          { workId, examId: info.value!.ExamId, moduleId, examPurpose, examTimes },
          { wait: true },
        ),
    },
  ).submit
}
