import type { PropertySelection } from './categories'
import { endpoints, op } from './endpoint'
import type { ListResult } from './records'

export interface ExpertRecord {
  ExpertId: string
  Realname: string
  Photo?: string | null
  /** Online. */
  IsInLine: boolean
  /** Joined by commas. */
  Tag?: string | null
  AskCount: number
  AnswerCount: number
  /** The signed-in user is this expert. */
  Expert: boolean
  Detail?: string | null
}

export interface ExpertQuestionRecord {
  QuestionId: string
  ExpertId: string
  Question: string
  /** The name of its category. */
  QuestionType?: string | null
  QuesName: string
  QuesImg?: string | null
  QuesCompany?: string | null
  QuesTime: string
  /** The signed-in user asked it. */
  Questioner: boolean
  /** The signed-in user is the expert who was asked. */
  Expert: boolean
  AnswerId?: string | null
  /** The JSON text of [a stored rich-text document, attachments]; old answers are plain text. */
  Answer?: string | null
  AnswName: string
  AnswImg?: string | null
  AnswTime?: string | null
}

export interface QuestionDetails {
  Content: string
  /** 0 by name, 1 anonymously. */
  Anonymous: number
}

type Questions = ListResult<ExpertQuestionRecord>

export const expertApi = endpoints('Communication/Expert/', {
  GetStudentExpertList: op<{ ExpertType?: PropertySelection[] }, ListResult<ExpertRecord>>(),
  GetStudentExpertInfo: op<{ ExpertId: string }, ExpertRecord>(),
  GetSolvedQuestionList: op<{ ExpertId: string }, Questions>(),
  GetUnSolvedQuestionList: op<{ ExpertId: string }, Questions>(),
  /** The server spells it so. `Index` is "0" for all, "1" for the answered, "2" for the unanswered. */
  GetQuestionHistorytList: op<{ SearchText: string; Index: string }, Questions>(),
  GetQuestionInfo: op<{ QuestionId: string }, QuestionDetails>(),
  AddQuestion: op<QuestionDetails & { ExpertId: string }, string>(),
  UpdateQuestion: op<QuestionDetails & { QuestionId: string }>(),
  DelQuestion: op<{ QuestionId: string }>(),
  AddAnswer: op<{ QuestionId: string; Content: string }>(),
  DelAnswer: op<{ QuestionId: string; AnswerId: string }>(),
})
