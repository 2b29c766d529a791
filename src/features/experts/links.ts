import type { ExpertQuestionRecord } from '@/api/experts'
import { navigateTo, t } from '@/core'

/** Links from outside the app write a missing id as "null". */
export const givenId = (id?: string) => (id && id !== 'null' ? id : '')

export const askLabel = (online: boolean) =>
  t(`pages.expert.detail.question.${online ? 'question' : 'leave'}`)

export const editQuestion = ({ QuestionId }: ExpertQuestionRecord, expertId: string) =>
  navigateTo('/pages/expert/question/question', { expertId, questionId: QuestionId })
