/*
 * Maps the bank paths to their pages and declares the query of each. The list page has a component
 * of its own, while the other four are exports of one lazily loaded module.
 */
import type { Routes } from '@/core'

interface Practice {
  bankId: string
  workId: string
}

declare global {
  interface PageQueries {
    '/pages/questionBank/index/index': { tab?: boolean }
    '/pages/questionBank/study/study': Practice
    '/pages/questionBank/judge/judge': Practice & { time: number }
    '/pages/questionBank/result/result': Practice
    '/pages/questionBank/view/view': { bankId: string; show?: boolean }
  }
}

const road = () => import('./pages/road')

export default {
  '/pages/questionBank/index/index': () => import('./pages/BankListPage.vue'),
  '/pages/questionBank/study/study': async () => (await road()).study,
  '/pages/questionBank/judge/judge': async () => (await road()).judge,
  '/pages/questionBank/result/result': async () => (await road()).result,
  '/pages/questionBank/view/view': async () => (await road()).view,
} satisfies Routes
