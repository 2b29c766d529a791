/*
 * Gathers the points figures of a study session: what studying and the exam have earned, their
 * maximums, what the exam can still bring and where points are shown. The study total is loaded
 * once, and points counted since then are added to it here. The exam's figures are loaded anew at
 * each return to the page.
 */
import { computed, reactive, ref, watch } from 'vue'
import type { PointsTaskInfo } from '@/api/points'
import { getIntValue, useLoad, useStored } from '@/core'
import { onReturn } from '@/platform'
import { COURSE_STUDY, TOPIC_STUDY } from '../modules'
import {
  getCourseExamRemainIntegral,
  getCustomerConfig,
  getTaskIntegralInfo,
  getTaskShowInfo,
} from '../requests'
import type { StudySession } from '../study/useStudySession'

const TOPIC_TASKS = { study: 'TrainSubjectFormalLearning', exam: 'TrainSubjectFormalExam' }
// The server spells the second one so.
const COURSE_TASKS = { study: 'ResourceCourseStudy', exam: 'RescourceCourseExam' }

export function useStudyPoints(session: StudySession) {
  const { ProjType, ProjId } = session.target
  // A training class falls under the course tasks too, though it gets no panel.
  const tasks = ProjType === TOPIC_STUDY ? TOPIC_TASKS : COURSE_TASKS
  const useTask = (TaskType: string) =>
    useLoad(async () => {
      const info = await getTaskIntegralInfo({ TaskType, r: Math.random() })
      // A missing answer counts as 0 of 0, so an undefined figure means that nothing has loaded.
      return { Integral: info?.Integral ?? 0, MaxIntegral: info?.MaxIntegral ?? 0 }
    })

  const study = useTask(tasks.study)
  const exam = useTask(tasks.exam)
  const examOffer = useLoad(async () =>
    ProjType === COURSE_STUDY ? getCourseExamRemainIntegral({ CourseId: ProjId }) : undefined,
  )
  // The study task is left out: a fresh total may already hold the points counted here, and
  // studyEarned would add them twice.
  onReturn(() => Promise.all([exam.reload(), examOffer.reload()]))

  // A company has them or not: what held last time takes its place at once.
  const shownOnCards = useStored(`kv-study-points-${ProjType}`, false)
  const shownInPanel = useStored('kv-study-points-panel', false)
  const isRunning = ({ ModuleId }: PointsTaskInfo) => getIntValue(ModuleId) === ProjType
  useLoad(async () => !!(await getTaskShowInfo())?.List?.some(isRunning), {
    onData: (shown) => (shownOnCards.value = shown),
  })
  useLoad(async () => !!(await getCustomerConfig({}))?.IntegralDetailEnbale, {
    onData: (shown) => (shownInPanel.value = shown),
  })

  /** Earned since the page opened: in the open log, and in those before it. */
  const inOpenLog = ref(0)
  const inEarlierLogs = ref(0)
  // Runs when the logs are replaced. With 2 points in earlier logs and 3 in the open one, it
  // leaves 5 and 0, so the sum does not drop; clearing first would lose the 3.
  watch(
    () => session.logs,
    () => {
      inEarlierLogs.value += inOpenLog.value
      inOpenLog.value = 0
    },
  )

  const examEarned = computed(() => exam.data.value?.Integral)
  const examMax = computed(() => exam.data.value?.MaxIntegral)

  // For examObtainable, an offer of 10 with 15 of 20 points earned gives 5, and with all 20 earned
  // gives 0.
  return reactive({
    studyTask: tasks.study,
    inOpenLog,
    studyEarned: computed(
      () => study.data.value && study.data.value.Integral + inEarlierLogs.value + inOpenLog.value,
    ),
    studyMax: computed(() => study.data.value?.MaxIntegral),
    examEarned,
    examMax,
    examObtainable: computed(() =>
      Math.max(
        0,
        Math.min(examOffer.data.value?.Integral ?? 0, (examMax.value ?? 0) - (examEarned.value ?? 0)),
      ),
    ),
    shownOnCards,
    hasPanel: computed(() => shownInPanel.value && (ProjType === COURSE_STUDY || ProjType === TOPIC_STUDY)),
  })
}

export type StudyPoints = ReturnType<typeof useStudyPoints>
