/*
 * Checks the naming and order of monthly sums, and the two ways in which points are written.
 */
import { expect, test } from 'vitest'
import { pointsSumText, pointsText } from './pointsText'
import { nameStatistics } from './tasks'

test('sums follow the order of the task types, with unknown types last and unnamed', () => {
  // The known types stand in the reverse of the expected order, so an unsorted result would fail.
  const rows = ['unknown', 'exam', 'study'].map((TaskType) => ({ TaskType, Integral: 1 }))
  const types = [
    { TaskType: 'study', TaskName: '学习' },
    { TaskType: 'exam', TaskName: '考试' },
  ]
  expect(nameStatistics(rows, types).map((row) => row.TaskName)).toEqual(['学习', '考试', ''])
})

test('points read the same on every page', () => {
  const points = [2170.354, 0.1 + 0.2, 0.04, 12, undefined]
  // The arrow keeps map's index from being taken as the number of decimals.
  expect(points.map((each) => pointsText(each))).toEqual(['2170.35', '0.3', '0.04', '12', '- -'])
  expect(points.map(pointsSumText)).toEqual(['2170.4', '0.3', '0.0', '12.0', '- -'])
})
