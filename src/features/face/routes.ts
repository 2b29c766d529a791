import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    '/pages/answer/facePopup/facePopup': {
      moduleId: number
      projectId: string
      recordId?: string | null
      /** The launcher that waits for the result. */
      id: string
      /** "1": the page cannot be left without passing. */
      isFixed?: string
    }
    /** `have`: opened from the face photo page, to replace its photo. */
    '/pages/personal/face-camera/face-camera': { have?: boolean }
    '/pages/personal/face-confirm/face-confirm': { src: string; have?: boolean }
  }
}

export default {
  '/pages/answer/facePopup/facePopup': () => import('./pages/FaceCheckPage.vue'),
  '/pages/personal/face/index': () => import('./pages/FacePhotoPage.vue'),
  '/pages/personal/face-audit/index': () => import('./pages/FaceAuditPage.vue'),
  '/pages/personal/face-camera/face-camera': () => import('./pages/FaceCameraPage.vue'),
  '/pages/personal/face-confirm/face-confirm': () => import('./pages/FaceConfirmPage.vue'),
} satisfies Routes
