import { CLASS_MODULE } from '../../src/api/classes'
import { isPast, MINUTE, now, refuse, rows, SECOND, timeOf } from '../frame'
import { pastWork, works, type Person, type Work, type WorkSpec } from '../stores'
import { exams, type Exam } from './exam'

/** The hand-in at time-up, with its face check, arrives a little after the end. */
const GRACE = MINUTE
const SCORE_PER_POINT = 5

export const enrolments = rows<{ userId: number; ExamId: string }>()

export const isEnrolled = (user: Person, exam: Exam) =>
  !exam.byInvitation || !!enrolments.find((row) => row.userId === user.UserId && row.ExamId === exam.ExamId)

export const examOf = (work: Work) => exams.get(work.spec.projectId)

export function endOf(work: Work) {
  const { minutes, EndTime } = examOf(work)
  return Math.min(work.startedAt + minutes * MINUTE, timeOf(EndTime))
}

/** An attempt whose time is over is handed in with its last saved answers. */
function settle(work: Work) {
  if (work.submittedAt) return work
  const end = endOf(work)
  if (now() > end + GRACE) {
    work.submit([], Math.round((end - work.startedAt) / SECOND))
    work.submittedAt = end
  }
  return work
}

export const attemptById = (user: Person, workId: string) => settle(works.ownedBy(user, workId))

const worksAt = (user: Person, exam: Exam) =>
  works.filter(
    (work) =>
      work.user.UserId === user.UserId &&
      work.spec.projectId === exam.ExamId &&
      work.spec.module === exam.module,
  )

/** The attempts that were handed in. */
export const attemptsOf = (user: Person, exam: Exam) =>
  worksAt(user, exam).filter((work) => settle(work).submittedAt)

export const openAttempt = (user: Person, exam: Exam) =>
  worksAt(user, exam).find((work) => !settle(work).submittedAt)

/** An unfinished attempt is not used up yet, so that the learner can get back to it. */
export const attemptsLeft = (user: Person, exam: Exam) => exam.ExamTimes - attemptsOf(user, exam).length

/** Points go by the best score: an attempt earns what it adds to the earlier ones. */
function pointsFor(attempt: Work, exam: Exam) {
  const worth = (work: Work) => Math.floor(work.score() / SCORE_PER_POINT)
  const earlier = worksAt(attempt.user, exam).filter((work) => work.startedAt < attempt.startedAt)
  return Math.max(0, worth(attempt) - Math.max(0, ...earlier.map(worth)))
}

function specOf(exam: Exam, id?: string): WorkSpec {
  const { module, ExamId, ExamName, questions, pointsTask, showMode } = exam
  // The points would give a secret score away.
  const earns =
    pointsTask && showMode !== 'Secrecy'
      ? { task: pointsTask, points: (work: Work) => pointsFor(work, exam) }
      : undefined
  return { id, module, projectId: ExamId, title: ExamName, questions, earns }
}

/** For `works.seed`: an attempt handed in at the date text `at`, with `wrong` mistakes. */
export function pastAttempt(user: Person, ExamId: string, how: { at: string; wrong?: number; id?: string }) {
  return pastWork(user, specOf(exams.get(ExamId), how.id), how)
}

const NO_ATTEMPTS = '考试次数达到上限'

/** Why the exam cannot be entered now. The app knows the text for "not begun" by its wording. */
export function refusalOf(user: Person, exam: Exam, language = 'zh') {
  const english = language.startsWith('en')
  if (!isPast(exam.StartTime)) return english ? 'Not Time' : '未到开考时间'
  if (isPast(exam.EndTime)) return english ? 'The exam has ended' : '考试已结束'
  // The app counts the attempts at other exams itself.
  if (exam.ModuleId === CLASS_MODULE && attemptsLeft(user, exam) <= 0) return NO_ATTEMPTS
  return exam.obstacle?.(user)
}

/** Starting anew hands the unfinished attempt in as it stands. */
export function startAttempt(user: Person, exam: Exam, language?: string) {
  const refusal = isEnrolled(user, exam) ? refusalOf(user, exam, language) : '您不在本场考试范围内'
  if (refusal) refuse(refusal)
  const unfinished = openAttempt(user, exam)
  if (attemptsLeft(user, exam) <= (unfinished ? 1 : 0)) refuse(NO_ATTEMPTS)
  unfinished?.submit()
  return works.create(user, specOf(exam))
}
