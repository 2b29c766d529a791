/*
 * Works out how a user stands in a class: study progress, exam results, met requirements,
 * graduation and evaluation. Requirements are checked one by one against live figures, and
 * graduation is simply meeting a whole list of them, so nothing is stored except the evaluations
 * written. The lists, the guide and the exam entry check all rest on these answers.
 */
import type { ClassAssess, ClassExamResults, Requirement } from '../../src/api/classes'
import type { ExamPurpose } from '../../src/api/exams'
import { studyProgress } from '../courses'
import { attemptsOf, exams, type Exam } from '../exams'
import { idOf, rows } from '../frame'
import type { Person } from '../stores'
import { chaptersOf, type TrainingClass } from './model'

/** The evaluations that were written, one row for each learner and class. */
export const assessAnswers = rows<{ userId: number; ClassId: string; answers: unknown[] }>()

/** A class's tests are for practice; its exams are for graduating. */
export const examsOf = ({ ClassId }: TrainingClass, purpose: ExamPurpose) =>
  exams.filter((exam) => exam.ownerId === ClassId && (exam.ExamOrTest === 0) === (purpose === 'Graduation'))

/** All attempts at these exams, summed up. */
export function resultsAt(user: Person, sat: Exam[]): Required<ClassExamResults> {
  const scores = sat.flatMap((exam) => attemptsOf(user, exam).map((work) => work.score(exam.MaxScore)))
  // With no attempts a single 0 stands in, since Math.max of nothing is -Infinity and the average
  // would divide by zero. Times still reports 0, which tells no attempt from a score of 0.
  const told = scores.length ? scores : [0]
  const AvgScore = told.reduce((sum, score) => sum + score, 0) / told.length
  return { Times: scores.length, MaxScore: Math.max(...told), MinScore: Math.min(...told), AvgScore }
}

export const studyIn = (user: Person, held: TrainingClass) =>
  studyProgress(user, held.ClassId, chaptersOf(held))

const answersOf = (user: Person, held: TrainingClass) =>
  assessAnswers.find(({ userId, ClassId }) => userId === user.UserId && ClassId === held.ClassId)?.answers ??
  []

/**
 * Three types are matched by name; the others are read from their parts. 'TestingAvgScore' takes
 * the average over the tests, 'ExamMaxScore' the best over the final exams. Anything unknown falls
 * through to that last case.
 */
function reaches(user: Person, held: TrainingClass, { Type, Value }: Requirement) {
  // Value plays no part here: one written answer is enough.
  if (Type === 'Assessment') return answersOf(user, held).length > 0
  if (Type === 'LearningMinutes') return studyIn(user, held).seconds / 60 >= Value
  if (Type === 'LearningProgress') return studyIn(user, held).progress * 100 >= Value
  const results = resultsAt(user, examsOf(held, Type.startsWith('Testing') ? 'Testing' : 'Graduation'))
  return results[Type.endsWith('AvgScore') ? 'AvgScore' : 'MaxScore'] >= Value
}

/**
 * A missing or empty list is met at once, because every holds for an empty array.
 */
export const meets = (user: Person, held: TrainingClass, requirements?: Requirement[] | null) =>
  (requirements ?? []).every((requirement) => reaches(user, held, requirement))

/**
 * The first test is needed because meets accepts a missing list, which would make everyone a
 * graduate.
 */
export const hasGraduated = (user: Person, held: TrainingClass) =>
  !!held.requires.GraduationRequires && meets(user, held, held.requires.GraduationRequires)

/**
 * Both ids derive from the class id, so they stay the same from one request to the next.
 */
export const classEvaluation = (held: TrainingClass) => ({
  AssessId: idOf('class evaluation', held.ClassId),
  SatifyId: idOf('class evaluation form', held.ClassId),
  AssessName: `${held.facts.ClassName}满意度评估`,
  Enabled: true,
})

/**
 * ToAssess stays true after the evaluation is written; WriteResult tells the two states apart.
 * WriteCount covers all learners of the class.
 */
export function assessOf(user: Person, held: TrainingClass): ClassAssess {
  if (!held.evaluated) return { ToAssess: false }
  const AssessResult = answersOf(user, held)
  return {
    ToAssess: meets(user, held, held.requires.AssessmentRequires),
    Assess: classEvaluation(held),
    AssessResult,
    WriteResult: AssessResult.length > 0,
    WriteCount: assessAnswers.filter(({ ClassId }) => ClassId === held.ClassId).length,
  }
}
