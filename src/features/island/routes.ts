/*
 * Ties each island path to a loader for its page, and tells the type checker which query a path
 * takes. The imports are dynamic, so a page's module is requested only once its loader is called.
 * The path string is the only link between the two lists and must be spelled alike in both.
 */
import type { IslandTestType } from '@/api/island'
import type { Routes } from '@/core'

/**
 * The rankings need all three ids: two are asked by template, the third by equipment and position.
 */
interface MatrixQuery {
  equipmentId: string
  positionId: string
  templateId: string
}

/**
 * Merges with the `PageQueries` of other modules, so a path declared twice must have the same
 * type.
 */
declare global {
  interface PageQueries {
    '/pages/island/index/index': { tab?: boolean; style?: 'list' }
    /** `id` is the equipment. Without a position its first one is studied. */
    '/pages/island/study/study': { id: string; positionId?: string }
    '/pages/island/collection/collection': { templateId: string }
    /** `nodeId` is a key node, `childrenId` a node below it. */
    '/pages/island/course/course': { templateId: string; nodeId: string; childrenId?: string }
    '/pages/island/rank/rank': MatrixQuery
    '/pages/island/history/history': { positionId: string }
    '/pages/island/analyze/analyze': { workId: string; type: IslandTestType }
    '/pages/island/wrong/wrong': MatrixQuery
    '/pages/island/report/report': { templateId: string; positionId: string }
  }
}

/**
 * The duties page has no query above, because a brief hands it its text through storage.
 */
export default {
  '/pages/island/index/index': () => import('./pages/IslandHomePage.vue'),
  '/pages/island/study/study': () => import('./pages/IslandStudyPage.vue'),
  '/pages/island/explain/explain': () => import('./pages/PositionDutiesPage.vue'),
  '/pages/island/collection/collection': () => import('./pages/IslandCollectionPage.vue'),
  '/pages/island/course/course': () => import('./pages/IslandCoursePage.vue'),
  '/pages/island/rank/rank': () => import('./pages/IslandRankPage.vue'),
  '/pages/island/history/history': () => import('./pages/TestHistoryPage.vue'),
  '/pages/island/analyze/analyze': () => import('./pages/TestAnalysisPage.vue'),
  '/pages/island/wrong/wrong': () => import('./pages/IslandWrongBookPage.vue'),
  '/pages/island/report/report': () => import('./pages/IslandReportPage.vue'),
} satisfies Routes
