import type { Routes } from '@/core'
import StartPage from './pages/StartPage.vue'

export default {
  // Every start shows it, so it comes with the first download.
  '/pages/app/main': async () => ({ default: StartPage }),
  '/pages/app/onupdate/onupdate': () => import('./pages/MaintenancePage.vue'),
} satisfies Routes
