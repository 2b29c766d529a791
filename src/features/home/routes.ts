/*
 * Maps the home path to its lazily imported page.
 */
import type { Routes } from '@/core'

export default {
  '/pages/index/index': () => import('./HomePage.vue'),
} satisfies Routes
