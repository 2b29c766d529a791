/*
 * Turns the drafts into the class and enrolment tables and holds the basic questions asked about
 * them: who is enrolled, who attends and whether a class is over. Other modules reach a class
 * through attendedClass, which combines lookup and permission. Enrolment rows are changed in place
 * by sign-up, audit and rejection, and attendance is read from them each time.
 */
import { SignupState, type ClassFacts, type MaterialFile, type RequireContent } from '../../src/api/classes'
import type { BankName } from '../banks'
import { course, type Chapter } from '../courses'
import { examIdOf } from '../exams'
import { action, day, idOf, isPast, refuse, rows, table } from '../frame'
import { account, colleagues, type Person } from '../stores'
import { DRAFTS, type ClassDraft, type ClassKey } from './drafts'

export type { ClassKey }

export interface Stage {
  StageId: string
  StageName: string
  /**
   * Null when the stage has no exam; IsPassToNext is then false, so nothing has to be passed to
   * move on.
   */
  ExamId: string | null
  IsPassToNext: boolean
  IsNotAllowSkip: boolean
  chapters: Chapter[]
}

export interface TrainingClass extends Pick<ClassDraft, 'limit' | 'faceChecks' | 'evaluated' | 'costs'> {
  ClassId: string
  /** Goes on the wire as it is. */
  facts: ClassFacts & { BeginTime: string; EndTime: string }
  SignupBeginTime: string
  SignupEndTime: string
  Terminals: string
  stages: Stage[]
  requires: RequireContent
  banks: BankName[]
  materials: MaterialFile[]
}

/**
 * One row is expected per user and class, since lookups stop at the first match.
 */
interface Enrolment {
  userId: number
  ClassId: string
  state: number
  appointed?: boolean
  opinion?: string
}

export const classId = (key: ClassKey) => idOf('class', key)

/**
 * Object.entries types its keys as plain strings, hence the cast back to ClassKey.
 */
export const drafts = Object.entries(DRAFTS) as [ClassKey, ClassDraft][]

/** The last few colleagues teach; the first ones are the learner's classmates. */
export const teacherIds = (count: number) =>
  colleagues()
    .slice(-count)
    .map(({ UserId }) => UserId)

/**
 * Fills the gaps of a draft with defaults. An offline part makes it a training project and adds
 * teachers, hours and place; without it, spreading undefined adds no keys to facts. Chapters
 * marked IsSim are left out of the stages, so they count neither for progress nor for order.
 */
function buildClass([key, draft]: [ClassKey, ClassDraft]): TrainingClass {
  const {
    name,
    days,
    signUpDays = [days[0] - 14, days[0] - 1],
    limit,
    faceChecks,
    evaluated,
    costs,
    offline,
  } = draft
  const ClassId = classId(key)
  return {
    ClassId,
    facts: {
      ClassId,
      ClassName: name,
      TrainingType: offline ? 'TrainingProject' : 'TrainingClass',
      Manager: account('expert').UserId,
      BeginTime: day(days[0], '08:00'),
      EndTime: day(days[1], '18:00'),
      ...(offline && {
        TeacherIds: teacherIds(2).join('|'),
        Hours: offline.hours,
        TrainingPlace: offline.place,
      }),
    },
    SignupBeginTime: day(signUpDays[0], '08:00'),
    SignupEndTime: day(signUpDays[1], '18:00'),
    Terminals: draft.terminals ?? '1|2|3',
    stages: (draft.stages ?? []).map(([StageName, courseKey, exam], index) => ({
      StageId: idOf('stage', key, index),
      StageName,
      ExamId: exam ? examIdOf(exam) : null,
      IsPassToNext: !!exam,
      IsNotAllowSkip: true,
      chapters: course(courseKey).chapters.filter(({ IsSim }) => !IsSim),
    })),
    requires: draft.requires ?? {},
    banks: draft.banks ?? [],
    materials: draft.materials?.() ?? [],
    ...{ limit, faceChecks, evaluated, costs },
  }
}

export const classes = table<TrainingClass>('ClassId', () => drafts.map(buildClass))

export const enrolments = rows<Enrolment>(() =>
  drafts.flatMap(([key, { enrolled }]) => {
    // Varies class sizes without random numbers, giving 6 to 18 classmates: 'safety' has six
    // letters, 6 % 5 is 1, so 9 colleagues join.
    const classmates = colleagues().slice(0, 6 + (key.length % 5) * 3)
    const learners = [account('learner'), account('learner2')]
    // The spread of how comes after the approved state, so an empty object means approved and a
    // draft's own state wins.
    const enrol = (people: Person[], how: Partial<Enrolment>) =>
      people.map(({ UserId }) => ({
        userId: UserId,
        ClassId: classId(key),
        state: SignupState.Approved,
        ...how,
      }))
    // Both learner accounts get the same standing; when enrolled is absent they get no row and the
    // class can be offered to them.
    return [...enrol(classmates, {}), ...(enrolled ? enrol(learners, enrolled) : [])]
  }),
)

export const enrolmentIn = (user: Person, { ClassId }: TrainingClass) =>
  enrolments.find((row) => row.userId === user.UserId && row.ClassId === ClassId)

/**
 * Needs approval, not just a row, so awaiting and rejected learners do not attend.
 */
export const attends = (user: Person, held: TrainingClass) =>
  enrolmentIn(user, held)?.state === SignupState.Approved

export const isOver = (held: TrainingClass) => isPast(held.facts.EndTime)

export const chaptersOf = (held: TrainingClass) => held.stages.flatMap(({ chapters }) => chapters)

/**
 * An ended class still passes, because only the enrolment is tested; callers that care about the
 * end check isOver themselves.
 */
export function attendedClass(user: Person, id: string) {
  const held = classes.get(id)
  return attends(user, held) ? held : refuse('您无权学习此班级', 'Forbidden')
}

export const rejectSignups = action('rejectSignups', (opinion: string) => {
  // Waiting rows are changed in place, so a pending approval finds them no longer auditing and
  // leaves them alone.
  for (const waiting of enrolments.filter(({ state }) => state === SignupState.Auditing))
    Object.assign(waiting, { state: SignupState.Rejected, opinion })
})
