/*
 * Wraps the message endpoints for the pages; several messages can be marked as read in one
 * request.
 */
import { messageApi } from '@/api/messages'
import { wrap } from '@/core'

export const getMessageList = wrap(messageApi.GetList)
export const getMessageDetail = wrap(messageApi.GetDetail)
export const getMessageSources = () => wrap(messageApi.GetModuleList)({})
export const setMessagesRead = (List: string[]) => wrap(messageApi.Readed)({ List })
