import { endpoints, op } from './endpoint'
import type { ListResult } from './records'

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

export interface FeedbackRecord {
  Id: string
  FeedbackType?: { Id: number; Name: string } | null
  /** The kind of problem. */
  QuestionType?: { Name: string }
  /** An administrator has replied. */
  IsReadReply: boolean
  CreateTime: string
  /** The question, with the id of its type, or the courseware. */
  Prj?: { PrjType?: number; PrjName?: string } | null
  QuestionRemark: string
  /** The JSON text of a list of file ids, or of records with a `fileId`. */
  QuestionFiles?: string | null
  ReplyTime?: string
  ReplyRemark?: string
}

/** -1 restricts nothing. */
export interface FeedbackSearch {
  IsReadReply: number
  FeedbackTypeId: number
}

export const feedbackApi = endpoints('PersonalCenter/Feedback/', {
  GetList: op<{ DataState: 'Normal'; Search: FeedbackSearch }, ListResult<FeedbackRecord>>(),
  GetQuestionTypeList: op<{ FeedbackTypeId: number }, { List: { value: number; label: string }[] }>(),
  Add: op<QuestionFeedback, { Id?: string } | null>(),
})
