import { endpoints, op } from './endpoint'
import type { ListResult } from './records'

export interface EvaluationRecord {
  AssessId: string
  /** Names the form. */
  AssessmentId: string
  Name: string
  BeginTime?: string
  EndTime?: string
  ClassName?: string | null
  /** The learner has written it. */
  WriteResult: boolean
  ProjId?: string | null
  /** How many have written it. */
  Count?: number | null
  /** As a training class has them. */
  Terminals?: string | null
}

export const AnswerType = { onlyInput: 1, onlyScore: 2, both: 3 } as const

export interface EvaluationQuestion {
  QuestionName: string
  AnswerType: number
  /** The highest score. */
  Score: number
  AnswerScore?: number | null
  Answer?: string | null
}

export interface EvaluationSection {
  AssessTypeName: string
  IsToTeacher: boolean
  ToTeacher?: { Id: number } | null
  QuestionModel: EvaluationQuestion[] | null
}

/** It has more fields than these, and all go back to the server as they came. */
export interface EvaluationModel {
  Name: string
  Purpose: number
  State: number
  ProjectId?: string | null
  ModuleId?: number | null
  TrainingAssessTypeModel: EvaluationSection[]
}

export const assessmentApi = endpoints('TrainingAssess/AssessmentStudent/', {
  /** The server spells the flag in lower case; false asks for the open evaluations. */
  GetStudentAssessList: op<{ history: boolean }, ListResult<EvaluationRecord>>(),
  SaveAnswer: op<{ TrainingAssessModel: EvaluationModel }>(),
})

export const assessmentFormApi = endpoints('TrainingAssess/AssessmentManage/', {
  /** The form, with the learner's answers once there are any. */
  GetAssessmentResult: op<
    { AssessmentId: string; ProjectId: string | null },
    { TrainingAssessModel: EvaluationModel }
  >(),
})
