/*
 * Maps page paths to their components and declares the queries that some of them take. The code of
 * a page is imported only when its function is called.
 */
import type { Routes } from '@/core'

/**
 * The import makes this file a module, so the global interface has to be extended from inside such
 * a block.
 */
declare global {
  interface PageQueries {
    '/pages/userPk/index/index': { tab?: boolean }
    '/pages/userPk/random/compete': { groupId: string }
    '/pages/userPk/random/result': { groupId: string }
    '/pages/userPk/result/result': { workId: string; type?: 'practice' }
  }
}

/**
 * `satisfies` checks the map yet keeps its exact paths in the type.
 */
export default {
  '/pages/userPk/index/index': () => import('./pages/PkHomePage.vue'),
  '/pages/userPk/random/match': () => import('./pages/MatchPage.vue'),
  '/pages/userPk/random/compete': () => import('./pages/BattlePage.vue'),
  '/pages/userPk/random/result': () => import('./pages/ResultPage.vue'),
  '/pages/userPk/practice/practice': () => import('./pages/PracticePage.vue'),
  '/pages/userPk/result/result': () => import('./pages/ReviewPage.vue'),
  '/pages/userPk/rule/rule': () => import('./pages/RulesPage.vue'),
  '/pages/userPk/record/record': () => import('./pages/RecordsPage.vue'),
  '/pages/userPk/stones/index/index': () => import('./pages/MilestonesPage.vue'),
} satisfies Routes
