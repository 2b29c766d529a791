import type { PropertySelection } from './categories'
import { endpoints, op } from './endpoint'
import type { ListResult } from './records'

/** The module of the company's own notices. Those of a training class go by the class module. */
export const NOTICE_MODULE = 420201

export interface NoticeRecord {
  NoticeId: string
  Title: string
  /** A rich-text document. */
  Content: string
  CreateTime: string
  /** Pinned. */
  Top?: boolean
  /** The user has read it. */
  IsLookup?: boolean
  /** The publisher, by user id and by name. */
  Creator?: number
  Realname?: string
}

export interface NoticeAttachment {
  Id: string
  FileName: string
  FilePathId: string
}

export interface NoticeInfo {
  Notice?: NoticeRecord
  PeopleShow?: { Realname: string }
  Attach?: NoticeAttachment[]
  LookupCount: number
}

/** `ProjectId` is the notice's own id here. */
export interface NoticeReminder {
  ProjectId: string
  ModuleId: number
}

/** Whose notices: a module's, or those of one project in it. */
export interface NoticeOwner {
  ModuleId: number
  ProjectId?: string
}

export const noticeApi = endpoints('Information/Notice/', {
  GetStudentNoticeList: op<{ Property?: PropertySelection[] }, ListResult<NoticeRecord>>(),
  GetIsReadNotices: op<NoticeOwner & { ReadState: number }, ListResult<NoticeRecord>>(),
  /** `Lookup` records the reading. */
  GetNoticeInfo: op<{ NoticeId: string; Lookup: boolean }, NoticeInfo>(),
  GetDialogNoticeList: op<NoticeOwner, { List: NoticeRecord[] }>(),
  GetCanDialog: op<NoticeReminder, boolean>(),
  AddNoRemind: op<NoticeReminder>(),
})
