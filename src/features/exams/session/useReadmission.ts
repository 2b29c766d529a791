import type { ExamConfirmInfo } from '@/api/exams'
import { useFacePopup } from '@/features/face'
import { FACE_CHECK_MODULE } from '../modules'
import { lookUpAttempt } from '../openAttempt'
import { getAnswerExamInfo } from '../requests'

/** A reload passes by the confirmation, so it is asked here what "Continue" asks. */
export function useReadmission({ examId, moduleId, workId }: PageQueries['/pages/exam/study/study']) {
  const attempt = { ExamId: examId, ModuleId: moduleId, WorkId: workId }
  let ProjectId = ''
  const face = useFacePopup(() => ({ ModuleId: FACE_CHECK_MODULE, ProjectId, RecordId: workId }))

  /** Where the confirmation cannot be had, the answering settings tell whether faces are checked. */
  async function settingsAsRules(): Promise<Pick<ExamConfirmInfo, 'FaceEnable' | 'ProjectId'>> {
    const settings = await getAnswerExamInfo(attempt)
    return { FaceEnable: settings.IsFaceAuth, ProjectId: settings.ProjectId }
  }

  return async function readmit() {
    const { closed, info } = await lookUpAttempt(attempt)
    if (closed) return 'handedIn'
    const rules = info ?? (await settingsAsRules())
    ProjectId = rules.ProjectId
    return !rules.FaceEnable || !ProjectId || (await face.open()) === 'pass' ? 'admitted' : 'refused'
  }
}
