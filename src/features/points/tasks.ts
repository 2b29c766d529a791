import type { PointsTaskInfo, PointsTaskType, PointsTypeStatistic } from '@/api/points'

const isTaskDone = (task: PointsTaskInfo) => task.IntegralHave >= task.IntegralLimit

export const countOpenTasks = (tasks: PointsTaskInfo[]) => tasks.filter((task) => !isTaskDone(task)).length

/** A month's sums, named and ordered like the task types; those of an unknown type come last. */
export function nameStatistics(statistics: PointsTypeStatistic[], types: PointsTaskType[]) {
  const position = ({ TaskType }: PointsTypeStatistic) => {
    const index = types.findIndex((type) => type.TaskType === TaskType)
    return index < 0 ? types.length : index
  }
  return statistics
    .map((row) => ({ ...row, TaskName: types[position(row)]?.TaskName ?? '' }))
    .sort((a, b) => position(a) - position(b))
}
