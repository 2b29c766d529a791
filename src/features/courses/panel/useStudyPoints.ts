import { computed, reactive, ref, watch } from 'vue'
import { getIntValue, useLoad } from '@/core'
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
  const tasks = ProjType === TOPIC_STUDY ? TOPIC_TASKS : COURSE_TASKS
  const useTask = (TaskType: string) => useLoad(() => getTaskIntegralInfo({ TaskType, r: Math.random() }))

  const study = useTask(tasks.study)
  const exam = useTask(tasks.exam)
  const examOffer = useLoad(async () =>
    ProjType === COURSE_STUDY ? getCourseExamRemainIntegral({ CourseId: ProjId }) : undefined,
  )
  const { data: config } = useLoad(() => getCustomerConfig({}))
  const { data: running } = useLoad(() => getTaskShowInfo())
  onReturn(() => Promise.all([exam.reload(), examOffer.reload()]))

  /** Earned since the page opened: in the open log, and in those before it. */
  const inOpenLog = ref(0)
  const inEarlierLogs = ref(0)
  watch(
    () => session.logs,
    () => {
      inEarlierLogs.value += inOpenLog.value
      inOpenLog.value = 0
    },
  )

  const examEarned = computed(() => exam.data.value?.Integral ?? 0)
  const examMax = computed(() => exam.data.value?.MaxIntegral ?? 0)

  return reactive({
    studyTask: tasks.study,
    inOpenLog,
    studyEarned: computed(() => (study.data.value?.Integral ?? 0) + inEarlierLogs.value + inOpenLog.value),
    studyMax: computed(() => study.data.value?.MaxIntegral ?? 0),
    examEarned,
    examMax,
    examObtainable: computed(() =>
      Math.max(0, Math.min(examOffer.data.value?.Integral ?? 0, examMax.value - examEarned.value)),
    ),
    shownOnCards: computed(
      () => !!running.value?.List?.some(({ ModuleId }) => getIntValue(ModuleId) === ProjType),
    ),
    hasPanel: computed(
      () =>
        !!config.value?.IntegralDetailEnbale &&
        !study.failed.value &&
        (ProjType === COURSE_STUDY || ProjType === TOPIC_STUDY),
    ),
  })
}

export type StudyPoints = ReturnType<typeof useStudyPoints>
