/*
 * Combines study progress with exam results into one standing of a user in a topic, and shapes
 * that standing as the subject item of the API. Both functions find the topic's tests by matching
 * its SubjectId with an exam's ownerId. Nothing is kept between calls, so a result follows the
 * current logs and attempts.
 */
import { ExamState, LearningState, type SubjectItem } from '../../src/api/topics'
import { studyProgress } from '../courses'
import { bestScore, exams, hasPassed } from '../exams'
import type { Person } from '../stores'
import type { Topic } from './catalog'

export const testsOf = ({ SubjectId }: Topic) => exams.filter(({ ownerId }) => ownerId === SubjectId)

/** How far the user has come, counted from the study logs and the attempts. */
export function standingIn(user: Person, topic: Topic) {
  const { seconds, progress, finished } = studyProgress(user, topic.SubjectId, topic.chapters)
  const scores = testsOf(topic)
    .map((test) => bestScore(user, test))
    .filter((score) => score >= 0)
  // Tests with a negative best score are already left out: 80, 60 and -1 average to 70. Without
  // any score the divisor is 1, which gives 0 instead of NaN.
  const score = scores.reduce((sum, best) => sum + best, 0) / (scores.length || 1)
  const minutes = seconds / 60
  // The default holds only if the topic has no goal at all. A goal that sets just a score asks for
  // 0 progress, not 100.
  const { goal = { progress: 100 } } = topic
  const reached =
    score >= (goal.score ?? 0) && minutes >= (goal.minutes ?? 0) && progress * 100 >= (goal.progress ?? 0)
  return { progress, finished, minutes, score, reached, tested: scores.length > 0 }
}

export function subjectItem(user: Person, topic: Topic) {
  const { SubjectId, Name, CompanyId, BeginTime, EndTime } = topic
  const { progress, finished, reached, tested } = standingIn(user, topic)
  const tests = testsOf(topic)
  const studyState = finished ? LearningState.Finished : LearningState.Learning
  const examState = tests.every((test) => hasPassed(user, test)) ? ExamState.Passed : ExamState.Failed
  return {
    SubjectId,
    Name,
    CompanyId,
    BeginTime,
    EndTime,
    LearningState: progress ? studyState : LearningState.NotStarted,
    ExamState: tested ? examState : ExamState.NotTaken,
    HaveExam: tests.length > 0,
    IsPriority: topic.priority ? 1 : 0,
    IsGraduate: reached,
  } satisfies SubjectItem
}
