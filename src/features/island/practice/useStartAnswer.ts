import type { Ref } from 'vue'
import type { IslandStartAnswer } from '@/api/island'
import { useSubmit } from '@/components'
import { navigateTo, useAlive } from '@/core'
import { ANSWER_MODULE } from '../answerModule'
import { startIslandAnswer } from '../requests'

/** Starts a work from a sheet and opens it. After a failure the sheet stays open for another try. */
export function useStartAnswer(sheetOpen: Ref<boolean>) {
  const alive = useAlive()
  return useSubmit(async (request: IslandStartAnswer) => {
    if (!request.TemplateId || !request.PositionId) return
    const work = await startIslandAnswer(request).catch(() => null)
    if (!work || !alive() || !sheetOpen.value) return
    sheetOpen.value = false
    const query = { moduleId: ANSWER_MODULE, projectId: request.TemplateId, workId: work.WorkId }
    await navigateTo('/pages/answer/practice/practice', query, { wait: true })
  }).submit
}
