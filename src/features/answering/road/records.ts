import type { JudgeProgress, QuestionRecord, Submission } from '@/api/answering'
import type { WorkType } from '../questions/looks'
import type { PreparedQuestion, QuestionListOptions } from '../questions/questionList'

/** A page with its query. */
export type Destination = {
  [Path in keyof PageQueries]: [path: Path, query: PageQueries[Path]]
}[keyof PageQueries]

/** What a page loads. Its fields are spelled as the server's replies spell them, so most replies fit as they are. */
export interface Paper {
  List?: QuestionRecord[]
  QuestionList?: QuestionRecord[]
  /** For a work that the load itself has started. */
  WorkId?: string
  order?: QuestionListOptions
  canPaste?: boolean
}

/** What an error report or a collected question is filed under. */
export interface QuestionSource {
  ModuleId: number
  ProjectId: string
}

/** How a module shows a judged work. */
export interface ReviewRecord {
  /** "View result" by default. */
  title?: string
  load: () => Promise<Paper> | Paper
  /** The page shows its empty view unless these lead away. */
  onLoadError?: (error: unknown) => unknown
  onEmpty?: () => unknown
  /** "Show" by default. */
  mode?: WorkType
  /** Offers the error report wherever the solution shows. */
  report?: QuestionSource
  collect?: QuestionSource
}

/** How a module lets its questions be answered or browsed. */
export interface AnswerRecord extends ReviewRecord {
  title: string
  /** "Doing" by default. */
  mode?: WorkType
  onLoaded?: () => unknown
  /** "up" by default. A countdown without `downFrom` stands still until `clock.countDown` is called. */
  clock?: 'up' | { downFrom?: number } | 'none'
  /** Offered until the solution shows; on by default. */
  mark?: boolean
  /** The first-use guide; on by default. */
  guide?: boolean
  /** By default a page that submits asks first. A function is called instead of leaving. */
  leave?: 'ask' | 'free' | (() => unknown)
  /** The ids under which the position is remembered. */
  position?: [projectId: string, secondId?: string]
  /** In "Practice": a final answer has revealed a solution. Gets all the questions revealed so far. */
  onReveal?: (revealed: PreparedQuestion[]) => unknown

  /** Unless the paper brings it. */
  workId?: string
  /** `seconds` is the time used. A page without `submit` has a close button instead. */
  submit?: (submission: Submission, seconds: number) => Promise<unknown>
  /** Its judging, which tells whether a hand-in without an answer has arrived. */
  getState?: (workId: string) => Promise<JudgeProgress>
  /** The page that replaces this one after the submission. */
  next?: (workId: string, seconds: number) => Destination
  /** For a module with rules of its own: these are called instead of `submit`, which may then be left out. */
  onSubmitAsked?: () => unknown
  onTimeUp?: (overslept: boolean) => unknown
}
