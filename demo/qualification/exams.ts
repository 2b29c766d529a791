/*
 * Seeds two exams owned by one job and a past attempt at one of them, then answers what a job asks
 * in exams and how the user stands. Both handlers resolve the job first, collect its exams by
 * owner and judge each one with isReached, so the compliance answer and the list of open exams
 * can't disagree.
 */
import { jobQualificationApi as api } from '../../src/api/qualification'
import {
  attemptsOf,
  bestScore,
  defineExam,
  examIdOf,
  examItem,
  exams,
  historyItem,
  pastAttempt,
  type Exam,
} from '../exams'
import { day, serve } from '../frame'
import { account, works, type Person } from '../stores'
import { jobIdOf, jobOf, type Job } from './jobs'

exams.seed(() => [
  defineExam('job-theory', { ExamName: '外操上岗理论考试', ownerId: jobIdOf('field') }),
  defineExam('job-safety', { ExamName: '装置安全准入考试', ownerId: jobIdOf('field') }),
])
works.seed(() => [
  pastAttempt(account('learner'), examIdOf('job-safety'), { at: day(-3, '14:00'), wrong: 1 }),
])

/**
 * A job that owns no exam gets an empty array, for which GetExamCompliance reports IsReached as
 * true.
 */
export const examsOf = (job: Job) => exams.filter(({ ownerId }) => ownerId === job.JobId)

/**
 * The job's own score takes the place of the exam's: with a score of 80, a best result of 79 fails
 * even if the exam's PassScore is lower.
 */
export const isReached = (user: Person, job: Job, exam: Exam) =>
  bestScore(user, exam) >= (job.score ?? exam.PassScore)

/**
 * A function, so that the dates are worked out anew for each request.
 */
const offlineExams = () => [
  {
    ExamName: '离心泵切换实操考核',
    StartTime: day(-12, '09:00'),
    EndTime: day(-12, '11:30'),
    Location: '实训基地 2 号泵房',
    StudyTimes: 2,
    MaxScore: 90,
    MinScore: 81,
    AvgScore: 85.5,
  },
  {
    ExamName: '空气呼吸器佩戴考核',
    StartTime: day(6, '14:00'),
    EndTime: day(6, '16:00'),
    Location: '消防大队训练场',
    StudyTimes: 0,
    MaxScore: 0,
    MinScore: 0,
    AvgScore: 0,
  },
]

serve(api.GetExamCompliance, ({ user, data }) => {
  const job = jobOf(user, data)
  return {
    IsReached: examsOf(job).every((exam) => isReached(user, job, exam)),
    ExamRequirePass: !job.score,
    ExamRequireScore: job.score ?? 0,
  }
})

// The two online lists can overlap: an exam that was attempted but not reached is in both
// UserExams and ExamHistories.
serve(api.GetJobExams, ({ user, data, language }) => {
  const job = jobOf(user, data.JobId)
  const held = examsOf(job)
  return {
    UserExams: held
      .filter((exam) => !isReached(user, job, exam))
      .map((exam) => examItem(user, exam, language)),
    ExamHistories: held
      .filter((exam) => attemptsOf(user, exam).length)
      .map((exam) => historyItem(user, exam)),
    OfflineExams: held.length ? offlineExams() : [],
  }
})
