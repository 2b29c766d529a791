import { classes, classId } from '../demo/classes'
import { course, courseId } from '../demo/courses'
import { HOUR, MINUTE, SECOND } from '../demo/frame'
import { coursewareStudyApi } from '../src/api/courses'
import { expect, test, type App } from './harness'
import { chapter, credited, playing, study, STUDY, studyFor, video } from './helpers/studySteps'

const { SaveStudyLog, StartStudy } = coursewareStudyApi
const LOST = /秒学习时间未能保存/

const position = (app: App) => video(app).evaluate((element: HTMLVideoElement) => element.currentTime)
const toldLost = async (app: App) => Number((await app.toast.innerText()).match(/(\d+) 秒学习时间/)?.[1])

test('what a video plays in real time is credited, past a slow save and a jump of the date', async ({
  app,
  demo,
}) => {
  const playTo = (seconds: number) =>
    expect.poll(() => position(app), { intervals: [100], timeout: 30 * SECOND }).toBeGreaterThan(seconds)
  await study(app, demo, 'chemicals')
  await playTo(2)
  const release = demo.hold(SaveStudyLog)
  await video(app).evaluate((element: HTMLVideoElement) => element.pause())
  await app.tap('播放')
  await playTo(4)
  release()
  await app.page.evaluate((ms) => {
    const { now } = Date
    Date.now = () => now() + ms
  }, HOUR)
  await playTo(7)
  const played = await video(app).evaluate((element: HTMLVideoElement) => {
    element.pause()
    return element.currentTime
  })

  await expect.poll(() => demo.lastData(SaveStudyLog)).toMatchObject({ StudyStatus: 2 })
  await app.settle()
  expect(Math.abs(credited('chemicals') - played)).toBeLessThan(1.5)
  await expect(chapter(app, 0)).toContainText(`已学00:${String(credited('chemicals')).padStart(2, '0')}`)
})

test('the player waits for a save that hangs, and the learner is told what it cost', async ({
  app,
  demo,
}) => {
  await app.controlClock()
  await study(app, demo, 'chemicals')
  await app.settle()
  demo.hold(SaveStudyLog)
  await app.pass(16 * SECOND)
  await expect(app.front.getByText('正在保存学习时间')).toBeVisible()
  await expect(video(app)).toHaveJSProperty('paused', true)
  await expect(chapter(app, 0)).toContainText('已学00:00')

  for (let waited = 0; waited < 20 && !(await app.toast.isVisible()); waited++) await app.pass(SECOND)
  await app.expectToast(/1[45] 秒学习时间未能保存/)
  await app.tap('继续学习')
  await expect(video(app)).toHaveJSProperty('paused', false)
})

test('a closing save that fails is told of: at a change of chapter, and after a closed tab', async ({
  app,
  demo,
}) => {
  await app.controlClock()
  await study(app, demo, 'height')
  await studyFor(app, 3)
  demo.fail(SaveStudyLog, 'drop')
  await chapter(app, 1).tap()
  await app.expectToast(LOST)
  expect(await toldLost(app)).toBeGreaterThanOrEqual(3)
  await expect(chapter(app, 0)).toContainText('已学00:00')

  const { WareId, Name } = course('height').wares[1]!
  await expect.poll(() => demo.lastData(SaveStudyLog)).toMatchObject({ WareId, StudyStatus: 1 })
  await studyFor(app, 3)
  demo.hold(SaveStudyLog)
  await app.launch(STUDY, { course: courseId('height') })
  await app.expectToast(Name)
  expect(credited('height')).toBe(0)
})

test('a page that is opened again waits for the saves that it left behind', async ({ app, demo }) => {
  await app.controlClock()
  await app.open('/pages/courseLearning/course/course')
  const release = demo.hold(SaveStudyLog)
  await app.tap('动火作业安全管理')
  await playing(demo)
  await app.pass(3 * SECOND)
  await app.page.evaluate(() => history.back())
  await app.tap('动火作业安全管理')
  await app.expectPage(STUDY)
  expect(demo.requests(StartStudy)).toHaveLength(1)

  release()
  await expect(app.front.getByText('1 / 5')).toBeVisible()
  expect(credited('hot-work')).toBeGreaterThanOrEqual(3)
  await expect(chapter(app, 0)).toContainText(`已学00:0${credited('hot-work')}`)
})

test('the countdown to a random face check shows in full screen', async ({ app }) => {
  const { ClassId, stages } = classes.get(classId('guardian'))
  const { StageId: stageId, wares } = stages[0]!
  wares[0]!.Duration = 600
  await app.controlClock()
  await app.open(STUDY, { course: ClassId, moduleId: 320101, stageId, faceAuthRandom: true })
  await video(app).evaluate((element: HTMLVideoElement) => element.pause())
  await app.tap('全屏')
  await app.settle()
  await app.skip(20 * MINUTE)
  await expect(app.page.locator('.full-screen-box:fullscreen .kv-toast')).toContainText('秒后进行人脸识别')
  await app.background()
  await app.pass(7 * SECOND)
  await app.settle()
  await app.expectPage(STUDY)

  await app.foreground()
  await app.expectToast('秒后进行人脸识别')
})
