/*
 * Ties each course path to a loader that imports its page on demand, and declares the query that a
 * path takes. The declarations join the global PageQueries, from which the pages and the study
 * query reader take their types, so a changed field must be followed there.
 */
import type { StudyProject } from '@/api/courses'
import type { ModuleRef } from '@/api/records'
import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    '/pages/courseLearning/course/course': { tab?: boolean }
    '/pages/courseLearning/study/study': {
      /** The course, the special topic or the training class. */
      course?: string
      /** What a module link calls it. */
      projectId?: string
      /**
       * Left out, it means a course.
       */
      moduleId?: ModuleRef
      proj2Id?: string | null
      /**
       * For a special topic it replaces the project's name.
       */
      stageName?: string
      /**
       * Picks the stage of a training class; without a match no chapters are shown.
       */
      stageId?: string
      faceAuthRandom?: boolean
      faceAuthPractice?: boolean
      examId?: string | null
      isExamLoop?: boolean
    }
    '/pages/courseLearning/statistics/statistics': {
      data: {
        moduleId: ModuleRef
        inData: { projId: string; proj2Id: string | null }
        chapterInfo: StudyProject
      }
    }
    '/pages/courseLearning/practice/practice': {
      workId: string
      projectId: string
      /**
       * The chapter open in the study, handed on to the later pages as curChapter.
       */
      currentID?: string
      /**
       * Absent for a chapter review.
       */
      type?: 'exam'
    }
    '/pages/courseLearning/judge/judge': {
      bankId: string
      workId: string
      /**
       * In seconds.
       */
      time: number
      curChapter?: string
      type?: 'exam'
    }
    '/pages/courseLearning/result/result': { bankId: string; workId: string; curChapter?: string }
    '/pages/courseLearning/feedback/feedback': { ProjectId: string; AttributeId: string; ModuleId: ModuleRef }
  }
}

/**
 * Three routes share this module, which is evaluated once however often it is imported.
 */
const road = () => import('./pages/road')

/**
 * The check against Routes keeps the exact paths in the type.
 */
export default {
  '/pages/courseLearning/course/course': () => import('./pages/CourseListPage.vue'),
  '/pages/courseLearning/study/study': () => import('./pages/StudyPage.vue'),
  '/pages/courseLearning/statistics/statistics': () => import('./pages/StatisticsPage.vue'),
  '/pages/courseLearning/practice/practice': async () => (await road()).practice,
  '/pages/courseLearning/judge/judge': async () => (await road()).judge,
  '/pages/courseLearning/result/result': async () => (await road()).result,
  '/pages/courseLearning/feedback/feedback': () => import('./pages/CourseFeedbackPage.vue'),
  '/pages/courseLearning/errorCorrection/errorCorrection': () => import('./pages/ErrorCorrectionPage.vue'),
  '/pages/courseNote/index': () => import('./pages/CourseNotesPage.vue'),
} satisfies Routes
