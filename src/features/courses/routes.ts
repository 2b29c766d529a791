import type { StudyProject, StudyTarget } from '@/api/courses'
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
      moduleId?: ModuleRef
      proj2Id?: string | null
      stageName?: string
      stageId?: string
      faceAuthRandom?: boolean
      faceAuthPractice?: boolean
      examId?: string | null
      isExamLoop?: boolean
    }
    '/pages/courseLearning/statistics/statistics': { data: { target: StudyTarget; project: StudyProject } }
    '/pages/courseLearning/practice/practice': {
      workId: string
      projectId: string
      currentID?: string
      type?: 'exam'
    }
    '/pages/courseLearning/judge/judge': {
      bankId: string
      workId: string
      time: number
      curChapter?: string
      type?: 'exam'
    }
    '/pages/courseLearning/result/result': { bankId: string; workId: string; curChapter?: string }
    '/pages/courseLearning/feedback/feedback': { ProjectId: string; AttributeId: string; ModuleId: ModuleRef }
  }
}

export default {
  '/pages/courseLearning/course/course': () => import('./pages/CourseListPage.vue'),
} satisfies Routes
