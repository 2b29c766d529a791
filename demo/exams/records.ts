import dayjs from 'dayjs'
import { ShowMode, type ExamHistoryItem, type ExamScores, type UserExamItem } from '../../src/api/exams'
import { now } from '../frame'
import type { Person } from '../stores'
import { attemptsLeft, attemptsOf, refusalOf } from './attempts'
import type { Exam } from './exam'

/** What both kinds of list tell of an exam. */
function basics(exam: Exam) {
  const { ExamId, ModuleId, ExamName, ExamOrTest, PassScore, StartTime, EndTime } = exam
  const AnswerShowMode = ShowMode[exam.showMode]
  return { ExamId, ModuleId, ExamName, ExamOrTest, PassScore, StartTime, EndTime, AnswerShowMode }
}

const scoresAt = (user: Person, exam: Exam, since = 0) =>
  attemptsOf(user, exam)
    .filter((work) => work.submittedAt! >= since)
    .map((work) => work.score(exam.MaxScore))

/** The record of an exam card. */
export function examItem(user: Person, exam: Exam, language?: string) {
  const { ExamType, Reference, ExamTimes, CompanyId, MaxScore } = exam
  const refusal = refusalOf(user, exam, language)
  const item = {
    ...basics(exam),
    ExamType,
    Reference,
    ExamTimes,
    CompanyId,
    IsLoop: !!exam.loop,
    ExamTime: exam.minutes,
    RemainTimes: attemptsLeft(user, exam),
    IsAllowJoin: !refusal,
    NotAllowReason: refusal ?? '',
  } satisfies UserExamItem
  return { ...item, MaxScore, ProjectId: exam.ExamId }
}

/** Secret scores are told as 0. */
export function examScores(user: Person, exam: Exam): ExamScores {
  const scores = scoresAt(user, exam)
  const told = scores.length && exam.showMode !== 'Secrecy' ? scores : [0]
  const average = told.reduce((sum, score) => sum + score, 0) / told.length
  return {
    StudyTimes: scores.length,
    MaxScore: Math.max(...told),
    MinScore: Math.min(...told),
    AvgScore: Math.round(average * 100) / 100,
  }
}

/** -1 without an attempt; it counts secret scores too, so it is for rules and not for the wire. */
export const bestScore = (user: Person, exam: Exam) => Math.max(-1, ...scoresAt(user, exam))

export const hasPassed = (user: Person, exam: Exam) => bestScore(user, exam) >= exam.PassScore

/** The best score since Monday, or -1. */
export function weekMaxScore(user: Person, exam: Exam) {
  const monday = dayjs(now()).subtract(1, 'day').day(1).startOf('day')
  return exam.showMode === 'Secrecy' ? -1 : Math.max(-1, ...scoresAt(user, exam, monday.valueOf()))
}

/** The record of a completed exam's card. */
export function historyItem(user: Person, exam: Exam): ExamHistoryItem {
  return {
    ...basics(exam),
    ...examScores(user, exam),
    ProjectId: exam.ExamId,
    ExamMode: exam.loop ? 1 : 0,
    IsSim: exam.ExamType === 'SimExam' ? 1 : 0,
    IsPass: exam.showMode !== 'Secrecy' && hasPassed(user, exam),
    TotalScore: exam.MaxScore,
  }
}
