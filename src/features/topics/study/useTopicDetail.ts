import { useTimeoutFn } from '@vueuse/core'
import { computed, reactive, ref } from 'vue'
import type { SubjectDetail, SubjectStage } from '@/api/topics'
import { useLoad } from '@/core'
import { onReturn } from '@/platform'
import { getSubject, getSubjectExams } from '../requests'
import { orderStages } from './stages'

/** Lets the last save of the study page arrive first. */
const RELOAD_DELAY = 200

export function useTopicDetail(Id = '') {
  const stages = ref<SubjectStage[]>([])
  const counts = reactive({ questionbank: 0, download: 0, exam: 0 })

  const exams = useLoad(() => getSubjectExams({ Id }), {
    immediate: false,
    onData: ({ List }) => (counts.exam = List?.length ?? 0),
  })

  function onData({ UserStageChapter, QuestionBank, Material }: SubjectDetail) {
    if (!UserStageChapter) return
    stages.value = orderStages(UserStageChapter)
    counts.questionbank = QuestionBank?.length ?? 0
    counts.download = Material?.length ?? 0
    void exams.reload()
  }

  const {
    data: detail,
    loading,
    failed,
    reload,
  } = useLoad(() => getSubject({ Id }), { immediate: !!Id, onData })
  const { start } = useTimeoutFn(reload, RELOAD_DELAY, { immediate: false })
  onReturn(() => Id && start())

  const firstLoad = computed(() => loading.value && !detail.value && !failed.value)
  return { detail, stages, counts, firstLoad }
}
