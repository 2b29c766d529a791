/*
 * Loads the figures of the two home panels into one shared reactive store. Each value is written
 * as soon as its request answers, so a failure midway keeps the new values before it and the old
 * ones after it.
 */
import { reactive } from 'vue'
import { setting, type TaskPanelId } from '@/core'
import {
  countOpenTasks,
  getCurrentCompletion,
  getCurrentPeriod,
  getMyRanking,
  getPointsToday,
  getTaskShowInfo,
  pointsText,
} from '@/features/points'
import { onEvent } from '@/platform'

export type PanelValues = Partial<Record<TaskPanelId, number | string>> & { progress?: number }

/** What the two panels last showed: a new home page starts with it, and a failed request leaves it. */
export const lastValues = reactive<{ tasks: PanelValues; week: PanelValues }>({ tasks: {}, week: {} })

// Puts in new objects instead of emptying the old: a load begun before the login holds the old one
// and cannot write into the new.
onEvent('loginEnd', () => Object.assign(lastValues, { tasks: {}, week: {} }))

export async function loadTaskValues(): Promise<void> {
  const values = lastValues.tasks
  const shows = (wanted: TaskPanelId) =>
    setting.currentTaskPanel?.some(({ id, show }) => id === wanted && show)

  const { List: tasks } = await getTaskShowInfo()
  const open = countOpenTasks(tasks)
  values.uncomplete = open
  // With 4 tasks and 1 open this is 75; with no tasks it is 0, without a division by zero.
  values.progress = tasks.length && Math.round(((tasks.length - open) / tasks.length) * 100)

  if (shows('todayScore')) values.todayScore = pointsText(await getPointsToday())
  if (shows('rank')) {
    const period = await getCurrentPeriod()
    // A learner without a ranking in the period gets 0.
    values.rank = period && ((await getMyRanking({ PeriodId: period.Id }))?.RankNumber ?? 0)
  }
  if (shows('weekScore')) {
    const { UserIntegral, RequiredIntegral } = await getCurrentCompletion()
    values.weekScore = `${pointsText(UserIntegral ?? 0)}/${pointsText(RequiredIntegral ?? 0)}`
  }
}

export async function loadWeekValues(): Promise<void> {
  const values = lastValues.week
  const { UserIntegral, RequiredIntegral } = await getCurrentCompletion()
  const points = UserIntegral ?? 0
  // A missing or zero goal falls back to the last one known. If there is none, Number gives NaN,
  // which is falsy, and progress becomes 100.
  const goal = RequiredIntegral || Number(values.weekGoal)
  if (goal) values.weekGoal = goal
  values.weekScore = pointsText(points)
  // 30 points of 40 give 75, and more than the goal stays at 100.
  values.progress = goal ? Math.min(100, Number(((points / goal) * 100).toFixed(2))) : 100
}
