/*
 * Declares which query each cycle practice page takes and maps its path to a loader that imports
 * the page on demand.
 */
import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    '/pages/practice/dailyPractice/study/study': { WorkId: string; month: string; Cycle: number }
    '/pages/practice/dailyPractice/judge/judge': { WorkId: string; time: number }
    '/pages/practice/dailyPractice/result/result': { workId: string }
  }
}

/**
 * Three routes share this module. It is evaluated once, and each route picks its own page from it.
 */
const road = () => import('./pages/road')

export default {
  '/pages/practice/dailyPractice/list/index': () => import('./pages/CycleListPage.vue'),
  '/pages/practice/dailyPractice/study/study': async () => (await road()).study,
  '/pages/practice/dailyPractice/judge/judge': async () => (await road()).judge,
  '/pages/practice/dailyPractice/result/result': async () => (await road()).result,
} satisfies Routes
