import { watch } from 'vue'
import { trainingClassApi } from '@/api/classes'
import { assessmentApi } from '@/api/evaluations'
import { theoryExamApi } from '@/api/exams'
import { messageApi } from '@/api/messages'
import { surveyApi } from '@/api/questionnaires'
import { subjectApi } from '@/api/topics'
import { onEvent, topPage } from '@/platform'
import { wrap } from './requests/wrap'
import { checkModule } from './modules/moduleAccess'

declare global {
  interface AppEvents {
    /** Messages were read, so their count is out of date. */
    onSetMessageReaded: void
  }
}

let visit = 0
const beginVisit = () => visit++
watch(topPage, beginVisit, { flush: 'sync' })
for (const event of ['appHide', 'loginEnd', 'onSetMessageReaded'] as const) onEvent(event, beginVisit)

/** A page's badges, its head and its tab bar want the same figures: each visit asks for them once. */
function oncePerVisit<Out>(ask: () => Promise<Out>) {
  let last: { visit: number; answer: Promise<Out> } | undefined
  return () => {
    if (last?.visit === visit) return last.answer
    const current = (last = { visit, answer: ask() })
    current.answer.catch(() => last === current && (last = undefined))
    return current.answer
  }
}

const getUserExamCount = oncePerVisit(() => wrap(theoryExamApi.GetUserExamCount)())
const studentGetSurveyCount = oncePerVisit(() => wrap(surveyApi.StudentGetSurveyCount)({}))
const getStudentAssessList = oncePerVisit(() => wrap(assessmentApi.GetStudentAssessList)({ history: false }))
const getMySubjectCount = oncePerVisit(() => wrap(subjectApi.GetMySubjectCount)())
const getClassCount = oncePerVisit(() => wrap(trainingClassApi.GetClassCount)())
const getUnreadMessages = oncePerVisit(() =>
  wrap(messageApi.GetList)(
    { MessageState: 'SendSuccess' },
    { PageSize: 12, CurrentPageIndex: 0, IsPage: false, SortField1: 'NoticeTime', SortType1: 'DESC' },
  ),
)

/** How many things of each kind wait for the user: the figures of the badges. */
export const pendingCounts = {
  exams: () => getUserExamCount(),
  questionnaires: () => studentGetSurveyCount(),
  evaluations: async () => (await getStudentAssessList()).TotalCount,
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
    return (await getUnreadMessages())?.TotalCount ?? 0
  },
}

/** One request at a time, which leaves the connection to the page's own. Fails when any count does. */
export async function countAllPending(): Promise<number> {
  let total = 0
  for (const count of Object.values(pendingCounts)) total += (await count()) || 0
  return total
}
