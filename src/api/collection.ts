/*
 * Types two ways of keeping favourites: questions, addressed by a three-part key, and other
 * resources, addressed by one id.
 */
import type { QuestionRecord } from './answering'
import { endpoints, op } from './endpoint'
import type { ListResult } from './records'

/**
 * Checking, adding and deleting take this same triple, so an entry must be removed with the values
 * it was added with.
 */
export interface QuestionCollectionKey {
  ModuleId: number
  ProjectId: string
  QuestionRecordId: string
}

export interface CollectedQuestionEntry extends QuestionRecord {
  ModuleId: number
  ProjectId: string
  CollectTime: string
}

/**
 * Each field is optional, so an empty object is a valid search.
 */
export interface CollectedQuestionSearch {
  ProjectId?: string
  ModuleId?: number
  QuestionTitle?: string
}

export const questionsCollectionApi = endpoints('PersonalCenter/QuestionsCollection/', {
  GetList: op<{ Search: CollectedQuestionSearch }, ListResult<CollectedQuestionEntry>>(),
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
