import './courseware'
import './notes'
import './practice'
import './study'

export { course, courseId, courses, type Course, type Chapter } from './catalog'
export { courseSummary } from './list'
export type { CourseKey } from './outlines'
export {
  creditedSeconds,
  defineProjects,
  pastStudy,
  studyLogs,
  studyLogsOf,
  studyProgress,
  totalSeconds,
} from './progress'
export { DAILY_EXAM_POINTS, DAILY_STUDY_POINTS } from './studyPoints'
