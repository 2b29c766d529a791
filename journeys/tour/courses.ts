/*
 * Stops at the course pages: the list, studying, statistics, practice and its results, feedback
 * and notes. The study page is visited for several courses to show different kinds of chapter and
 * states. Queries that depend on demo records are functions, so the records are read when a stop
 * is made.
 */
import { course, courseId, type CourseKey } from '../../demo/courses'
import { account, works } from '../../demo/stores'
import { coursewareStudyApi } from '../../src/api/courses'
import { stop, type App, type Demo } from '../harness'

const STUDY = '/pages/courseLearning/study/study'
const studyOf = (key: CourseKey) => ({ course: courseId(key) })
/**
 * Returns a step, so it can stand in a list of steps or be called at once with the app.
 */
const tap =
  (selector: string, index = 0) =>
  (app: App) =>
    app.front.locator(selector).nth(index).tap()

const bankId = courseId('confined-space')
/**
 * Takes the learner's first submitted work for this course; at least one must exist.
 */
const pastReview = () => works.submittedBy(account('learner'), { projectId: bankId })[0]!.id

/**
 * The page expects the chapters along with the ids they were asked for, so the query loads them
 * first.
 */
async function statistics(demo: Demo) {
  const target = { ProjType: 310302, ProjId: bankId, Proj2Id: null }
  const chapterInfo = await demo.call(coursewareStudyApi.GetStudyProject, target)
  return { data: { moduleId: 310302, inData: { projId: bankId, proj2Id: null }, chapterInfo } }
}

async function chooseChapter(app: App, index: number, shown: string) {
  await tap('.chapter', index)(app)
  // Waits for an element of that kind of chapter, as the tap alone does not mean it has loaded.
  await app.front.locator(shown).waitFor()
}

export default [
  stop('/pages/courseLearning/course/course', { steps: { rows: tap('.search-tools button') } }),
  stop(STUDY, {
    query: studyOf('confined-space'),
    steps: {
      document: (app) => chooseChapter(app, 2, '.strip'),
      'full-screen': tap('.full-screen-button'),
      turned: tap('.turn'),
      // Goes back first to leave the full screen of the steps before, where the chapters are out
      // of reach.
      async web(app) {
        await app.back()
        await chooseChapter(app, 3, 'iframe')
        await app.front.getByRole('tab').last().tap()
      },
      simulation: (app) => chooseChapter(app, 4, '.study-mask'),
      comment: tap('.kv-write-button'),
    },
  }),
  stop(STUDY, {
    name: 'finished',
    query: studyOf('extinguisher'),
    steps: {
      paused: (app) => app.front.locator('video').evaluate((video: HTMLVideoElement) => video.pause()),
      'full-screen': tap('.full-screen-button'),
      // The video was paused two steps earlier, so it has to play again. Jumping to 59.9 seconds
      // lets it run out by itself and bring up the mask.
      async ended(app) {
        await tap('.toggle')(app)
        await app.front.locator('video').evaluate((video: HTMLVideoElement) => (video.currentTime = 59.9))
        await app.front.locator('.study-mask').waitFor()
      },
      note: tap('.kv-write-button'),
    },
  }),
  stop(STUDY, {
    name: 'check',
    // Makes the next saved study log ask for a check of the learner.
    async query(demo) {
      demo.answer(coursewareStudyApi.SaveStudyLog, { VerifyKey: 1, IsVerify: true })
      return studyOf('hot-work')
    },
  }),
  stop(STUDY, { name: 'refused', query: studyOf('hazards'), allow: ['failure'] }),
  stop('/pages/courseLearning/statistics/statistics', { query: statistics }),
  stop('/pages/courseLearning/practice/practice', {
    query: async () => ({ workId: pastReview(), projectId: bankId }),
    storage: { 'kv-exam-guide-show': { value: true } },
  }),
  stop('/pages/courseLearning/judge/judge', {
    query: async () => ({ workId: pastReview(), bankId, time: 75 }),
  }),
  stop('/pages/courseLearning/result/result', { query: async () => ({ workId: pastReview(), bankId }) }),
  stop('/pages/courseLearning/feedback/feedback', {
    query: async () => ({
      ProjectId: bankId,
      AttributeId: course('confined-space').chapters[0]!.CoursewareId,
      ModuleId: 310302,
    }),
  }),
  stop('/pages/courseLearning/errorCorrection/errorCorrection'),
  stop('/pages/courseNote/index', { steps: { sources: tap('.filter-button', 1) } }),
]
