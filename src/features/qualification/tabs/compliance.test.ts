/*
 * Checks the rates in the tab names and the requirement that several matrices make together.
 */
import { expect, test } from 'vitest'
import { matrixRequirement, tabName } from './compliance'

// One of eight is 12.5% and rounds to 13%. An empty reply has nothing to finish and counts as met,
// whereas no reply shows the placeholder.
test.each([
  ['Course', { FinishedCourseCount: 1, TotalCourseCount: 8 }, '矩阵课程(13%)'],
  ['Certificate', {}, '岗位证书(100%)'],
  ['Exam', {}, '上岗考试(已达标)'],
  ['Exam', { TotalExamCount: 1 }, '上岗考试(未达标)'],
  ['Course', undefined, '矩阵课程(- -%)'],
  ['Exam', undefined, '上岗考试(- -)'],
] as const)('the tab %s with %o reads %s', (kind, compliance, name) => {
  expect(tabName(kind, compliance)).toBe(name)
})

test('every matrix must reach its own requirement', () => {
  const questions = { UserQuestionProgress: 50, RequireQuestionProgress: 50 }
  // The first matrix passes with 85 against 80; the second fails with 50 against 60 and decides
  // the whole.
  const matrices = [
    { MatrixName: '甲', UserCourseProgress: 85, RequireCourseProgress: 80, ...questions },
    { MatrixName: '乙', UserCourseProgress: 50, RequireCourseProgress: 60, ...questions },
  ]
  expect(matrixRequirement('Course', matrices)).toEqual({
    met: false,
    text: '达标要求：甲课程完成率达到80%，乙课程完成率达到60%',
  })
  expect(matrixRequirement('Question', matrices)?.met).toBe(true)
  expect(matrixRequirement('Course', [])).toBeUndefined()
})
