import { expect, test } from 'vitest'
import { nameStatistics } from './tasks'

test('sums follow the order of the task types, with unknown types last and unnamed', () => {
  const rows = ['unknown', 'exam', 'study'].map((TaskType) => ({ TaskType, Integral: 1 }))
  const types = [
    { TaskType: 'study', TaskName: '学习' },
    { TaskType: 'exam', TaskName: '考试' },
  ]
  expect(nameStatistics(rows, types).map((row) => row.TaskName)).toEqual(['学习', '考试', ''])
})
