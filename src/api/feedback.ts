import { endpoints, op } from './endpoint'

export const FeedbackTypeId = { system: 1, course: 2, question: 3 } as const

/** What a feedback is about. */
export interface FeedbackTarget {
  FeedbackTypeId: number
  ModuleId: number
  ProjectId: string
  /** The question or the courseware. */
  AttributeId: string
}

export interface QuestionFeedback extends FeedbackTarget {
  CompanyId: number
  /** The kind of problem: a `value` of the type list. */
  QuestionTypeId: number
  QuestionRemark: string
  /** The uploader's items as a JSON text. */
  QuestionFiles: string
}

export const feedbackApi = endpoints('PersonalCenter/Feedback/', {
  GetQuestionTypeList: op<{ FeedbackTypeId: number }, { List: { value: number; label: string }[] }>(),
  Add: op<QuestionFeedback, { Id?: string } | null>(),
})
