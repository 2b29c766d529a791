import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    '/pages/experience/detail/detail': { id: string; state: number }
    /** The share to edit. */
    '/pages/experience/operate/operate': { id?: string }
    /** Whose centre; the user's own without it. */
    '/pages/experience/personal/personal': { id?: number }
  }
  interface AppEvents {
    /** The id under which the share was saved. */
    shareSaved: string
  }
}

export default {
  '/pages/experience/index/index': () => import('./pages/ExperienceHomePage.vue'),
  '/pages/experience/detail/detail': () => import('./pages/SharePage.vue'),
  '/pages/experience/operate/operate': () => import('./pages/ShareEditPage.vue'),
  '/pages/experience/personal/personal': () => import('./pages/SharingCentrePage.vue'),
  '/pages/experience/rank/rank': () => import('./pages/SharerRankingPage.vue'),
} satisfies Routes
