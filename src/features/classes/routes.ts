/*
 * Declares the pages of the class feature: the query that a path takes, the event that homework
 * sends, and the component behind each path. The declarations extend global interfaces and leave
 * nothing at run time. The default export is the run-time part, where each page sits behind a
 * dynamic import and is loaded only when its function is called.
 */
import type { Routes } from '@/core'

declare global {
  // Merges with the entries that other modules declare. Some paths take `id` and others `classId`,
  // so a query cannot simply be reused for another page. The history and limited pages are in the
  // route table but declare no query here.
  interface PageQueries {
    '/pages/trainingClass/index/index': { tab?: boolean }
    /** `history`: the class is over, and its courses stay closed. */
    '/pages/trainingClass/study/study': { classId: string; history?: boolean }
    '/pages/trainingClass/introduction/introduction': { id: string; history?: boolean }
    '/pages/trainingClass/project/project': { classId: string }
    '/pages/trainingClass/notice/notice': { classId: string }
    '/pages/trainingClass/noticeDetail/noticeDetail': { noticeId: string }
    '/pages/trainingClass/questionbank/questionbank': { id: string }
    '/pages/trainingClass/download/download': { id: string }
    '/pages/trainingClass/exam/exam': { id: string }
    '/pages/trainingClass/classwork/classwork': { id: string }
    '/pages/trainingClass/homework/homework': {
      taskId: string
      /**
       * The type does not tie this to `studentTaskId`: a 'view' without that id compiles as well.
       */
      type: 'add' | 'view'
      classId: string
      studentTaskId?: string
    }
  }
  // `void` means that the event carries no data, so a listener learns only that it happened.
  interface AppEvents {
    /** Homework was handed in. */
    refreshHomeworkList: void
  }
}

/**
 * `satisfies` checks the table against `Routes` while its type keeps the literal paths.
 */
export default {
  '/pages/trainingClass/index/index': () => import('./pages/ClassListPage.vue'),
  '/pages/trainingClass/history/history': () => import('./pages/ClassHistoryPage.vue'),
  '/pages/trainingClass/study/study': () => import('./pages/ClassStudyPage.vue'),
  '/pages/trainingClass/introduction/introduction': () => import('./pages/ClassGuidePage.vue'),
  '/pages/trainingClass/project/project': () => import('./pages/ProjectPage.vue'),
  '/pages/trainingClass/exam/exam': () => import('./pages/ClassExamsPage.vue'),
  '/pages/trainingClass/classwork/classwork': () => import('./pages/ClassworkPage.vue'),
  '/pages/trainingClass/homework/homework': () => import('./pages/HomeworkPage.vue'),
  '/pages/trainingClass/notice/notice': () => import('./pages/ClassNoticesPage.vue'),
  '/pages/trainingClass/noticeDetail/noticeDetail': () => import('./pages/ClassNoticePage.vue'),
  '/pages/trainingClass/limited/limited': () => import('./pages/NoPermissionPage.vue'),
  '/pages/trainingClass/questionbank/questionbank': () => import('./pages/ClassBanksPage.vue'),
  '/pages/trainingClass/download/download': () => import('./pages/ClassMaterialsPage.vue'),
} satisfies Routes
