/*
 * Takes a learner through an exam: confirmation, start, rules and questions, repeated saving,
 * submission, and the outlook for another try. Starting yields a work id, by which the later steps
 * find the attempt. Leaves and failed face checks are kept beside the work in `incidents`, so a
 * learner who resumes gets the earlier counts back.
 */
import { theoryExamApi, type ExamProgress } from '../../src/api/exams'
import { dateText, isPast, now, refuse, SECOND, serve, table } from '../frame'
import type { Work } from '../stores'
import { attemptById, attemptsLeft, attemptsOf, endOf, examOf, openAttempt, startAttempt } from './attempts'
import { exams } from './exam'

/**
 * Gives an exam without a loop the same three fields, with zeros for its limits.
 */
const NO_LOOP = { LoopCountLimit: 0, LoopTotalTimeLimit: 0, LoopMinScoreLimit: 0 }

/** What was counted against an attempt. */
const incidents = table<{ WorkId: string; leaves: number; faceFailures: number }>('WorkId')

/**
 * Creates the row at first use, even when the counts are only being read.
 */
const incidentsOf = ({ id }: Work) =>
  incidents.byId(id) ?? incidents.add({ WorkId: id, leaves: 0, faceFailures: 0 })

/**
 * The client reports running totals, not increments, and the larger one is kept. With 2 leaves
 * stored, a late report of 1 changes nothing and a report of 3 raises it to 3.
 */
function keep(work: Work, progress: ExamProgress) {
  work.save(progress.Answers)
  const counted = incidentsOf(work)
  counted.leaves = Math.max(counted.leaves, progress.MoveOutTimes)
  counted.faceFailures = Math.max(counted.faceFailures, progress.FaceAuthAbnormal)
}

serve(theoryExamApi.GetTheoryExamConfirmInfo, ({ user, data }) => {
  const exam = exams.get(data.ExamId)
  const { ExamId, ExamName, ExamType, MaxScore, PassScore, Remark, MustReadSeconds } = exam
  // An open attempt is offered for resuming by its id and start time; without one `WorkId` is
  // empty.
  const unfinished = openAttempt(user, exam)
  // `ExamTime` is in seconds here, 3600 for a 60-minute exam, while the exam cards give it in
  // minutes.
  return {
    ...(exam.loop ?? NO_LOOP),
    ExamId,
    ExamName,
    ExamType,
    MaxScore,
    PassScore,
    Remark,
    MustReadSeconds,
    IsMustReadRemark: MustReadSeconds > 0,
    QuestionCount: exam.questions.length,
    ExamTime: exam.minutes * 60,
    FaceEnable: exam.rules.IsFaceAuth,
    ProjectId: ExamId,
    WorkId: unfinished?.id ?? '',
    PrevStartTime: unfinished && dateText(unfinished.startedAt),
  }
})

serve(theoryExamApi.startExam, ({ user, data, language }) => ({
  WorkId: startAttempt(user, exams.get(data.ExamId), language).id,
}))

serve(theoryExamApi.GetAnswerExamInfo, ({ user, data }) => {
  const work = attemptById(user, data.WorkId)
  const exam = examOf(work)
  const { leaves, faceFailures } = incidentsOf(work)
  return {
    ...exam.rules,
    ExamTime: exam.minutes * 60,
    MaxScore: exam.MaxScore,
    IsLoop: !!exam.loop,
    FirstRate: 0,
    AlreadyMoveOutTimes: leaves,
    FaceAuthAbnormal: faceFailures,
    ProjectId: exam.ExamId,
  }
})

serve(theoryExamApi.GetExamQuestions, ({ user, data }) => {
  const work = attemptById(user, data.WorkId)
  return { List: work.submittedAt ? refuse('本场考试已交卷') : work.paper() }
})

serve(theoryExamApi.SaveExamState, ({ user, data }) => {
  const work = attemptById(user, data.WorkId)
  keep(work, data)
  // Rounded up, so 1.2 seconds left are told as 2, and 0 is reached only when the time is really
  // over.
  return { RemainSecond: Math.max(0, Math.ceil((endOf(work) - now()) / SECOND)) }
})

serve(theoryExamApi.SubmitExam, ({ user, data }) => {
  const work = attemptById(user, data.WorkId)
  // Stores the last answers before the work is closed, which is why `submit` is then given an
  // empty list.
  keep(work, data)
  // Time after the end isn't counted: with an end 60 minutes after the start, submitting at 65
  // minutes records 3600 seconds.
  work.submit([], Math.round((Math.min(now(), endOf(work)) - work.startedAt) / SECOND))
})

serve(theoryExamApi.GetNextExamInfo, ({ user, data }) => {
  const exam = exams.get(data.ExamId)
  const [first] = attemptsOf(user, exam)
  // With no attempt yet, the minimum score counts as met. With the limit of 40 on 'chemicals', a
  // 35 fails it; an exam without a loop has a limit of 0.
  return {
    ExamId: exam.ExamId,
    IsLimitTime: false,
    RemainTime: 0,
    RemainTimes: isPast(exam.EndTime) ? 0 : attemptsLeft(user, exam),
    IsPassMinScore: !first || first.score(exam.MaxScore) >= (exam.loop?.LoopMinScoreLimit ?? 0),
  }
})
