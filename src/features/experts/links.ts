import type { ExpertQuestionRecord } from '@/api/experts'
import { navigateTo, t } from '@/core'

/** A missing id may come as the text "null". */
export const givenId = (id?: string) => (id && id !== 'null' ? id : '')

export const askLabel = (online: boolean) =>
  t(`pages.expert.detail.question.${online ? 'question' : 'leave'}`)

export const editQuestion = ({ QuestionId }: ExpertQuestionRecord, expertId: string) =>
  navigateTo('/pages/expert/question/question', { expertId, questionId: QuestionId })
