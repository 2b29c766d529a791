import type { ModuleRef } from '../../src/api/records'
import { day, idOf, refuse, table } from '../frame'
import { account, colleagues, type Person } from '../stores'
import { course, courses, type Chapter } from './catalog'
import type { CourseKey } from './outlines'

/** One sitting at one chapter. */
export interface StudyLog {
  LogId: string
  userId: number
  module: ModuleRef
  /** The course, topic or class. Each keeps its own time, also for a chapter that they share. */
  projId: string
  chapterId: string
  /** Credited so far. */
  seconds: number
  /** When it was last written. */
  time: string
}

/** Whatever is studied on the study page. */
export interface Project {
  Name: string
  chapters: Chapter[]
  IsForceOrder?: boolean
  /** The points task that its study earns; by default that of courses. */
  task?: string
}

export const studyLogs = table<StudyLog>('LogId', () => {
  const learner = account('learner')
  const studied = (user: Person, key: CourseKey, share: number, at: string) =>
    pastStudy(user, {
      module: 310302,
      projId: course(key).CourseId,
      chapters: course(key).chapters,
      share,
      at,
    })
  return [
    ...studied(learner, 'confined-space', 0.28, day(-1, '15:20')),
    ...studied(learner, 'extinguisher', 1, day(-2, '10:05')),
    ...studied(learner, 'first-aid', 1, day(-6, '16:40')),
    ...studied(learner, 'pump', 0.5, day(-3, '09:15')),
    ...studied(learner, 'induction', 1, day(-40, '14:00')),
    ...colleagues().flatMap((user, i) =>
      studied(user, 'confined-space', ((i % 4) + 1) / 4, day(-1, '11:00')),
    ),
  ]
})

export const totalSeconds = (chapters: Chapter[]) => chapters.reduce((sum, { Duration }) => sum + Duration, 0)

interface PastStudy {
  module: ModuleRef
  projId: string
  chapters: Chapter[]
  /** How much of the whole was studied, from the first chapter on: 0 to 1. */
  share: number
  at: string
}

/** For seeds: `studyLogs.seed(() => pastStudy(user, { … }))`. */
export function pastStudy(user: Person, { module, projId, chapters, share, at }: PastStudy): StudyLog[] {
  const budget = Math.round(totalSeconds(chapters) * share)
  return chapters
    .map(({ WareId, Duration }, index) => ({
      LogId: idOf('study log', user.UserId, projId, WareId),
      userId: user.UserId,
      module,
      projId,
      chapterId: WareId,
      seconds: Math.min(Duration, budget - totalSeconds(chapters.slice(0, index))),
      time: at,
    }))
    .filter(({ seconds }) => seconds > 0)
}

interface LogFilter {
  projId?: string
  chapterId?: string
  /** Date texts; `from` is included, `to` is not. */
  from?: string
  to?: string
}

export const studyLogsOf = (user: Person, { projId, chapterId, from, to }: LogFilter = {}) =>
  studyLogs.filter(
    (log) =>
      log.userId === user.UserId &&
      (!projId || log.projId === projId) &&
      (!chapterId || log.chapterId === chapterId) &&
      (!from || log.time >= from) &&
      (!to || log.time < to),
  )

export const creditedSeconds = (user: Person, filter?: LogFilter) =>
  studyLogsOf(user, filter).reduce((sum, { seconds }) => sum + seconds, 0)

/** How far the user is with these chapters, by default those of the course. `progress` is from 0 to 1. */
export function studyProgress(user: Person, projId: string, chapters = courses.get(projId).chapters) {
  const counted = (chapter: Chapter) =>
    Math.min(chapter.Duration, creditedSeconds(user, { projId, chapterId: chapter.WareId }))
  const seconds = chapters.reduce((sum, chapter) => sum + counted(chapter), 0)
  const total = totalSeconds(chapters)
  const times = studyLogsOf(user, { projId }).map(({ time }) => time)
  return {
    seconds,
    total,
    progress: total ? seconds / total : 1,
    finished: seconds === total,
    lastTime: times.sort().at(-1),
  }
}

type FindProject = (user: Person, projId: string) => Project
const projectKinds = new Map<string, FindProject>()

/** Lets the study page study a module's own projects. In any other module the project is a course. */
export const defineProjects = (module: number, find: FindProject) =>
  void projectKinds.set(String(module), find)

function courseProject(_: Person, projId: string): Project {
  const found = courses.get(projId)
  return found.barred ? refuse('暂无该课程的学习权限', 'Forbidden', { ErrorCode: 'NoAccess' }) : found
}

export const projectOf = (user: Person, module: ModuleRef, projId: string) =>
  (projectKinds.get(String(module)) ?? courseProject)(user, projId)
