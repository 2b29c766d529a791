import type { ExpertQuestionRecord } from '@/api/experts'
import { camelKeys, useSubmit, type FieldSort } from '@/components'
import { t } from '@/core'
import { showModal } from '@/platform'
import { deleteAnswer, deleteExpertQuestion } from '../requests'

export const QUESTION_PAGING = { size: 10, keys: camelKeys }
export const NEWEST_FIRST: FieldSort = { field: 'UpdateTime', direction: 'desc' }

export const sortFields = (withAnswers: boolean): Record<string, string> => ({
  UpdateTime: t('pages.expert.detail.content.questin.time'),
  ...(withAnswers && { AnswerTime: t('pages.expert.detail.content.answer.time') }),
})

const DELETIONS = {
  question: ({ QuestionId }: ExpertQuestionRecord) => deleteExpertQuestion({ QuestionId }),
  reply: ({ QuestionId, AnswerId }: ExpertQuestionRecord) =>
    deleteAnswer({ QuestionId, AnswerId: AnswerId ?? '' }),
}

/** Deletes a question, or only its reply, once the user has confirmed. */
export function useDeletion(kind: keyof typeof DELETIONS, onDeleted: () => unknown) {
  return useSubmit(
    async (row: ExpertQuestionRecord) => {
      const title = t(`pages.expert.detail.content.delete.${kind}`)
      if (!(await showModal({ title, showCancel: true }))) return false
      await DELETIONS[kind](row)
    },
    {
      subject: (row) => row,
      done: onDeleted,
      success: t('global.delete.sucess'),
      failure: t('global.delete.fail'),
    },
  ).submit
}
