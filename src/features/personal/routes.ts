/*
 * Maps the paths of the personal centre to pages imported on demand.
 */
import type { Routes } from '@/core'

export default {
  '/pages/personal/index/index': () => import('./pages/PersonalCentrePage.vue'),
  '/pages/personal/about/about': () => import('./pages/AboutPage.vue'),
} satisfies Routes
