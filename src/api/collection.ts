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

/** One collection for courses, banks, articles and shares. */
export const collectionApi = endpoints('Operation/Collection/', {
  IsCollection: op<{ Id: string }, boolean>(),
  AddCollection: op<{ Id: string }>(),
  DeleteCollection: op<{ Id: string }>(),
})
