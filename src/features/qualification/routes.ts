/*
 * Ties the position qualification pages to their paths and types their queries. The certificate
 * page is handed the whole certificate, while the two history pages get an id.
 */
import type { PositionCertificate } from '@/api/qualification'
import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    '/pages/positionQualification/history/history': { CourseId: string }
    '/pages/positionQualification/certificate/certificate': { info: PositionCertificate }
    '/pages/positionQualification/certificateRecord/certificateRecord': { CertId: string }
  }
}

/**
 * The index and the promise page stand here without an entry among the queries above.
 */
export default {
  '/pages/positionQualification/index/index': () => import('./pages/PositionPage.vue'),
  '/pages/positionQualification/history/history': () => import('./pages/TrainingHistoryPage.vue'),
  '/pages/positionQualification/certificate/certificate': () => import('./pages/PositionCertificatePage.vue'),
  '/pages/positionQualification/certificateRecord/certificateRecord': () =>
    import('./pages/CertificateRecordPage.vue'),
  '/pages/positionQualification/promise/promise': () => import('./pages/PromisePage.vue'),
} satisfies Routes
