import type { QuestionBasicInfo, QuestionRecord } from './answering'
import { endpoints, op } from './endpoint'
import type { ListResult, ModuleRef } from './records'

export interface WrongQuestionEntry {
  QuestionRecordId: string
  Title: string
  ModuleName: string
  WrongNum: number
  /** Ready to be shown. */
  WrongRate: string | number
  CreateTime: string
  /** The first is the question to redo. */
  QuestionList: QuestionRecord[]
}

/** The server spells `MoudleId` and `MoudleName` so. */
export interface WrongModuleCount {
  MoudleId: ModuleRef | null
  MoudleName: string
  WrongNum: number
}

export interface WrongBookQuery {
  /** The learner's removal setting; null until it has been touched. */
  ExcludeSub: boolean | null
  Search: { ModuleId: null; QuestionTitle: string }
  /** None means every source. */
  ModuleIds: ModuleRef[]
}

export const wrongBookApi = endpoints('PersonalCenter/QuestionsWrong/', {
  GetMyWrong: op<WrongBookQuery, ListResult<WrongQuestionEntry>>(),
  GetWrongMoudleNum: op<void, { List: WrongModuleCount[] }>(),
  Delete: op<{ Id: string }>(),
  StartAnswer: op<QuestionBasicInfo>(),
})
