import { computed } from 'vue'
import { CLASS_MODULE } from '@/api/classes'
import { navigateTo, setting, t, useLoad } from '@/core'
import { onReturn, showToast } from '@/platform'
import { minutesText } from '../figures'
import { COURSE_STUDY, TOPIC_STUDY } from '../modules'
import { getPracticeRemain, getSubjectExams } from '../requests'
import { secondsLeft } from '../study/chapters'
import type { StudySession } from '../study/useStudySession'
import type { CoursePractice } from './useCoursePractice'

const TEXTS = 'pages.courseLearning.study.components.courseInfo'

/** The exam that belongs to the study: the course's own, the topic's or the stage's. */
export function useStudyExam(session: StudySession, practice: CoursePractice) {
  const { ProjType, ProjId } = session.target

  /** A course's attempts left today, or the number of a topic's exams. */
  const { data: count, reload } = useLoad(async () => {
    if (ProjType === COURSE_STUDY) return getPracticeRemain(ProjId)
    if (ProjType === TOPIC_STUDY) return (await getSubjectExams({ Id: ProjId })).List?.length
  })
  onReturn(reload)

  /** What must be studied first; empty once every chapter is finished. */
  const obstacle = computed(() => {
    const left = secondsLeft(session.chapters)
    return left ? t(`${TEXTS}.needToLearn1`) + minutesText(left) + t(`${TEXTS}.needToLearn2`) : ''
  })

  const offered = computed(() => {
    if (!setting.currentCourserExamShow) return false
    if (ProjType === COURSE_STUDY) return session.chapters.some(practice.canReview)
    if (ProjType === TOPIC_STUDY) return !!count.value
    return ProjType === CLASS_MODULE && !!session.examId
  })

  function open() {
    if (ProjType === TOPIC_STUDY) return navigateTo('/pages/special/exam/exam', { id: ProjId })
    if (ProjType === CLASS_MODULE) {
      const query = { examId: session.examId ?? '', moduleId: CLASS_MODULE, isLoop: session.isExamLoop }
      return navigateTo('/pages/exam/confirm/confirm', query)
    }
    if (obstacle.value) return showToast(obstacle.value)
    // While the attempts are not known, the server decides.
    return count.value === 0 ? showToast('考试次数已达上限') : practice.begin()
  }

  return { offered, obstacle, attempts: count, open }
}
