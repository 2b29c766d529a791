/*
 * Serves the detail of a training project: the class facts with costs, and a timetable of lessons.
 * Lessons are written down per class, either as classroom entries with a fixed result or as
 * references to online courses whose result is computed from the user's study. Dates and teachers
 * are derived from the position in the list.
 */
import { trainingProjectApi, type ProjectCourse } from '../../src/api/classes'
import { course, studyProgress, type CourseKey } from '../courses'
import { dateText, DAY, HOUR, serve, timeOf } from '../frame'
import type { Person } from '../stores'
import { attendedClass, classId, teacherIds } from './model'

type Result = Pick<ProjectCourse, 'IsStudy' | 'IsPass' | 'IsPromised'>

/** A classroom course has the result that its teacher gave; an online one follows the study time. */
type Lesson = { course: CourseKey; promised?: boolean } | { name: string; content: string; result: Result }

/**
 * Keyed by class id; a class without an entry gets an empty timetable.
 */
const LESSONS: Record<string, Lesson[]> = {
  [classId('pumps')]: [
    {
      name: '机械密封的拆装',
      content: '单端面机械密封的拆卸、检查、回装与静压试验。',
      result: { IsStudy: true, IsPass: true },
    },
    { course: 'pump' },
    { course: 'compressor' },
    { course: 'extinguisher', promised: true },
    { course: 'first-aid' },
    { name: '联轴器找正', content: '用百分表测量径向与端面偏差，计算垫片厚度。', result: { IsStudy: true } },
    { name: '综合实操考核', content: '独立完成一台离心泵的解体检修。', result: {} },
  ],
  [classId('drill')]: [
    {
      name: '罐区初期火灾扑救',
      content: '报警、切断、冷却与泡沫覆盖的协同演练。',
      result: { IsStudy: true, IsPass: true },
    },
  ],
}

function lessonRecord(user: Person, lesson: Lesson, place?: string | null) {
  // Only classroom lessons have a name, so this test tells the two kinds apart.
  if ('name' in lesson) {
    const { name: Name, content: TrainingContent, result } = lesson
    return {
      CourseId: '',
      PeriodId: '',
      Name,
      TrainingContent,
      TrainingPlace: place,
      IsOffline: true,
      ...result,
    }
  }
  const { CourseId, PeriodId, Name, Remark: TrainingContent } = course(lesson.course)
  // Progress is asked for under the course's own id, not the class id, so study done within
  // another class's project is a separate matter.
  const { seconds, finished } = studyProgress(user, CourseId)
  // Any study time counts as started, but passing takes finishing. The promise shows only once the
  // course is finished.
  const result = { IsStudy: seconds > 0, IsPass: finished, IsPromised: finished && lesson.promised }
  return { CourseId, PeriodId, Name, TrainingContent, TrainingPlace: '线上学习', ...result }
}

serve(trainingProjectApi.GetInfo, ({ user, data }) => {
  const { facts, costs, ClassId } = attendedClass(user, data)
  return {
    Info: { ...facts, ...costs },
    Courses: (LESSONS[ClassId] ?? []).map((lesson, index) => {
      // Lessons start two days apart, so index 2 begins four days after the class opens and, from
      // 08:00, ends at 12:00. Even positions get two teachers, odd ones a single one.
      const start = timeOf(facts.BeginTime) + 2 * index * DAY
      return {
        ...lessonRecord(user, lesson, facts.TrainingPlace),
        TeacherIds: teacherIds(2 - (index % 2)).join(','),
        StartTime: dateText(start),
        EndTime: dateText(start + 4 * HOUR),
        Hours: 4,
      }
    }),
  }
})
