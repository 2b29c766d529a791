import { computed, reactive } from 'vue'
import { useLoad } from '@/core'
import { onReturnFromStudy } from '@/features/courses'
import {
  getAssess,
  getClassDetailBaseInfo,
  getRequires,
  getResultSummary,
  getStageContents,
} from '../requests'

export type ClassGuide = ReturnType<typeof useClassGuide>

/** All that the guide shows. The requests go side by side, and each part fills in as its reply comes. */
export function useClassGuide(classId: string) {
  const options = { immediate: !!classId }
  const summary = useLoad(() => getResultSummary({ Id: classId }), options)
  const requires = useLoad(() => getRequires({ Id: classId }), options)
  const assess = useLoad(() => getAssess({ ClassId: classId }), options)
  const stages = useLoad(() => getStageContents({ ClassId: classId }), options)
  const info = useLoad(() => getClassDetailBaseInfo({ ClassId: classId }), options)
  if (classId) onReturnFromStudy(() => [summary, assess, stages].map(({ reload }) => reload()))

  return reactive({
    classId,
    info: info.data,
    reloadInfo: () => classId && info.reload(),
    /** Until then it would tell of no requirements, and what can be tapped would move. */
    loading: computed(() =>
      [info, summary, requires].some(({ loading, data }) => loading.value && !data.value),
    ),
    /** Without these, the guide would tell of no study and no requirements. */
    failed: computed(
      () => [summary, requires].find(({ failed, data }) => failed.value && !data.value)?.failed.value,
    ),
    retry: () => [summary, requires, assess, stages, info].map(({ reload }) => reload()),
    assess: assess.data,
    summary: computed(() => summary.data.value ?? {}),
    requires: computed(() => requires.data.value?.RequireContent ?? {}),
    stages: computed(() => stages.data.value?.List ?? []),
  })
}
