/*
 * Loads a topic's detail and derives from it the ordered stages and the counts for its question
 * banks, materials and exams. The exams come from a second request, sent after a detail with
 * stages has arrived.
 */
import { computed, reactive, ref } from 'vue'
import type { SubjectDetail, SubjectStage } from '@/api/topics'
import { useLoad } from '@/core'
import { onReturnFromStudy } from '@/features/courses'
import { getSubject, getSubjectExams } from '../requests'
import { orderStages } from './stages'

export function useTopicDetail(Id = '') {
  const stages = ref<SubjectStage[]>([])
  const counts = reactive({ questionbank: 0, download: 0, exam: 0 })

  const exams = useLoad(() => getSubjectExams({ Id }), {
    immediate: false,
    onData: ({ List }) => (counts.exam = List?.length ?? 0),
  })

  function onData({ UserStageChapter, QuestionBank, Material }: SubjectDetail) {
    // A reply without stages leaves the earlier stages and counts as they were, and does not ask
    // for the exams.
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
  if (Id) onReturnFromStudy(reload)

  // `firstLoad` and the returned `failed` both need an empty detail, so a reload behind a detail
  // already held raises neither.
  const firstLoad = computed(() => loading.value && !detail.value && !failed.value)
  return { detail, stages, counts, firstLoad, failed: computed(() => !detail.value && failed.value), reload }
}
