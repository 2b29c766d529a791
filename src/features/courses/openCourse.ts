import type { CourseSummary } from '@/api/courses'
import type { ModuleRef } from '@/api/records'
import { signWhenSlow } from '@/components'
import { isRefusal, markTopPage, navigateTo, t, type MessageKey } from '@/core'
import { showToast } from '@/platform'
import { COURSE_STUDY } from './modules'
import { checkCourseStudy } from './requests'

const CARD = 'pages.courseLearning.course.components.cardLook'
const CONFIDENTIAL = `${CARD}.tipPrivacy`
const REFUSALS: Record<string, MessageKey> = {
  PrivateCourse: CONFIDENTIAL,
  NoAuthorize: 'view.components.course.index.tip',
}

type CourseEntry = Pick<CourseSummary, 'CourseId' | 'PeriodId' | 'IsOffline' | 'IsPrivacy'>

/**
 * The way into a course: the study page, or a toast that says why not. A course that is marked offline or
 * confidential is refused at once; leave those marks out to let the server decide.
 */
export async function openCourse(course: CourseEntry, module: ModuleRef = COURSE_STUDY): Promise<void> {
  if (course.IsOffline) return showToast('此课程为线下课程')
  if (course.IsPrivacy) return showToast(t(CONFIDENTIAL))

  const stillThere = markTopPage()
  try {
    const reply = await signWhenSlow(checkCourseStudy(course.CourseId))
    if (!stillThere()) return
    if (!reply?.IsStudy) return showToast(t(REFUSALS[reply?.ErrorType ?? ''] ?? `${CARD}.tipIslandPrivacy`))
  } catch (error) {
    if (stillThere()) showToast(isRefusal(error) ? error.Message : t(`${CARD}.tipDataFailed`))
    return
  }
  await navigateTo('/pages/courseLearning/study/study', {
    course: course.CourseId,
    moduleId: module,
    proj2Id: course.PeriodId,
  })
}
