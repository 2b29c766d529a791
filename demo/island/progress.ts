/*
 * Works out where a user stands in a matrix by joining three sources: course records, study logs
 * and the answer history. courseStateOf settles the state of one course, and standingIn combines
 * it with question states into counts, completed points and the wrong book. Nothing is stored but
 * the course records and the struck mistakes; the figures are computed when asked for.
 */
import { MatrixCourseStudyState as State, type IslandQuestionState } from '../../src/api/island'
import { courseId, studyProgress, type Course, type CourseKey } from '../courses'
import { rows, seededRandom } from '../frame'
import { account, answerHistory, colleagues, people, type Person, type Question } from '../stores'
import { coursesUnder, matrices, pointsUnder, questionsUnder, type Cell, type Matrix } from './model'

/**
 * Works are filed and read back under this name, so both sides must use the same constant.
 */
export const MODULE = 'IslandResourceQuestion'

/** The user's own matrices: two on the island of their workshop, and one on the next. */
export const matricesOf = (user: Person) =>
  user.Username === 'limited' ? [] : matrices.filter((_, index) => [0, 1, 3].includes(index))

/** Those who trained in the first matrix before the accounts did. */
export const veterans = () => colleagues().slice(0, 11)

/**
 * Compares by identity, so the matrix must come from the matrices array. Matrices other than those
 * at indexes 0, 1 and 3 have no holders.
 */
export const holdersOf = (matrix: Matrix) => people.filter((user) => matricesOf(user).includes(matrix))

/** What study logs do not tell: earlier passes, classroom results, expiry and promises. */
export const courseRecords = rows<{ userId: number; courseId: string; state: State }>(() => {
  const learner = (key: CourseKey, state: State) => ({
    userId: account('learner').UserId,
    courseId: courseId(key),
    state,
  })
  const passes = veterans().flatMap(({ UserId }) => {
    // The user id is the seed, so a veteran's passes are the same on every run.
    const random = seededRandom('island passes', UserId)
    const passed = random.shuffle(coursesUnder(matrices[0]!.chapters)).slice(0, random.int(5, 14))
    return passed.map(({ CourseId }) => ({ userId: UserId, courseId: CourseId, state: State.Finished }))
  })
  return [
    learner('induction', State.Finished),
    learner('extinguisher', State.Finished),
    learner('hot-work', State.Finished),
    learner('compressor', State.Finished),
    learner('hazards', State.Finished),
    learner('protection', State.Warning),
    learner('height', State.Expired),
    learner('chemicals', State.ToBePromise),
    learner('handover', State.ToBePromise),
    learner('instruments', State.ImportFail),
    ...passes,
  ]
})

/** A course that was studied to its end is passed only once it is promised. */
export function courseStateOf(user: Person, { CourseId, IsOffline }: Course): State {
  const recorded = courseRecords.find(
    ({ userId, courseId }) => userId === user.UserId && courseId === CourseId,
  )?.state
  // Offline courses rest on the record alone, and a promise still owed outranks the study log.
  if (IsOffline || recorded === State.ToBePromise) return recorded ?? State.NotLearned
  const { finished, seconds } = studyProgress(user, CourseId)
  // A finished log needs a Finished record to count as passed. With a Warning or Expired record,
  // or none, the course waits for a promise again.
  if (finished) return recorded === State.Finished ? recorded : State.ToBePromise
  // While the log is unfinished the record wins; without one, any study time means Learning.
  return recorded ?? (seconds ? State.Learning : State.NotLearned)
}

export function hasPassed(user: Person, course: Course) {
  const state = courseStateOf(user, course)
  // Warning still counts as passed, Expired does not.
  return state === State.Finished || state === State.Warning
}

/** Mistakes that were struck from the wrong book. A new mistake brings the question back. */
const struck = rows<{ workId: string; questionId: string }>()

/** Where one user stands in one matrix. Every figure of the island is counted from this. */
export function standingIn(user: Person, matrix: Matrix) {
  // Limited to this template, so answers given in another matrix do not count here, even for the
  // same question.
  const history = answerHistory(user, { module: MODULE, projectId: matrix.TemplateId })
  const lastMistake = (questionId: string) => history.get(questionId)?.lastWrong?.work.id

  function stateOf({ id }: Question): IslandQuestionState {
    const last = history.get(id)?.lastState
    if (!last) return 'NotAnswer'
    // Only the latest state matters, and whatever is not Right counts as wrong.
    return last === 'Right' ? 'AnswerCorrect' : 'AnswerWrong'
  }

  // Depends on the last mistake and not on stateOf. The strike names the work too: striking a
  // mistake from work A leaves one from work B in the book.
  function isInBook({ id }: Question) {
    const mistake = lastMistake(id)
    return !!mistake && !struck.find(({ workId, questionId }) => workId === mistake && questionId === id)
  }

  const questions = (cells: Cell[], state: IslandQuestionState) =>
    questionsUnder(cells).filter((question) => state === 'All' || stateOf(question) === state)

  // Courses and questions shared by several points count once, because the collectors remove
  // duplicates.
  function counts(cells: Cell[]) {
    const courses = coursesUnder(cells)
    return {
      CourseNum: courses.length,
      CoursePassNum: courses.filter((course) => hasPassed(user, course)).length,
      QuestionNum: questions(cells, 'All').length,
      QuestionPassNum: questions(cells, 'AnswerCorrect').length,
    }
  }

  function isComplete(point: Cell) {
    const { CourseNum, CoursePassNum, QuestionNum, QuestionPassNum } = counts([point])
    // Empty sides count as done, 0 being equal to 0: 装置工艺流程 has no questions and is complete once
    // its three courses are passed.
    return CoursePassNum === CourseNum && QuestionPassNum === QuestionNum
  }

  return {
    history,
    questions,
    counts,
    overview(cells = matrix.chapters) {
      const points = pointsUnder(cells)
      // The totals come from all cells at once. Adding up per-point counts would count shared
      // courses more than once.
      return { ...counts(cells), NodeNum: points.length, NodePassNum: points.filter(isComplete).length }
    },
    wrongBook: (cells: Cell[]) => questionsUnder(cells).filter(isInBook),
    strike(questionId: string) {
      // Strikes only the latest mistake; a question never answered wrongly is ignored.
      const workId = lastMistake(questionId)
      if (workId) struck.add({ workId, questionId })
    },
  }
}
