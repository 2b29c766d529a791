/*
 * Declares the queries of the daily practice pages that take one, and maps each path to a loader
 * that imports its page on demand.
 */
import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    '/pages/practice/practice/practice': { workId: string }
    '/pages/practice/practice/judge': { workId: string; bankId?: string; time: number }
    '/pages/practice/practice/result': { workId: string; bankId?: string }
  }
}

/**
 * Shared by the answering and the result page, which are both exported there. The judge page
 * between them is a component with its own import.
 */
const road = () => import('./pages/road')

export default {
  '/pages/practice/index/index': () => import('./pages/DailyHomePage.vue'),
  '/pages/practice/practice/practice': async () => (await road()).study,
  '/pages/practice/practice/judge': () => import('./pages/DailyJudgePage.vue'),
  '/pages/practice/practice/result': async () => (await road()).result,
  '/pages/practice/history/history': () => import('./pages/DailyHistoryPage.vue'),
  '/pages/practice/ranking/ranking': () => import('./pages/DailyRankingPage.vue'),
  '/pages/practice/awards/awards': () => import('./pages/AwardsPage.vue'),
} satisfies Routes
