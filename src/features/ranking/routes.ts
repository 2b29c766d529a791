/*
 * Maps the ranking path to its page, imported on demand.
 */
import type { Routes } from '@/core'

export default {
  '/pages/rank/index/index': () => import('./pages/RankingPage.vue'),
} satisfies Routes
