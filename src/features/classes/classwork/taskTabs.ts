/*
 * Picks the class tasks for each tab and words the time left until a deadline. A tab's rule in
 * `BELONGS` filters the tasks, and `compareTimes` then orders them by hand-in time on the
 * completed tab and by deadline on the others. A task neither written nor writeable is on no tab
 * until its deadline passes.
 */
import type { ClassTask } from '@/api/classes'
import type { SortType } from '@/api/records'
import { timeParts } from '@/components'
import { dayjs, isPast, MISSING, serverNow, t } from '@/core'
import { compareTimes } from '../compareTimes'

export type TaskTab = 'underway' | 'completed' | 'pastdue'

export const isToWrite = ({ Writeable, IsWrite }: ClassTask) => Writeable && !IsWrite

/** A late task that the server still accepts is both under way and past due. */
const BELONGS: Record<TaskTab, (task: ClassTask) => boolean> = {
  underway: isToWrite,
  completed: ({ IsWrite }) => IsWrite,
  pastdue: ({ IsWrite, EndTime }) => !IsWrite && isPast(EndTime),
}

export function tasksOn(tab: TaskTab, tasks: ClassTask[], direction: SortType) {
  const field = tab === 'completed' ? 'StudentTaskCreateTime' : 'EndTime'
  // `filter` returns a new array, so the sort leaves the caller's list as it was.
  return tasks.filter(BELONGS[tab]).sort((a, b) => compareTimes(a[field], b[field], direction))
}

export function timeToEnd(end?: string | null) {
  if (!end) return MISSING
  const TEXT = 'pages.trainingClass.classwork.components.card'
  // A deadline in the past gives 0 seconds rather than negative parts.
  const { days, hours, minutes } = timeParts(Math.max(0, dayjs(end).diff(dayjs(serverNow()), 'second')))
  return (
    (days ? days + t(`${TEXT}.day`) : '') +
    (hours ? hours + t(`${TEXT}.hour`) : '') +
    minutes +
    t(`${TEXT}.minute`)
  )
}
