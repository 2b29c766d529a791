import type { CourseSummary } from '@/api/courses'
import type { ModuleRef } from '@/api/records'
import { signWhenSlow } from '@/components'
import { markTopPage, navigateTo, t, type MessageKey } from '@/core'
import { showToast } from '@/platform'
import { COURSE_STUDY } from './modules'
import { checkCourseStudy } from './requests'

const CONFIDENTIAL = 'pages.courseLearning.course.components.cardLook.tipPrivacy'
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
  const reply = await signWhenSlow(checkCourseStudy(course.CourseId)).catch(() => null)
  if (!stillThere()) return
  if (!reply) return showToast(t('pages.courseLearning.course.components.cardLook.tipDataFailed'))
  if (!reply.IsStudy) {
    const reason = REFUSALS[reply.ErrorType ?? '']
    return showToast(t(reason ?? 'pages.courseLearning.course.components.cardLook.tipIslandPrivacy'))
  }
  await navigateTo('/pages/courseLearning/study/study', {
    course: course.CourseId,
    moduleId: module,
    proj2Id: course.PeriodId,
  })
}
