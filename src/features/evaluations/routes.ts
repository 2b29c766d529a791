/*
 * Declares the queries that the evaluation pages take and what the `evaluationWritten` event
 * carries, and maps each page's path to a dynamic import, which loads the page when it is needed.
 */
import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    /** With an `AssessId`, the list shows that evaluation only. */
    '/pages/evaluation/index/index': { id?: string }
    '/pages/evaluation/detail/detail': { assessmentId: string; projectId?: string; show?: boolean }
  }
  interface AppEvents {
    evaluationWritten: { assessmentId: string; projectId?: string }
  }
}

export default {
  '/pages/evaluation/index/index': () => import('./pages/EvaluationListPage.vue'),
  '/pages/evaluation/detail/detail': () => import('./pages/EvaluationFormPage.vue'),
} satisfies Routes
