/*
 * Runs chapter reviews and course exams on top of the shared `works` store. Creating a practice
 * checks the request, draws a paper and returns the id of a new work; the question, submit, judge
 * and result calls then go through `works.ownedBy` with that id. Reviews and exams differ by
 * module name, which also keeps their statistics, attempts and points apart.
 */
import { coursewarePracticeApi, PracticeMode, type CoursewarePracticeRequest } from '../../src/api/courses'
import { studyTaskApi } from '../../src/api/points'
import { dateText, day, newId, refuse, serve } from '../frame'
import { account, CHOICE_TYPES, pastWork, pickQuestions, works, type Person, type WorkSpec } from '../stores'
import { course, courses, type Course } from './catalog'
import { projectOf, studyProgress } from './progress'
import { DAILY_EXAM_POINTS, pointsToday } from './studyPoints'

const REVIEW = 'ResourceCourseStudy'
/**
 * Serves as both work module and points task, so earning and counting points must use this same
 * text.
 */
const EXAM = 'RescourceCourseExam'
const QUESTIONS = 5

const paper = ({ subject }: Course, seed: string) =>
  pickQuestions({ subjects: [subject], baseTypes: CHOICE_TYPES, count: QUESTIONS, seed })

const reviewOf = (from: Course, projectId: string, seed: string): WorkSpec => ({
  module: REVIEW,
  projectId,
  title: from.Name,
  questions: paper(from, seed),
})

works.seed(() =>
  (['confined-space', 'extinguisher'] as const).map((key) =>
    pastWork(account('learner'), reviewOf(course(key), course(key).CourseId, key), {
      at: day(-1, '15:40'),
      wrong: 1,
    }),
  ),
)

/**
 * Going through `projectOf` applies the module's own projects and the refusal of barred courses.
 */
const chapterOf = (user: Person, { ModuleId, ProjId, WareId }: CoursewarePracticeRequest) =>
  projectOf(user, ModuleId, ProjId).chapters.find((chapter) => chapter.WareId === WareId)

const examPointsLeft = (user: Person) => Math.max(0, DAILY_EXAM_POINTS - pointsToday(user, EXAM))

/**
 * Returns -1 for no limit. With three allowed and two submitted today, one is left; exams created
 * but not submitted don't count.
 */
function attemptsLeft(user: Person, projectId: string) {
  const allowed = courses.byId(projectId)?.attempts
  const exams = works.submittedBy(user, { module: EXAM, projectId })
  const today = exams.filter(({ submittedAt }) => dateText(submittedAt) >= day(0))
  return allowed ? Math.max(0, allowed - today.length) : -1
}

function examOf(user: Person, projectId: string): WorkSpec {
  const from = courses.get(projectId)
  if (!studyProgress(user, projectId).finished) refuse('学完全部章节后才能参加考试')
  // Only 0 is refused here, because -1 is truthy.
  if (!attemptsLeft(user, projectId)) refuse('考试次数已达上限')
  const room = examPointsLeft(user)
  return {
    ...reviewOf(from, projectId, newId()),
    module: EXAM,
    earns: { task: EXAM, points: ({ tally }) => Math.min(tally.Right, room) },
  }
}

serve(coursewarePracticeApi.CreatPractice, ({ user, data }) => {
  if (data.Mode === PracticeMode.CourseExam)
    return { PracticeId: works.create(user, examOf(user, data.ProjId)).id }
  const chapter = chapterOf(user, data)
  if (!chapter?.QuestionCount) refuse('CannotChooseQuestion')
  // Questions come from the chapter's own course, while the work is filed under the requested
  // project, which may be a topic or class sharing that chapter.
  return { PracticeId: works.create(user, reviewOf(courses.get(chapter.courseId), data.ProjId, newId())).id }
})

serve(
  coursewarePracticeApi.GetPracticeQuestionCount,
  ({ user, data }) => chapterOf(user, data)?.QuestionCount ?? 0,
)
serve(coursewarePracticeApi.GetPracticeRemain, ({ user, data }) => attemptsLeft(user, data))
serve(studyTaskApi.getCourseExamRemainIntegral, ({ user }) => ({
  Integral: Math.min(QUESTIONS, examPointsLeft(user)),
}))

serve(coursewarePracticeApi.GetQuestionList, ({ user, data }) => ({
  List: works.ownedBy(user, data.WorkId).paper(),
}))
serve(coursewarePracticeApi.SubmitStudy, ({ user, data }) =>
  works.ownedBy(user, data.WorkId).submit(data.Answers),
)
serve(coursewarePracticeApi.GetJudgeState, ({ user, data }) => works.ownedBy(user, data.WorkId).judgeResult())
serve(coursewarePracticeApi.GetStudyResult, ({ user, data }) => ({
  List: works.ownedBy(user, data.ResultId).result(),
}))

serve(coursewarePracticeApi.GetSum, ({ user, data }) => {
  const module = data.Mode === PracticeMode.CourseExam ? EXAM : REVIEW
  const done = works.submittedBy(user, { module, projectId: data.projId })
  // Pools the answers of all submitted works: two papers of five with eight right give 0.8, and no
  // works give 0.
  const states = done.flatMap(({ verdicts }) => verdicts.map(({ AnswerState }) => AnswerState))
  const RightNum = states.filter((state) => state === 'Right').length
  return {
    Num: done.length,
    RightNum,
    AllNum: states.length,
    RightProportion: RightNum / (states.length || 1),
  }
})
