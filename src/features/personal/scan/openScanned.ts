/*
 * Takes the text of a scanned code to the course, class or exam it names, or shows a toast if it
 * names none. A class is looked up on the server first, and the reply decides which page opens.
 */
import { markTopPage, navigateTo, setting, t } from '@/core'
import { getClassDetailBaseInfo } from '@/features/classes'
import { openCourse } from '@/features/courses'
import { showToast } from '@/platform'
import { readScannedLink } from './scannedLink'

async function openClass(classId: string) {
  const stillThere = markTopPage()
  try {
    const info = await getClassDetailBaseInfo({ ClassId: classId })
    if (!stillThere()) return
    // The scanned id is a string while the reply's may be a number, hence `String`. A reply
    // without this very id leads to the page for limited access.
    if (String(info?.ClassId) === classId) await navigateTo('/pages/trainingClass/study/study', { classId })
    else await navigateTo('/pages/trainingClass/limited/limited')
  } catch {
    // The code can simply be scanned again.
  }
}

export async function openScanned(text: string): Promise<void> {
  const target = readScannedLink(text, setting.qrLinkBaseAddress)
  if (!target) showToast(t('pages.personal.index.invalid'))
  else if (target.kind === 'course') await openCourse({ CourseId: target.id })
  else if (target.kind === 'class') await openClass(target.id)
  else await navigateTo('/pages/exam/joinExam/index', { ExamId: target.id })
}
