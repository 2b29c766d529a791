import { computed, watch } from 'vue'
import { getQuestionFile, insist, useLoad } from '@/core'

/** A question's picture or attachment. One that cannot be had is simply missing. */
export function useQuestionFile(fileId: () => string) {
  const { data, loading, failed, reload } = useLoad(() => insist(() => getQuestionFile(fileId())))
  watch(fileId, () => reload())

  return computed(() => {
    const file = loading.value || failed.value ? undefined : data.value
    const url = file?.urlTarget || file?.url
    return url ? { url, mime: file.mimeTarget || file.mime || '' } : undefined
  })
}
