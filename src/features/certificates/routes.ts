/*
 * Types the queries of the certificate pages and maps each path to a dynamically imported page; a
 * path must be spelled alike in both places.
 */
import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    '/pages/personal/certificate/add/index': { Id?: string }
    '/pages/personal/certificate/detail/index': { Id: string }
  }
}

export default {
  '/pages/personal/certificate/list/index': () => import('./pages/CertificateListPage.vue'),
  '/pages/personal/certificate/add/index': () => import('./pages/CertificateEditPage.vue'),
  '/pages/personal/certificate/detail/index': () => import('./pages/CertificateDetailPage.vue'),
} satisfies Routes
