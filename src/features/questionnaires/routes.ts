/*
 * Maps the questionnaire paths to lazily imported pages and merges their query types and one event
 * into the app-wide interfaces.
 */
import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    '/pages/questionnaire/index/index': { tab?: boolean }
    '/pages/questionnaire/fillin/fillin': { surveyId: string }
    '/pages/questionnaire/confirm/confirm': { resultId: string }
    '/pages/questionnaire/result/result': { resultId: string }
  }
  interface AppEvents {
    /**
     * Carries no payload: a listener learns only that it happened.
     */
    questionnaireFilled: void
  }
}

/**
 * `satisfies` checks the table against Routes without widening its keys to that type.
 */
export default {
  '/pages/questionnaire/index/index': () => import('./pages/QuestionnaireListPage.vue'),
  '/pages/questionnaire/fillin/fillin': () => import('./pages/FillInPage.vue'),
  '/pages/questionnaire/confirm/confirm': () => import('./pages/ThanksPage.vue'),
  '/pages/questionnaire/result/result': () => import('./pages/ResultPage.vue'),
} satisfies Routes
