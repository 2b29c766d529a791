/*
 * Maps two feedback page paths to lazily imported components.
 */
import type { Routes } from '@/core'

export default {
  '/pages/personal/feedback/my/my': () => import('./pages/MyFeedbackPage.vue'),
  '/pages/personal/feedback/system/system': () => import('./pages/SystemFeedbackPage.vue'),
} satisfies Routes
