/*
 * Turns the short outlines into full course and chapter records, and keeps them in the `courses`
 * table. Ids are derived from the outline key, so `courseId` and `course` can find a record again
 * without storing its id anywhere. Each chapter carries its course's id, which lets `findChapter`
 * search across courses and its callers get back to the course. Category labels for course ids are
 * offered to the stores at the end.
 */
import { day, idOf, seededRandom, table } from '../frame'
import { categoryIds, cover, labelResources, type Subject } from '../stores'
import {
  OUTLINES,
  type ChapterOutline,
  type CourseKey,
  type CourseOutline,
  type ChapterKind,
} from './outlines'

/** The capitalised fields go on the wire as they are. */
export interface Chapter {
  WareId: string
  CoursewareId: string
  Fid: string
  Name: string
  ResType: number
  /** Seconds. */
  Duration: number
  CoverFileId: string
  /**
   * Eight for videos and documents, zero for the other kinds. Practice refuses a chapter that has
   * zero.
   */
  QuestionCount: number
  IsSim: boolean
  kind: ChapterKind
  courseId: string
  video: string
}

/**
 * The picked fields are copied from the outline unchanged and stay undefined where it omits them.
 */
export interface Course extends Pick<CourseOutline, 'points' | 'barred' | 'checksPresence' | 'attempts'> {
  CourseId: string
  PeriodId: string
  Name: string
  Remark: string
  CoverFileId: string
  CreateTime: string
  IsOffline: boolean
  IsForceOrder: boolean
  emoji: string
  /** Where its questions come from. */
  subject: Subject
  categories: string[]
  chapters: Chapter[]
  /** Those who studied it before the demo's people did. */
  earlierLearners: number
}

/** Each kind's resource type and the seconds that it must be studied. The videos last a minute. */
const KINDS: Record<ChapterKind, [ResType: number, Duration: number]> = {
  video: [6, 60],
  document: [4, 120],
  web: [3, 60],
  link: [12, 60],
  scorm: [11, 60],
  simulation: [8, 0],
  unconverted: [6, 0],
}

export const courseId = (key: CourseKey) => idOf('course', key)

function buildCourse(key: CourseKey): Course {
  // The wider type is needed to read optional fields such as `offline`, which many of the literal
  // outlines don't have.
  const outline: CourseOutline = OUTLINES[key]
  // One cover is made per course, and its chapters reuse the same id.
  const CoverFileId = cover(...outline.cover)
  // The index is part of three ids, so reordering an outline's chapters moves notes and study logs
  // to other chapters.
  const buildChapter = ([kind, Name, video = 'basics']: ChapterOutline, index: number): Chapter => ({
    WareId: idOf('chapter', key, index),
    CoursewareId: idOf('courseware', key, index),
    Fid: idOf('courseware file', key, index),
    Name,
    ResType: KINDS[kind][0],
    Duration: KINDS[kind][1],
    CoverFileId,
    QuestionCount: kind === 'video' || kind === 'document' ? 8 : 0,
    IsSim: kind === 'simulation',
    kind,
    courseId: courseId(key),
    video,
  })
  return {
    CourseId: courseId(key),
    PeriodId: idOf('period', key),
    Name: outline.name,
    Remark: outline.remark,
    CoverFileId,
    CreateTime: day(-outline.daysOld, '09:30'),
    IsOffline: !!outline.offline,
    IsForceOrder: !!outline.forceOrder,
    emoji: outline.cover[1],
    subject: outline.subject ?? 'operations',
    categories: categoryIds(...outline.categories),
    chapters: outline.chapters.map(buildChapter),
    earlierLearners: seededRandom(key).int(180, 2400),
    points: outline.points,
    barred: outline.barred,
    checksPresence: outline.checksPresence,
    attempts: outline.attempts,
  }
}

export const courses = table<Course>('CourseId', () =>
  (Object.keys(OUTLINES) as CourseKey[]).map(buildCourse),
)

/** For seeds: `course('confined-space').chapters`. */
export const course = (key: CourseKey) => courses.get(courseId(key))

/**
 * Gives undefined when no chapter passes; callers decide how to refuse.
 */
export const findChapter = (test: (chapter: Chapter) => boolean) =>
  courses
    .all()
    .flatMap(({ chapters }) => chapters)
    .find(test)

// An id that belongs to no course yields undefined instead of throwing.
labelResources((id) => courses.byId(id)?.categories)
