import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    '/pages/expert/detail/detail': { expertId: string; isInLine: boolean }
    /** With `questionId`, that question is edited. */
    '/pages/expert/question/question': { expertId: string; questionId?: string; isInLine?: boolean }
    '/pages/expert/answer/answer': { expertId: string; questionId: string; answerId?: string }
  }
}

export default {
  '/pages/expert/index/index': () => import('./pages/ExpertCentrePage.vue'),
  '/pages/expert/detail/detail': () => import('./pages/ExpertPage.vue'),
  '/pages/expert/question/question': () => import('./pages/AskPage.vue'),
  '/pages/expert/answer/answer': () => import('./pages/AnswerPage.vue'),
  '/pages/expert/history/history': () => import('./pages/QuestionHistoryPage.vue'),
} satisfies Routes
