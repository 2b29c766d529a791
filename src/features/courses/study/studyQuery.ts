/*
 * Turns the study page's loose query into one setup with settled values: absent ids become null,
 * flags become booleans.
 */
import type { StudyTarget } from '@/api/courses'
import { getIntValue } from '@/core'
import { COURSE_STUDY } from '../modules'

export type StudyQuery = PageQueries['/pages/courseLearning/study/study']

/** An absent value may come spelt out. */
const given = (value?: string | null) =>
  !value || value === 'undefined' || value === 'null' ? null : String(value)

export function readStudyQuery(query: StudyQuery) {
  // The text "12" becomes the number 12, while a moduleId that is not numeric stays as it came.
  const ProjType = Number(query.moduleId) || query.moduleId || COURSE_STUDY
  // The projectId wins over course, and without either ProjId is empty.
  const target: StudyTarget = {
    ProjType,
    ProjId: given(query.projectId) ?? given(query.course) ?? '',
    Proj2Id: given(query.proj2Id),
  }
  return {
    target,
    moduleCode: getIntValue(ProjType) ?? COURSE_STUDY,
    stageName: given(query.stageName),
    stageId: given(query.stageId),
    faceRandom: !!query.faceAuthRandom,
    facePractice: !!query.faceAuthPractice,
    examId: given(query.examId),
    isExamLoop: !!query.isExamLoop,
  }
}

export type StudySetup = ReturnType<typeof readStudyQuery>
