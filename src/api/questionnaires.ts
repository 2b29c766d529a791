import { endpoints, op } from './endpoint'
import type { Empty, ListResult } from './records'

export const SurveyState = { Underway: 1, Completed: 2, PastDue: 3 } as const
export type SurveyState = (typeof SurveyState)[keyof typeof SurveyState]

/** The values of `AllowSeeResult`. With any other, the learner sees only their own answers. */
export const ResultAccess = { Statistics: 1, Answerers: 2 } as const

export interface SurveyRow {
  SurveyId: string
  Name: string
  BeginTime: string
  EndTime: string
  CompleteTime?: string | null
  /** How many have filled it in. The server spells it so. */
  ResutlNum: number
}

export interface SurveyOption {
  OptionId: string
  Content: string
  /** 1 opens a text box under the option while it is chosen. */
  AllowHandwrite: number
  /** In results only. */
  Count?: number | null
}

export interface SurveyQuestion {
  SubjectId: string
  SurveyId: string
  Title: string
  /** "Question" is a free text, "Score" a rating. */
  BaseTx: 'Radio' | 'Checkbox' | 'Question' | 'Score'
  Score: number
  /** Of a free text or a rating, the first stands for the question itself. */
  Subject_Options?: SurveyOption[] | null
  ScoreOption?: { Score: number; Count?: number | null }[] | null
  text?: string
  /** In results only. The server spells it so. */
  SoreAverage?: number | string
}

export interface SurveyAnswer {
  AnswerOption: { AnswerId: string; AnswerContent: string }[]
  SurveyId: string
  PScore: number
  SubjectId: string
  Content?: string
}

export interface Survey {
  SurveyTitle: string
  SubjectResponses: SurveyQuestion[]
}

export interface OwnSurveyAnswer {
  /** An option, or the question itself. */
  OptionId: string
  AnswerHandwrite?: string | null
  Score?: number | null
}

export interface SurveyResult extends Survey {
  AllowSeeResult: number
  UserCount: number
  ResultDetailResponses?: OwnSurveyAnswer[] | null
}

export interface AnswererQuery {
  OptionId: string
  Score?: number
}

export const surveyApi = endpoints('Evaluation/Evaluate/', {
  StudentGetSurveyList: op<{ AnswerState: SurveyState; SearchText?: string }, ListResult<SurveyRow>>(),
  StudentGetSurveyQuestion: op<{ SurveyId: string }, Survey>(),
  /** The server spells it so. The reply names the result. */
  StudentSubimitAnswer: op<{ AnswersList: SurveyAnswer[] }, { Id: string }>(),
  /** From a questionnaire's id to that of the user's result. */
  StudentGetResultId: op<{ Id: string }, { Id: string }>(),
  StudentGetSurveyResult: op<{ Id: string }, SurveyResult>(),
  GetSubjectDetails: op<AnswererQuery, { List: { UserId: number; AnswerHandwrite?: string | null }[] }>(),
  /** How many questionnaires wait to be filled in. */
  StudentGetSurveyCount: op<Empty, number>(),
})
