import { watch, type Ref } from 'vue'
import type { IslandStartAnswer } from '@/api/island'
import { useSubmit } from '@/components'
import { navigateTo } from '@/core'
import { ANSWER_MODULE } from '../answerModule'
import { startIslandAnswer } from '../requests'

/** Starts a work from a sheet and opens it, unless the sheet has been closed. After a failure it stays open. */
export function useStartAnswer(sheetOpen: Ref<boolean>) {
  let closings = 0
  watch(sheetOpen, (open) => open || closings++)

  return useSubmit(
    async (request: IslandStartAnswer) => {
      if (!request.TemplateId || !request.PositionId) return false
      const before = closings
      const { WorkId } = await startIslandAnswer(request)
      return closings === before && WorkId
    },
    {
      repeatable: true,
      next(workId, { TemplateId: projectId }) {
        sheetOpen.value = false
        const query = { moduleId: ANSWER_MODULE, projectId, workId }
        return navigateTo('/pages/answer/practice/practice', query, { wait: true })
      },
    },
  ).submit
}
