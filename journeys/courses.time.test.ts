/*
 * Plays lessons in the study page against a demo server and checks how the studied seconds are
 * saved, credited and shown. All tests but the one on the face check countdown hold or drop
 * SaveStudyLog, act while its reply is outstanding, and then compare the page with what the demo
 * has recorded. The first and third tests run in real time; the others control the clock and move
 * it themselves.
 */
import { classes, classId as classIdOf } from '../demo/classes'
import { course, courseId, creditedSeconds } from '../demo/courses'
import { HOUR, MINUTE, SECOND } from '../demo/frame'
import { account } from '../demo/stores'
import { coursewareStudyApi } from '../src/api/courses'
import { expect, test, type App } from './harness'
import { chapter, credited, playing, study, STUDY, studyFor, video } from './helpers/studySteps'

const { SaveStudyLog, StartStudy } = coursewareStudyApi
const LOST = /秒学习时间未能保存/

const position = (app: App) => video(app).evaluate((element: HTMLVideoElement) => element.currentTime)
/**
 * Without a match this gives NaN, which fails both the upper and the lower bounds used below, so a
 * missing message cannot pass.
 */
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
  // Only Date.now is moved, an hour ahead, while the video keeps its own pace. Time credited from
  // the date would come out some 3600 seconds too high, far outside the 1.5 seconds allowed below.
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
  // A video stopped at 7.3 seconds passes with 6, 7 or 8 credited (1.3, 0.3 and 0.7 apart) and
  // fails with 5.
  expect(Math.abs(credited('chemicals') - played)).toBeLessThan(1.5)
  await expect(chapter(app, 0)).toContainText(`已学00:${String(credited('chemicals')).padStart(2, '0')}`)
})

test('a lesson runs on beside a slow save, and waits in full screen only for a server that is silent', async ({
  app,
  demo,
}) => {
  const stands = (paused: boolean) => expect(video(app)).toHaveJSProperty('paused', paused)
  await app.controlClock()
  await study(app, demo, 'pump')
  await app.tap('全屏')
  await app.settle()
  const release = demo.hold(SaveStudyLog)
  // Time goes second by second until the save with Timed 10 is out and held. Seven more seconds
  // must leave the video playing; five after that, twelve in all, must have stopped it behind the
  // message.
  while (demo.lastData(SaveStudyLog)?.Timed !== 10) await app.pass(SECOND)
  await app.pass(7 * SECOND)
  await stands(false)
  await app.pass(5 * SECOND)
  await expect(app.page.locator('.full-screen-box:fullscreen')).toContainText('正在保存学习时间')
  await stands(true)
  release()
  await stands(false)
  await app.settle()
  // The wait stops the element as a pause does, but may not be reported with the StudyStatus 2
  // that the first test expects after a pause.
  expect(demo.requests(SaveStudyLog).map(({ data }) => data.StudyStatus)).not.toContain(2)

  demo.hold(SaveStudyLog)
  for (let waited = 0; waited < 40 && !(await app.toast.isVisible()); waited++) await app.pass(SECOND)
  expect(await toldLost(app)).toBeLessThanOrEqual(21)
  await app.tap('继续学习')
  await stands(false)
})

test('below a lesson the page shows what was studied, however slow the last save', async ({ app, demo }) => {
  const { ClassId: classId, stages } = classes.get(classIdOf('safety'))
  const { WareId: chapterId } = stages[1]!.chapters[0]!
  // Longer than what has been studied of it, so that every second shows.
  stages[1]!.chapters[0]!.Duration = 60 + creditedSeconds(account('learner'), { projId: classId, chapterId })
  await app.open('/pages/trainingClass/study/study', { classId })
  const stage = app.front.locator('.kv-card', { hasText: '第二阶段' })
  // The mark for both checks below: the card must read the same while the save is held and
  // differently once it is answered.
  const before = await stage.innerText()
  await stage.getByRole('button', { name: '去学习' }).tap()
  await playing(demo)
  await app.page.waitForTimeout(2 * SECOND)
  const release = demo.hold(SaveStudyLog)
  await app.back()
  await expect(app.page.locator('.kv-busy')).toBeVisible()
  await expect(stage).toHaveText(before, { useInnerText: true })
  release()
  await expect(stage).not.toHaveText(before, { useInnerText: true })
})

test('a chapter that has just ended opens the way on before its last save is answered', async ({
  app,
  demo,
}) => {
  Object.assign(course('chemicals'), { IsForceOrder: true })
  course('chemicals').chapters[0]!.Duration = 3
  await app.controlClock()
  await study(app, demo, 'chemicals')
  await studyFor(app, 4)
  const release = demo.hold(SaveStudyLog)
  await video(app).evaluate((element: HTMLVideoElement) => (element.currentTime = 59.9))
  await expect(app.front.getByText('秒后自动播放下一个')).toBeVisible()
  await chapter(app, 1).tap()
  await expect(app.toast).toBeHidden()
  // The tap on the next chapter has to wait without a message: the one StartStudy is the first
  // chapter's, and the second opens only after the held save is released.
  expect(demo.requests(StartStudy)).toHaveLength(1)
  release()
  await app.pass(SECOND)
  await expect(app.front.getByText('1 / 5')).toBeVisible()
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

  const { WareId, Name } = course('height').chapters[1]!
  // The second chapter must have sent a save of its own before time passes, so that the three
  // seconds and the hold below concern it and not the first chapter.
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
  // The one StartStudy belongs to the first opening. The second has to wait for the held save, or
  // it would show a total without those three seconds.
  expect(demo.requests(StartStudy)).toHaveLength(1)

  release()
  await expect(app.front.getByText('1 / 5')).toBeVisible()
  expect(credited('hot-work')).toBeGreaterThanOrEqual(3)
  await expect(chapter(app, 0)).toContainText(`已学00:0${credited('hot-work')}`)
})

test('the countdown to a random face check shows in full screen', async ({ app }) => {
  const { ClassId, stages } = classes.get(classIdOf('guardian'))
  const { StageId: stageId, chapters } = stages[0]!
  chapters[0]!.Duration = 600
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
  // Seven seconds in the background must not open the face check; the countdown shows again once
  // the learner is back.
  await app.expectPage(STUDY)

  await app.foreground()
  await app.expectToast('秒后进行人脸识别')
})
