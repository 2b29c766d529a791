import type { Ref } from 'vue'
import type { ExamConfirmInfo } from '@/api/exams'
import { useBusyBox, useSubmit } from '@/components'
import { redirectTo, useAlive, useQuery } from '@/core'
import { changeFaceRecordId, getFaceRecordList, prepareFaceCheck, useFacePopup } from '@/features/face'
import { FACE_CHECK_MODULE } from './modules'
import { startExam } from './requests'

/** The way from the confirmation into the exam. `enter()` starts an attempt, `enter(workId)` continues one. */
export function useExamEntry(info: Ref<ExamConfirmInfo | undefined>) {
  const { examId = '', moduleId = '', examPurpose, examTimes } = useQuery<'/pages/exam/confirm/confirm'>()
  const face = useFacePopup(() => ({ ModuleId: FACE_CHECK_MODULE, ProjectId: info.value?.ProjectId }))
  prepareFaceCheck(() => info.value?.FaceEnable)
  const whileBusy = useBusyBox()
  const alive = useAlive()
  /** An attempt started here whose entry failed halfway. The next try must not spend another. */
  let startedId: string | undefined

  async function passFaceCheck(workId = '') {
    const outcome = await face.open()
    const compares = getFaceRecordList()
    // The face check has told of the failure itself.
    if (outcome === 'error' && compares.length) await changeFaceRecordId(workId, compares).catch(() => {})
    return outcome === 'pass'
  }

  async function join({ FaceEnable }: ExamConfirmInfo, unfinishedId?: string) {
    if (!unfinishedId) startedId ??= (await startExam({ ExamId: examId, ModuleId: moduleId })).WorkId
    const workId = startedId ?? unfinishedId ?? ''
    if (FaceEnable) await changeFaceRecordId(workId, getFaceRecordList())
    return workId
  }

  const { submit: enter } = useSubmit(async (unfinishedId?: string) => {
    const exam = info.value
    if (!exam || (exam.FaceEnable && !(await passFaceCheck(unfinishedId)))) return
    const workId = await whileBusy('加入考试', () => join(exam, unfinishedId))
    const query = { workId, examId: exam.ExamId, moduleId, examPurpose, examTimes }
    if (alive()) await redirectTo('/pages/exam/study/study', query, { wait: true })
  })

  return enter
}
