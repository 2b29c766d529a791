/*
 * Ties the collection path to its page, loaded on demand.
 */
import type { Routes } from '@/core'

export default {
  '/pages/collection/collection': () => import('./pages/MyCollectionPage.vue'),
} satisfies Routes
