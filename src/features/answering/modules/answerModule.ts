/*
 * Types one module's entry: a group of requests and settings for each generic page, so that the
 * pages need no knowledge of the module's own endpoints.
 */
import type { JudgeResult, QuestionBasicInfo, QuestionList, Submission } from '@/api/answering'
import type { TileName } from '../judge/records'

/** What a module without answering pages of its own tells the five generic ones. */
export interface AnswerModule {
  practice: {
    title: string
    getList: (workId: string) => Promise<QuestionList>
    submit: (projectId: string, submission: Submission) => Promise<unknown>
  }
  judge: {
    getState: (workId: string) => Promise<JudgeResult>
    showItem: TileName[]
  }
  result: {
    title: string
    getList: (workId: string) => Promise<QuestionList>
    collectionModuleId: number
  }
  view: {
    getList: (projectId: string, project2Id: string) => Promise<QuestionList>
    collectionModuleId: number
  }
  wrong: {
    getList: (projectId: string, project2Id: string) => Promise<QuestionList>
    /**
     * Gets the question's whole basic info, because a module may need several of its ids, as
     * island does.
     */
    remove: (projectId: string, question: QuestionBasicInfo) => Promise<unknown>
  }
}
