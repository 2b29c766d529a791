import { endpoints, op } from './endpoint'
import type { Empty, ListResult, ModuleRef } from './records'

/** Of the server's states the app asks for two: delivered but unread, and read. */
export type MessageState = 'SendSuccess' | 'Readed'

export interface MessageRecord {
  MessageId: string
  /** The leaf name of the module that sent it. */
  ModuleId: string
  MessageType: number
  /** Templates with `${Field}` markers. Without them the catalog's templates apply. */
  TitleFormat?: string | null
  ContentFormat?: string | null
  /** The values of the markers. */
  Message?: Record<string, string | number | null> | null
  MessageState: MessageState
  NoticeTime: string
}

export interface MessageFilter {
  ModuleId?: ModuleRef
  MessageState?: MessageState
}

export const messageApi = endpoints('Notification/Student/Message/', {
  GetList: op<MessageFilter, ListResult<MessageRecord>>(),
  GetDetail: op<{ Id: string }, MessageRecord>(),
  GetModuleList: op<Empty, { List: ModuleRef[] }>(),
  Readed: op<{ List: string[] }>(),
})
