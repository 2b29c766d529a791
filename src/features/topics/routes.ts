/*
 * Maps the paths of the topic pages to their components and declares the queries that four of them
 * take. Each component sits behind a dynamic import, so its code is fetched when the loader is
 * first called.
 */
import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    '/pages/special/study/study': { id: string }
    '/pages/special/questionbank/questionbank': { id: string }
    '/pages/special/exam/exam': { id: string }
    '/pages/special/download/download': { id: string }
  }
}

export default {
  '/pages/special/index/index': () => import('./pages/TopicListPage.vue'),
  '/pages/special/history/history': () => import('./pages/TopicHistoryPage.vue'),
  '/pages/special/study/study': () => import('./pages/TopicStudyPage.vue'),
  '/pages/special/questionbank/questionbank': () => import('./pages/TopicBanksPage.vue'),
  '/pages/special/exam/exam': () => import('./pages/TopicExamsPage.vue'),
  '/pages/special/download/download': () => import('./pages/TopicMaterialsPage.vue'),
} satisfies Routes
