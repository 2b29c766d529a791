import type { Routes } from '@/core'

interface LevelQuery {
  pointId: string
  /** The time limit in seconds. */
  time: number
}

declare global {
  interface PageQueries {
    '/pages/breakthrough/index/index': { tab?: boolean }
    '/pages/breakthrough/study/study': LevelQuery
    '/pages/breakthrough/study/practice': LevelQuery
    '/pages/breakthrough/judge/judge': { pointId: string; workId: string; time: number; practice?: boolean }
    '/pages/breakthrough/result/result': { pointId: string; workId: string }
  }
  interface AppEvents {
    /** The server has answered the start of a level, which may have cost a chance, or will not answer any more. */
    levelStartEnded: void
  }
}

const road = () => import('./pages/road')

export default {
  '/pages/breakthrough/index/index': () => import('./pages/BoardPage.vue'),
  '/pages/breakthrough/study/study': async () => (await road()).attempt,
  '/pages/breakthrough/study/practice': async () => (await road()).practice,
  '/pages/breakthrough/judge/judge': () => import('./pages/LevelJudgePage.vue'),
  '/pages/breakthrough/result/result': async () => (await road()).result,
} satisfies Routes
