/*
 * Maps the weekly practice paths to their pages and declares the query each takes.
 */
import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    '/pages/weekPractice/index/index': { tab?: boolean }
    '/pages/weekPractice/study/study': { year: number; month: number; week: number }
    '/pages/weekPractice/judge/judge': { strategyId: string; workId: string; time: number }
    '/pages/weekPractice/result/result': { strategyId: string; workId: string }
  }
}

/**
 * Answering, judging and result share this module. Its import is cached, so after the first of
 * them the others need no further download.
 */
const road = () => import('./pages/road')

export default {
  '/pages/weekPractice/index/index': () => import('./pages/WeekBoardPage.vue'),
  '/pages/weekPractice/study/study': async () => (await road()).study,
  '/pages/weekPractice/judge/judge': async () => (await road()).judge,
  '/pages/weekPractice/result/result': async () => (await road()).result,
} satisfies Routes
