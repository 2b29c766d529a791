/*
 * Serves the learner's exam lists, the history of attempts and joining by invitation. The current
 * and missed lists both start from `ownExams`, while the history starts from the whole table and
 * keeps what has attempts, so an exam held by a class or topic can appear there too. Joining adds
 * an enrolment, the condition that `ownExams` checks through `isEnrolled`.
 */
import { examHistoryApi, theoryExamApi, type ArchiveState } from '../../src/api/exams'
import { containing, dateText, isPast, listOf, refuse, serve } from '../frame'
import type { Person } from '../stores'
import { attemptsLeft, attemptsOf, enrolments, isEnrolled } from './attempts'
import { exams, type Exam } from './exam'
import { examItem, hasPassed, historyItem } from './records'

const ownExams = (user: Person) =>
  exams.filter((exam) => !exam.ownerId && user.modules.includes(exam.ModuleId) && isEnrolled(user, exam))

/**
 * Only the end time is checked, so an exam that starts in three days is listed and counted
 * already.
 */
const underway = (user: Person) =>
  ownExams(user).filter((exam) => !isPast(exam.EndTime) && attemptsLeft(user, exam) > 0)

/**
 * An ended exam with an attempt is in neither this list nor `underway`; it is found in the
 * history.
 */
const missed = (user: Person) =>
  ownExams(user).filter((exam) => isPast(exam.EndTime) && !attemptsOf(user, exam).length)

function archiveState(user: Person, exam: Exam): ArchiveState {
  // Tested before the result, so that filtering the history by pass or fail can't reveal a secret
  // outcome.
  if (exam.showMode === 'Secrecy') return 'Secrecy'
  return hasPassed(user, exam) ? 'Pass' : 'NoPass'
}

serve(theoryExamApi.GetUserExamCount, ({ user }) => underway(user).length)

serve(theoryExamApi.GetUserExamList, ({ user, data, page, language }) => {
  const items = (data.ExpireEnable ? missed : underway)(user).map((exam) => examItem(user, exam, language))
  return listOf(items, page, { ExamName: containing(data.ExamName) })
})

serve(examHistoryApi.GetExamHistoryList, ({ user, data, page }) => {
  const items = exams
    .filter((exam) => attemptsOf(user, exam).length)
    .filter((exam) => !data.ArchieveState || archiveState(user, exam) === data.ArchieveState)
    .map((exam) => historyItem(user, exam))
  return listOf(items, page, { ExamName: containing(data.searchText) })
})

serve(examHistoryApi.getMyHistoryList, ({ user, data, page }) => {
  const exam = exams.get(data.ExamId)
  // Must come before the rows are built, since they carry the scores.
  if (exam.showMode === 'Secrecy') refuse('成绩对考生保密', 'Forbidden')
  const attempts = attemptsOf(user, exam).map((work) => ({
    ResultId: work.id,
    FinalScore: work.score(exam.MaxScore),
    TotalScore: exam.MaxScore,
    BeginTime: dateText(work.startedAt),
    EndTime: dateText(work.submittedAt),
    Terminal: exam.ExamType === 'SimExam' ? 'PC' : 'APP',
  }))
  return listOf(attempts, page)
})

/**
 * Enrolment is deliberately not required here: a learner who is about to join has none yet.
 */
const joinable = (user: Person, id: string) =>
  exams.find((exam) => exam.ExamId === id && !exam.ownerId && user.modules.includes(exam.ModuleId))

serve(theoryExamApi.StudentIsInExam, ({ user, data }) => {
  const exam = joinable(user, data.ExamId)
  // The query answers null for an exam out of reach, whereas joining it is refused with a message.
  if (!exam) return null
  const { ExamName, CompanyId, StartTime, EndTime, ExamTimes } = exam
  return {
    ExamName,
    CompanyId,
    StartTime,
    EndTime,
    ExamTimes,
    ExamTime: exam.minutes,
    LoopEnable: !!exam.loop,
  }
})

serve(theoryExamApi.StudentJoinExam, ({ user, data }) => {
  const exam = joinable(user, data.ExamId) ?? refuse('您不在本场考试范围内')
  // A learner who is already enrolled gets no second row.
  if (!isEnrolled(user, exam)) enrolments.add({ userId: user.UserId, ExamId: exam.ExamId })
})
