/*
 * Declares what the exam pages take in their queries and maps each path to a loader that imports
 * the page on demand. The query types build on two shared shapes, one for the exam and one for a
 * single attempt, and pages that need both, such as study and judge, join them.
 */
import type { ExamPurpose } from '@/api/exams'
import type { ModuleRef } from '@/api/records'
import type { Routes } from '@/core'

/** What travels with an exam from its card to its result. */
interface ExamQuery {
  examId: string
  moduleId: ModuleRef
  examPurpose?: ExamPurpose
  /** The attempts allowed. */
  examTimes?: number
}

/**
 * Names one attempt of an exam, for the pages that show, judge or practise it.
 */
interface WorkQuery {
  examId: string
  workId: string
  title?: string
}

/**
 * The interface merges with the entries that other features declare, so that `useQuery` can be
 * typed by a page's path.
 */
declare global {
  interface PageQueries {
    '/pages/exam/index/index': { tab?: boolean }
    '/pages/exam/joinExam/index': { ExamId: string }
    '/pages/exam/confirm/confirm': ExamQuery & { isLoop?: boolean }
    '/pages/exam/study/study': ExamQuery & WorkQuery
    '/pages/exam/judge/judge': ExamQuery & WorkQuery & { time?: number }
    '/pages/exam/result/result': WorkQuery & { moduleId?: ModuleRef; projId?: string }
    '/pages/exam/history/history': {
      examId: string
      module: ModuleRef
      projId?: string
      title: string
      times: number
      max: number
      min: number
      avg: number
      showMode: number
      totalScore: number
      isSim?: number
    }
    '/pages/exam/wrong/wrong': WorkQuery
    '/pages/exam/wrong/judge/judge': WorkQuery & { time: number }
    '/pages/exam/wrong/result/result': WorkQuery
  }
}

/**
 * The three practice pages are exports of one module, so their loaders share this import, and the
 * module is evaluated only once.
 */
const wrongPractice = () => import('./pages/wrongPractice')

/**
 * `satisfies` checks the table against `Routes` while keeping its exact paths in the type.
 */
export default {
  '/pages/exam/index/index': () => import('./pages/ExamListPage.vue'),
  '/pages/exam/myhistory/myhistory': () => import('./pages/ExamHistoryPage.vue'),
  '/pages/exam/history/history': () => import('./pages/AttemptsPage.vue'),
  '/pages/exam/joinExam/index': () => import('./pages/JoinExamPage.vue'),
  '/pages/exam/confirm/confirm': () => import('./pages/ExamConfirmPage.vue'),
  '/pages/exam/study/study': () => import('./pages/ExamStudyPage.vue'),
  '/pages/exam/judge/judge': () => import('./pages/ExamJudgePage.vue'),
  '/pages/exam/result/result': async () => (await import('./pages/paperReview')).paperReview,
  '/pages/exam/wrong/wrong': async () => (await wrongPractice()).practice,
  '/pages/exam/wrong/judge/judge': async () => (await wrongPractice()).judge,
  '/pages/exam/wrong/result/result': async () => (await wrongPractice()).result,
} satisfies Routes
