/*
 * Connects the answering paths to loaders for their pages and declares, for type checking, what
 * query most of these pages take. Five paths share one lazily imported module, from which each
 * loader picks its own export; the other two import a component of their own.
 */
import type { Routes } from '@/core'

interface ModuleQuery {
  /** The module's name. */
  moduleId: string
  projectId: string
}

declare global {
  interface PageQueries {
    '/pages/answer/practice/practice': ModuleQuery & { workId: string }
    '/pages/answer/judge/judge': ModuleQuery & { workId: string; time: number }
    '/pages/answer/result/result': ModuleQuery & { workId: string }
    '/pages/answer/view/view': ModuleQuery & { project2Id?: string; show?: boolean }
    '/pages/answer/wrong/wrong': ModuleQuery & { project2Id?: string; remove?: boolean }
    '/pages/answer/feedback/feedback': { ModuleId: number; ProjectId: string; AttributeId: string }
  }
  interface AppEvents {
    imageHide: void
  }
}

/**
 * Wrapped in a function, so that nothing is fetched until one of the five routes asks; after that
 * the runtime hands back the module it already has.
 */
const pages = () => import('./pages/modulePages')

export default {
  '/pages/answer/practice/practice': async () => (await pages()).answerPractice,
  '/pages/answer/judge/judge': async () => (await pages()).answerJudge,
  '/pages/answer/result/result': async () => (await pages()).answerResult,
  '/pages/answer/view/view': async () => (await pages()).answerView,
  '/pages/answer/wrong/wrong': async () => (await pages()).answerWrong,
  '/pages/answer/feedback/feedback': () => import('./pages/QuestionReportPage.vue'),
  '/pages/answer/image/image': () => import('./pages/ImageViewerPage.vue'),
} satisfies Routes
