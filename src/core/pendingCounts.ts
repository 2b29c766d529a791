import { trainingClassApi } from '@/api/classes'
import { assessmentApi } from '@/api/evaluations'
import { theoryExamApi } from '@/api/exams'
import { messageApi } from '@/api/messages'
import { surveyApi } from '@/api/questionnaires'
import { subjectApi } from '@/api/topics'
import { wrap, wrapCached } from './requests/wrap'
import { checkModule } from './modules/moduleAccess'

declare global {
  interface AppEvents {
    /** Messages were read, so their count is out of date. */
    onSetMessageReaded: void
  }
}

const getUserExamCount = wrap(theoryExamApi.GetUserExamCount)
const studentGetSurveyCount = wrap(surveyApi.StudentGetSurveyCount)
const getStudentAssessList = wrap(assessmentApi.GetStudentAssessList)
const getMySubjectCount = wrap(subjectApi.GetMySubjectCount)
const getClassCount = wrapCached(trainingClassApi.GetClassCount, 1)
const getMessageList = wrap(messageApi.GetList)

/** How many things of each kind wait for the user: the figures of the badges. */
export const pendingCounts = {
  exams: () => getUserExamCount(),
  questionnaires: () => studentGetSurveyCount({}),
  evaluations: async () => (await getStudentAssessList({ history: false })).TotalCount,
  topics: async () => (await getMySubjectCount()).TotalCount,
  async classes() {
    const { CanStudy, Graduated } = await getClassCount()
    return CanStudy - Graduated
  },
  async classEvaluations() {
    const { AssessNumber, AssessComplate } = await getClassCount()
    return AssessNumber - AssessComplate
  },
  async messages() {
    if (!(await checkModule('ServiceNotification'))) return 0
    const unread = await getMessageList(
      { MessageState: 'SendSuccess' },
      { PageSize: 12, CurrentPageIndex: 0, IsPage: false, SortField1: 'NoticeTime', SortType1: 'DESC' },
    )
    return unread?.TotalCount ?? 0
  },
}

/** One request at a time, which leaves the connection to the page's own. Fails when any count does. */
export async function countAllPending(): Promise<number> {
  let total = 0
  for (const count of Object.values(pendingCounts)) total += await count()
  return total
}
