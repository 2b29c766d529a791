import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    /** A banner names the notice `projectId`, which wins. */
    '/pages/information/messageDet/messageDet': { noticeId?: string; projectId?: string }
  }
  interface AppEvents {
    /** The notice with this id has been read. */
    messageDetailBack: string
  }
}

export default {
  '/pages/information/message/message': () => import('./pages/NoticeListPage.vue'),
  '/pages/information/messageDet/messageDet': () => import('./pages/NoticeDetailPage.vue'),
} satisfies Routes
