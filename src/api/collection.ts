import { endpoints, op } from './endpoint'

export interface QuestionCollectionKey {
  ModuleId: number
  ProjectId: string
  QuestionRecordId: string
}

export const questionsCollectionApi = endpoints('PersonalCenter/QuestionsCollection/', {
  IsCollection: op<QuestionCollectionKey, boolean>(),
  AddCollection: op<QuestionCollectionKey>(),
  DeleteCollection: op<QuestionCollectionKey>(),
})
