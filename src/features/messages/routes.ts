import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    '/pages/message/index/index': { isAllReaded?: boolean }
    '/pages/message/detail/detail': { messageId: string }
  }
  interface AppEvents {
    /** The message with this id is now marked as read. */
    messageRead: string
  }
}

export default {
  '/pages/message/index/index': () => import('./pages/MessageListPage.vue'),
  '/pages/message/detail/detail': () => import('./pages/MessageDetailPage.vue'),
} satisfies Routes
