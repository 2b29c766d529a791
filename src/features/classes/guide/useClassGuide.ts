import { computed, reactive } from 'vue'
import { useLoad } from '@/core'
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
  const summary = useLoad(() => getResultSummary({ Id: classId }), options).data
  const requires = useLoad(() => getRequires({ Id: classId }), options).data
  const assess = useLoad(() => getAssess({ ClassId: classId }), options).data
  const stages = useLoad(() => getStageContents({ ClassId: classId }), options).data
  const { data: info, loading } = useLoad(() => getClassDetailBaseInfo({ ClassId: classId }), options)

  return reactive({
    classId,
    info,
    loading,
    assess,
    summary: computed(() => summary.value ?? {}),
    requires: computed(() => requires.value?.RequireContent ?? {}),
    stages: computed(() => stages.value?.List ?? []),
  })
}
