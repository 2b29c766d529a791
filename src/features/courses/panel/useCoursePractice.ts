/*
 * Starts a question attempt for a study session, either on one chapter or as the course exam.
 * Under directed learning look has to fetch a chapter's count before canReview can allow its
 * review; otherwise the count within the chapter decides. Starting runs the face check where one
 * is due, creates the attempt on the server and opens the answering page with the new id.
 */
import { computed, ref } from 'vue'
import { CLASS_MODULE, FaceCheckSource } from '@/api/classes'
import { PracticeMode, type CoursewarePracticeRequest, type StudyWare } from '@/api/courses'
import { refuse, useSubmit } from '@/components'
import { errorMessage, navigateTo, systemStore, t } from '@/core'
import { recordFaceCheck, useFacePopup } from '@/features/face'
import { createCoursewarePractice, getPracticeQuestionCount } from '../requests'
import type { StudySession } from '../study/useStudySession'

const TEXTS = 'pages.courseLearning.study.components.courseInfo'
const QUESTIONS = 5

/** The chapter reviews and the course exam. */
export function useCoursePractice(session: StudySession) {
  const { ProjId, Proj2Id } = session.target
  const face = useFacePopup({ ModuleId: CLASS_MODULE, ProjectId: ProjId })
  const directed = !!systemStore.specializedLearning

  // Both the count and the creation use this, so they ask under the same conditions. Without a
  // chapter, WareId and ShowTitle stay undefined.
  const requestFor = (chapter?: StudyWare): CoursewarePracticeRequest => ({
    ModuleId: session.moduleCode,
    ProjId,
    Proj2Id,
    WareId: chapter?.WareId,
    Number: QUESTIONS,
    ShowTitle:
      chapter && t(`${TEXTS}.chapterQuestions1`) + (chapter.Name ?? '') + t(`${TEXTS}.chapterQuestions2`),
    Mode: chapter ? PracticeMode.ChapterReview : PracticeMode.CourseExam,
    TagEnable: directed,
  })

  // Directed learning may leave a chapter without questions for this learner.
  const directedCounts = ref<Record<string, number>>({})
  function look(chapter: StudyWare) {
    // A count of 0 is kept as well, so a chapter found empty is not asked about again.
    if (!directed || !chapter.QuestionCount || chapter.WareId in directedCounts.value) return
    // A failed count leaves no entry: the chapter stays closed to review, and a later look asks
    // again.
    getPracticeQuestionCount(requestFor(chapter)).then(
      (count) => (directedCounts.value[chapter.WareId] = count),
      () => {},
    )
  }

  // Under directed learning a chapter with 8 questions but no fetched count yields 0 here, so it
  // cannot be reviewed yet.
  const canReview = ({ WareId, QuestionCount }: StudyWare) =>
    ((directed ? directedCounts.value[WareId] : QuestionCount) ?? 0) > 0

  const hasQuestions = computed(() => session.chapters.some(({ QuestionCount }) => QuestionCount > 0))

  async function passesFaceCheck() {
    const outcome = await face.open()
    // The record is not waited for, and its failure does not change the outcome of the check.
    if (outcome !== 'none')
      recordFaceCheck(ProjId, session.current?.WareId ?? '', FaceCheckSource.Practice).catch(() => {})
    return outcome === 'pass'
  }

  /** Opens the review of a chapter or, without one, the course exam. */
  const { submit: begin } = useSubmit(
    async (chapter?: StudyWare) => {
      // The check comes before the creation, so a learner who does not pass has spent no attempt.
      // The exam skips it.
      if (chapter && session.facePractice && !(await passesFaceCheck())) return false
      try {
        return (await createCoursewarePractice(requestFor(chapter))).PracticeId
      } catch (error) {
        // Only this error becomes a message about missing questions; others are thrown on.
        if (errorMessage(error) !== 'CannotChooseQuestion') throw error
        return refuse(t(`${TEXTS}.cannotFindQuestion`))
      }
    },
    {
      next(workId, chapter) {
        const query = { workId, projectId: ProjId, currentID: session.current?.WareId }
        // An attempt has been spent, so the page must open.
        return navigateTo(
          '/pages/courseLearning/practice/practice',
          chapter ? query : { ...query, type: 'exam' },
          { wait: true },
        )
      },
    },
  )

  return { hasQuestions, look, canReview, begin }
}

export type CoursePractice = ReturnType<typeof useCoursePractice>
