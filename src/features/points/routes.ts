/*
 * Ties the page paths of the points feature to their components and declares the query that some
 * of them take. The queries are merged into a global interface, so the path strings there and in
 * the route table must be kept alike by hand.
 */
import type { PointsTaskType } from '@/api/points'
import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    /** Without an id, the current milestone. */
    '/pages/integral/myIntegral/myIntegral': { id?: string | number }
    '/pages/integral/record/record': {
      year: number
      month: number
      taskType: string
      filterOptions: PointsTaskType[]
    }
  }
}

/**
 * The imports sit inside functions, so a page's code is loaded when its route is resolved and not
 * at start.
 */
export default {
  '/pages/integral/index/index': () => import('./pages/PointsTasksPage.vue'),
  '/pages/integral/myIntegral/myIntegral': () => import('./pages/MyPointsPage.vue'),
  '/pages/integral/record/record': () => import('./pages/PointsRecordPage.vue'),
  '/pages/integral/history/history': () => import('./pages/PointsHistoryPage.vue'),
  '/pages/integral/help/help': () => import('./pages/PointsHelpPage.vue'),
  '/pages/exposure/index/index': () => import('./pages/ExposurePage.vue'),
  '/pages/exposure/list/list': () => import('./pages/WeeklyGoalsPage.vue'),
  '/pages/weichuangxin/index/index': () => import('./pages/ShowcasePage.vue'),
} satisfies Routes
