import type { PropertySelection } from './categories'
import { endpoints, op } from './endpoint'
import type { ListResult } from './records'

/** The module whose categories classify the shares. */
export const SHARE_CATEGORIES = 410101

/** `All` is for list queries only. */
export const ExperienceState = {
  All: 0,
  Published: 1,
  Draft: 2,
  Audit: 3,
  Unpublished: 4,
  Rejected: 5,
} as const

export const ExperienceActionType = { Collect: 0, Like: 1, View: 2 } as const

/** What a card shows of a share. */
export interface ExperienceSummary {
  ExperienceId: string
  Title: string
  AuthorId: number
  CoverId: string
  State: number
  ViewNum: number
}

export interface ExperienceInfo extends ExperienceSummary {
  CompanyId: number
  PublishTime?: string | null
  CreateTime: string
  UpdateTime?: string | null
  LikeNum: number
  CommentNum: number
  CollectNum: number
  RejectReason?: string | null
}

export interface ExperienceContent {
  Title: string
  Content: string
  /** The JSON text of a list of file ids. */
  Picture?: string | null
  OrderIndex: number
}

export interface ExperienceDetail {
  Info: ExperienceInfo
  /** In any order. */
  Contents?: ExperienceContent[] | null
  IsLike?: boolean
  IsCollect?: boolean
}

/** A new share has only the required fields; an edited one goes back with all that it came with. */
export type ExperienceDraft = Partial<ExperienceInfo> &
  Pick<ExperienceInfo, 'Title' | 'CoverId' | 'State' | 'AuthorId' | 'CompanyId'>

export interface CommentDraft {
  /** Set when a comment is edited. */
  CommentId?: string
  ExperienceId: string
  Content: string
  /** The comment that this one answers. */
  AnswerId?: string
}

export interface ExperienceComment extends CommentDraft {
  CommentId: string
  Creator: number
  CreateTime: string
  /** The user who is answered; absent or 0 for a root comment. */
  Respondent?: number
  /** A root comment's replies, and the replies to those. */
  ReplyList?: ExperienceComment[] | null
}

export interface ExperienceUserComment extends ExperienceSummary {
  CommentId: string
  Content: string
  CommentTime: string
  Respondent?: number
}

export interface ExperienceUserInfo {
  UserId: number
  CompanyId: number
  ShareCount: number
  CollectCount: number
  CommentCount: number
  /** Holds the sharer title. */
  IsTalented: boolean
  /** The place in the ranking. The server spells it so. */
  OderNum: number
}

export interface ExperienceSearch {
  SearchText: string
  Property?: PropertySelection[]
  State: number
  Author?: number
}

export const experienceShareApi = endpoints('Resource/ExperienceShare/Student/', {
  GetInfosList: op<ExperienceSearch, ListResult<ExperienceInfo>>(),
  GetInfos: op<{ ExperienceId: string }, ExperienceDetail>(),
  /** Saves edits too, and may answer them with another id. */
  Add: op<{ Info: ExperienceDraft; Contents: ExperienceContent[] }, { Id: string }>(),
  Delete: op<string[]>(),
  Unpublish: op<string>(),
  /** `State` is an `ExperienceActionType`, `Creator` the user who acts; `IsState` false undoes the action. */
  UserAction: op<{ State: number; ExperienceId: string; Creator: number; IsState: boolean }>(),
  /** A reply may stand in `List` as well as under its root. */
  GetComment: op<{ ExperienceId: string }, { List: ExperienceComment[] }>(),
  SaveComment: op<CommentDraft, { Id: string }>(),
  DeleteComment: op<{ CommentId: string }>(),
  GetUserInfo: op<{ UserId: number }, ExperienceUserInfo>(),
  /** The shares that a user has collected. */
  GetUserSharingOperation: op<{ UserId: number }, ListResult<ExperienceInfo>>(),
  GetCommentInfoList: op<{ UserId: number }, ListResult<ExperienceUserComment>>(),
  GetShareCensus: op<void, { List: { UserId: number; Count: number }[] }>(),
})
