import type { ExamConfirmInfo } from '@/api/exams'
import { useFacePopup } from '@/features/face'
import { FACE_CHECK_MODULE } from '../modules'
import { getAnswerExamInfo, getConfirmInfo, getJudgeState } from '../requests'

/** A reload passes by the confirmation, so it is asked here what "Continue" asks. */
export function useReadmission({ examId, moduleId, workId }: PageQueries['/pages/exam/study/study']) {
  let ProjectId = ''
  const face = useFacePopup(() => ({ ModuleId: FACE_CHECK_MODULE, ProjectId, RecordId: workId }))

  async function isHandedIn() {
    const judging = await getJudgeState({ WorkId: workId }).catch(() => undefined)
    return ['Wait', 'Doing', 'Complete'].includes(judging?.State ?? '')
  }

  /** Where the confirmation cannot be had, the answering settings tell whether faces are checked. */
  async function entryRules(): Promise<Pick<ExamConfirmInfo, 'FaceEnable' | 'ProjectId' | 'WorkId'>> {
    const info = await getConfirmInfo({ ExamId: examId, ModuleId: moduleId }).catch(() => undefined)
    if (info) return info
    const settings = await getAnswerExamInfo({ ExamId: examId, WorkId: workId, ModuleId: moduleId })
    return { FaceEnable: settings.IsFaceAuth, ProjectId: settings.ProjectId, WorkId: workId }
  }

  return async function readmit() {
    const rules = await entryRules()
    if (!rules.WorkId && (await isHandedIn())) return 'handedIn'
    ProjectId = rules.ProjectId
    return !rules.FaceEnable || !ProjectId || (await face.open()) === 'pass' ? 'admitted' : 'refused'
  }
}
