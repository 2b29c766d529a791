import { watch, type Ref } from 'vue'
import type { IslandStartAnswer } from '@/api/island'
import { useSubmit } from '@/components'
import { navigateTo, useAlive } from '@/core'
import { ANSWER_MODULE } from '../answerModule'
import { startIslandAnswer } from '../requests'

/** Starts a work from a sheet and opens it, unless the sheet has been closed. After a failure it stays open. */
export function useStartAnswer(sheetOpen: Ref<boolean>) {
  const alive = useAlive()
  let closings = 0
  watch(sheetOpen, (open) => open || closings++)

  return useSubmit(async (request: IslandStartAnswer) => {
    if (!request.TemplateId || !request.PositionId) return
    const before = closings
    const work = await startIslandAnswer(request)
    if (!alive() || closings > before) return
    sheetOpen.value = false
    const query = { moduleId: ANSWER_MODULE, projectId: request.TemplateId, workId: work.WorkId }
    await navigateTo('/pages/answer/practice/practice', query, { wait: true })
  }).submit
}
