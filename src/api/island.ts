import type { JudgeResult, QuestionList, Submission, WorkRef } from './answering'
import { endpoints, op } from './endpoint'

export type IslandQuestionState = 'All' | 'NotAnswer' | 'AnswerWrong' | 'AnswerCorrect'

export interface IslandAnswerStrategy {
  /** The node of a practice, or the knowledge cell of a test. */
  Id: string
  Type: IslandQuestionState
  Count: number
}

export interface IslandStartAnswer {
  PositionId: string
  TemplateId: string
  TestType: 'TheoryQuestion' | 'TheoryTest'
  Strategies: IslandAnswerStrategy[]
}

export const islandStudentQuestionApi = endpoints('Island/StudentQuestion/', {
  StartAnswer: op<IslandStartAnswer, WorkRef>(),
  GetAnswerQuestions: op<WorkRef, QuestionList>(),
  // The server spells it so.
  SubmitPratice: op<Submission & { TemplateId: string }>(),
  GetJudgeState: op<WorkRef, JudgeResult>(),
  GetStudyResult: op<WorkRef, QuestionList>(),
  GetReviewQuestions: op<{ TemplateId: string; NodeId: string }, QuestionList>(),
})

export const islandWrongQuestionApi = endpoints('Island/StudentQuestionsWrong/', {
  GetQuestions: op<{ TemplateId: string; CellId: string }, QuestionList>(),
  RemoveWrongQuestion: op<{
    TemplateId: string
    QuestionRecordId: string
    QuestionId: number | string
    IsRemove: true
  }>(),
})
