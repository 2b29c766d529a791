/*
 * Maps the wrong book's path to its lazily imported page.
 */
import type { Routes } from '@/core'

export default {
  '/pages/wrongBook/index/index': () => import('./pages/WrongBookPage.vue'),
} satisfies Routes
