/*
 * Maps the learning history path to its lazily imported page.
 */
import type { Routes } from '@/core'

export default {
  '/pages/learningHistory/index': () => import('./pages/LearningHistoryPage.vue'),
} satisfies Routes
