import { endpoints, op } from './endpoint'
import type { ListResult } from './records'

/** Of the server's states the app asks for two: delivered but unread, and read. */
export type MessageState = 'SendSuccess' | 'Readed'

export const messageApi = endpoints('Notification/Student/Message/', {
  GetList: op<{ MessageState: MessageState }, ListResult<unknown>>(),
})
