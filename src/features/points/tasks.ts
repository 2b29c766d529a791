import type { PointsTaskInfo } from '@/api/points'

export const isTaskDone = (task: PointsTaskInfo) => task.IntegralHave >= task.IntegralLimit

export const countOpenTasks = (tasks: PointsTaskInfo[]) => tasks.filter((task) => !isTaskDone(task)).length
