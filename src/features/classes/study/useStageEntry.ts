/*
 * Leads from a class stage to its course page through a row of gates: the class info must be
 * there, the stage open and the class not over, and where the class asks for it, a face check must
 * be passed and recorded. The first gate that stops the learner ends the attempt, and only then
 * does the next tap start again from the top. The settings of the class and the stage then travel
 * on in the page's query.
 */
import { CLASS_MODULE, FaceCheckSource, type ClassDetailBaseInfo, type ClassStage } from '@/api/classes'
import { navigateTo, t, useOnce } from '@/core'
import { prepareFaceCheck, recordFaceCheck, useFacePopup } from '@/features/face'
import { showModal, showToast, usePage } from '@/platform'
import { isStageOpen } from './stageGate'

interface ClassAccess {
  /**
   * Functions rather than values, so that each attempt reads what is loaded by then.
   */
  info: () => ClassDetailBaseInfo | undefined
  stages: () => ClassStage[]
  /** The class is over. */
  history?: boolean
}

/** The one way from a stage to its courses. */
export function useStageEntry({ info, stages, history }: ClassAccess) {
  const page = usePage()
  const face = useFacePopup(() => ({ ModuleId: CLASS_MODULE, ProjectId: info()?.ClassId }))
  prepareFaceCheck(() => !history && info()?.IsOpenFaceDetect)

  async function passesFaceCheck(classId: string) {
    if ((await face.open()) !== 'pass') return false
    // A pass counts only once it is recorded; a failed request gives false. The page is looked at
    // after the reply, so entry stops if it is no longer in front.
    return recordFaceCheck(classId, classId, FaceCheckSource.Enter).then(
      () => page.inFront.value,
      () => false,
    )
  }

  async function enter(stage: ClassStage) {
    const known = info()
    if (!known) return
    // Tested before `history`, so a closed stage of a class that is over shows this message and
    // not the toast.
    if (!isStageOpen(stages(), stage))
      return showModal({
        title: t('pages.trainingClass.study.study.popTitle'),
        content: t('pages.trainingClass.study.study.popText'),
      })
    if (history) return showToast(t('pages.trainingClass.history.studyTip'))

    const { ClassId, IsOpenFaceDetect, IsAuthStartStudy, IsAuthStudying, IsAuthTest } = known
    if (IsOpenFaceDetect && IsAuthStartStudy && !(await passesFaceCheck(ClassId))) return
    // Both face flags need the general switch `IsOpenFaceDetect`; without it they are false
    // whatever the class says.
    const query = {
      course: ClassId,
      moduleId: CLASS_MODULE,
      stageName: stage.StageName,
      stageId: stage.StageId,
      faceAuthRandom: !!(IsOpenFaceDetect && IsAuthStudying),
      faceAuthPractice: !!(IsOpenFaceDetect && IsAuthTest),
      examId: stage.ExamId,
      isExamLoop: !!stage.ExamInfo?.IsLoop,
    }
    return navigateTo('/pages/courseLearning/study/study', query, { wait: true })
  }

  return useOnce(enter).run
}
