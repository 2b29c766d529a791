import type { StudyWare } from '@/api/courses'

/** A chapter for tests. */
export const chapter = (WareId: string, fields: Partial<StudyWare> = {}): StudyWare => ({
  WareId,
  CoursewareId: `courseware ${WareId}`,
  Fid: `file ${WareId}`,
  Name: WareId,
  ResType: 6,
  Duration: 600,
  AlreadyStudyTime: 0,
  OrderIndex: 0,
  QuestionCount: 0,
  Progress: 0,
  ...fields,
})
