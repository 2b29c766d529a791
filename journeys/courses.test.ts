/*
 * Journeys through the course list, the study page with its notes and comments, and studying in a
 * class, with the demo server keeping the study log. The page opens a log with `StartStudy` and
 * reports to it with `SaveStudyLog`; `credited` reads what the server has counted. In the reports
 * checked here a `StudyStatus` of 1 goes with playing, 2 with paused and 3 with a closed chapter.
 * Several tests take over the clock before the page opens and then pass the seconds by hand; one
 * calls the endpoints with no page at all.
 */
import { classes, classId, faceAuthRecords } from '../demo/classes'
import { course, courseId } from '../demo/courses'
import { examIdOf } from '../demo/exams'
import { dateText, MINUTE, SECOND } from '../demo/frame'
import { moveClock } from '../demo/frame/clock'
import { account } from '../demo/stores'
import {
  courseApi,
  coursewarePracticeApi,
  coursewareStudyApi,
  customerConfigApi,
  gradeApi,
  learningNoteApi,
} from '../src/api/courses'
import { studyTaskApi } from '../src/api/points'
import { FACE_CHECK_TIME, feedCamera } from './helpers/camera'
import { setKeyboardHeight } from './helpers/keyboard'
import { chapter, credited, playing, study, STUDY, studyFor, video } from './helpers/studySteps'
import { expect, test, type App } from './harness'

const { SaveStudyLog, StartStudy, Deblocking } = coursewareStudyApi

/**
 * The distance is measured from the puzzle itself: a gap at 200 and a piece at 40 give a drag of
 * 160, and a `miss` of -30 stops it at 130, short of the gap.
 */
async function slide(app: App, miss = 0) {
  const left = async (part: string) => (await app.dialog.locator(part).boundingBox())!.x
  await app.dialog.getByRole('slider').hover()
  await app.drag(app.dialog.getByRole('slider'), { x: (await left('.gap')) - (await left('.piece')) + miss })
}

test('the list tells why a course cannot be opened, and opens one that can', async ({ app, demo }) => {
  await app.open('/pages/courseLearning/course/course')
  for (const [key, reason] of [
    ['lockout', '此课程为线下课程'],
    ['hydrogenation', '当前课程为保密课程'],
    ['hazards', '授权已过期'],
  ] as const) {
    await app.tap(course(key).Name)
    await app.expectToast(reason)
  }
  // Three taps, one request: the expired course asks the server, while the other two are turned
  // down from what the list already knows.
  expect(demo.requests(courseApi.CheckStudy)).toHaveLength(1)
  demo.fail(courseApi.CheckStudy, { refuse: '课程已下架' })
  await app.tap(course('hazards').Name)
  await app.expectToast('课程已下架')

  await app.tap('筛选')
  await app.front.getByText('一周内').tap()
  await app.front.getByRole('button', { name: /^确/ }).tap()
  await expect.poll(() => demo.lastData(courseApi.GetList)).toMatchObject({ CreateDays: 7, Company: 100000 })
  await app.tap('动火作业安全管理')
  await app.expectPage(STUDY, {
    course: courseId('hot-work'),
    moduleId: 310302,
    proj2Id: course('hot-work').PeriodId,
  })
})

test('in a long course the lesson waits for no card, and only the cards in sight ask', async ({
  app,
  demo,
}) => {
  const { chapters } = course('chemicals')
  // Adds 152 copies of the first chapter, each with ids of its own so that the page and the server
  // can tell them apart.
  for (let index = 3; index < 155; index++)
    chapters.push({ ...chapters[0]!, WareId: `chapter ${index}`, CoursewareId: `courseware ${index}` })
  await app.login('learner', { storage: { 'systemStore-specializedLearning': true } })
  const asked = [studyTaskApi.GetCoursewareRemainIntegral, coursewarePracticeApi.GetPracticeQuestionCount]
  // Both questions that the cards ask stay unanswered until the lesson is playing; a lesson that
  // waited for them would never get there.
  const releases = asked.map(({ path }) => demo.hold(path))
  await app.launch(STUDY, { course: courseId('chemicals') })
  // Nobody has touched the page yet, so the browser lets nothing play by itself.
  await video(app).evaluate((lesson: HTMLVideoElement) => lesson.play())
  await playing(demo)
  for (const release of releases) release()
  await app.settle()
  // A handful of requests against more than 150 chapters shows that cards out of sight stay
  // silent. The exact number depends on how many cards fit the screen, hence the small range.
  for (const { path } of asked) expect([2, 3, 4]).toContain(demo.requests(path).length)
  await expect(app.front.getByRole('button', { name: '章节复习' }).first()).toBeVisible()
})

test('points that the company had last time have their place at once, and no figure before it is known', async ({
  app,
  demo,
}) => {
  // With nothing to tell, the server leaves the figure out.
  demo.answer(studyTaskApi.GetCoursewareRemainIntegral, {}, 3)
  await app.open(STUDY, { course: courseId('chemicals') })
  const points = app.front.locator('.points-panel, .current .points')
  // A list of patterns must match the elements one to one in document order, so this also proves
  // that there are exactly two places for points: the current chapter and the panel.
  await expect(points).toHaveText([/可得0\.00/, /学习总积分：\s*\d+ \/ \d+/])
  demo.hold(customerConfigApi.GetCurrentCustomerConfig)
  demo.hold(studyTaskApi.GetShowInfo)
  // Each of the three cards asks for its own, and the panel for two.
  for (const endpoint of ['GetTaskIntegralInfo', 'GetCoursewareRemainIntegral'] as const)
    for (let call = 1; call <= 3; call++) demo.hold(studyTaskApi[endpoint])
  // With all these answers held, the second visit can only know from the first that points exist.
  // It must show dashes in their place, not the old figures.
  await app.launch(STUDY, { course: courseId('chemicals') })
  await expect(points).toHaveText([/可得- -/, /学习总积分：\s*- - \/ - -/])
})

test('studying through a slider check to the next chapter', async ({ app, demo }) => {
  // Taken over before the page opens, so that the timers of the page follow the seconds passed
  // below.
  await app.controlClock()
  await study(app, demo, 'chemicals')
  await studyFor(app, 21)
  await expect(app.dialog).toContainText('向右滑动滑块填充拼图')
  await expect(video(app)).toHaveJSProperty('paused', true)

  // Three tries in turn: 30 pixels short of the gap, the right place with the server refusing, and
  // the right place accepted. The video must stay paused until the last.
  await slide(app, -30)
  await app.expectToast('验证失败')
  demo.fail(Deblocking, { refuse: '网络繁忙' })
  await slide(app)
  await app.expectToast('网络繁忙')
  await expect(video(app)).toHaveJSProperty('paused', true)
  await slide(app)
  await playing(demo)
  await studyFor(app, 10)

  // Moving the play head almost to the end finishes the chapter without waiting. The credit does
  // not come from this position but from the 21 and 10 seconds studied before, hence the bound of
  // 30.
  await video(app).evaluate((element: HTMLVideoElement) => (element.currentTime = 59.9))
  await expect(app.front.getByText('秒后自动播放下一个')).toBeVisible()
  await app.settle()
  const lastSaves = demo.requests(SaveStudyLog).slice(-2)
  // The order matters: the remaining playing time is reported first, and only then is the chapter
  // closed.
  expect(lastSaves.map(({ data }) => data.StudyStatus)).toEqual([1, 3])
  expect(credited('chemicals')).toBeGreaterThanOrEqual(30)
  // The text is built for a credit of two digits, so 31 seconds read `已学00:31`.
  await expect(chapter(app, 0)).toContainText(`已学00:${credited('chemicals')}`)

  await app.pass(6 * SECOND)
  await expect(app.front.getByText('1 / 5')).toBeVisible()
  await expect(chapter(app, 1)).toHaveAttribute('aria-current', 'true')
})

test('the background, a second login and a closed tab each end the log', async ({ app, demo }) => {
  await app.controlClock()
  await study(app, demo, 'hot-work')
  await app.pass(4 * SECOND)
  await app.background()
  // Going into the background has to send a report by itself; polling gives that request time to
  // arrive.
  await expect.poll(() => credited('hot-work')).toBeGreaterThanOrEqual(4)
  const before = credited('hot-work')
  await app.skip(600 * SECOND)
  await app.foreground()
  await app.tap('确认')
  await playing(demo)

  await app.tap('全屏')
  await app.settle()
  // Repeats the page's own last start directly at the server, as a second terminal would. This
  // ends the log that the page still holds, so its next report is refused.
  await demo.call(StartStudy, demo.lastData(StartStudy)!)
  await app.pass(11 * SECOND)
  await expect(app.front.getByText('其他终端登录')).toBeVisible()
  await app.expectToast('学习时间未能保存')
  // Neither the ten minutes in the background nor the seconds played under the ended log may add
  // to the credit.
  expect(credited('hot-work')).toBe(before)
  // The fixed zero expects a credit below ten seconds, so 4 reads `已学00:04`.
  await expect(chapter(app, 0)).toContainText(`已学00:0${before}`)

  await app.tap('继续学习')
  await expect(app.front.getByText('1 / 5')).toBeVisible()
  await studyFor(app, 5)
  await app.quit()
  await expect.poll(() => credited('hot-work')).toBeGreaterThanOrEqual(before + 5)
})

test('a course that opens in the background earns nothing there', async ({ app, demo }) => {
  await app.open('/pages/courseLearning/course/course')
  // The check is answered only once the app is in the background, so the study page opens while
  // nobody sees it. No log may start until the learner returns and confirms.
  const release = demo.hold(courseApi.CheckStudy)
  await app.tap('动火作业安全管理')
  await app.background()
  release()
  await expect(chapter(app, 0)).toBeVisible()
  await app.settle()
  expect(demo.requests(StartStudy)).toEqual([])
  await app.foreground()
  await app.tap('确认')
  await playing(demo)
})

test('a video that the browser will not start stays paused, and earns nothing', async ({ app, demo }) => {
  // An init script runs before the page's own scripts, so each attempt to play meets the refusal
  // that a browser gives when it blocks autoplay.
  await app.page.addInitScript(() => {
    HTMLMediaElement.prototype.play = () => Promise.reject(new DOMException('', 'NotAllowedError'))
  })
  await app.controlClock()
  await app.open(STUDY, { course: courseId('chemicals') })
  await expect(app.front.getByRole('button', { name: '播放', exact: true })).toBeVisible()
  await app.pass(11 * SECOND)
  // The report does carry ten seconds, but as paused time, and the server credits none of it.
  await expect.poll(() => demo.lastData(SaveStudyLog)).toMatchObject({ StudyStatus: 2, Timed: 10 })
  expect(credited('chemicals')).toBe(0)
})

test('a stalled video counts as paused, and the screen stays on only while it plays', async ({
  app,
  demo,
}) => {
  // Replaces the wake lock of the browser by one that leaves a mark on the root element: the mark
  // appears on request and goes on release, so a locator can watch it. The lock is an
  // `EventTarget` because a real one can be listened to as well.
  await app.page.addInitScript(() => {
    const mark = (awake: boolean) => void document.documentElement.toggleAttribute('data-awake', awake)
    const lock = Object.assign(new EventTarget(), { release: async () => mark(false) })
    Object.defineProperty(navigator, 'wakeLock', { value: { request: async () => (mark(true), lock) } })
  })
  const awake = app.page.locator('html[data-awake]')
  await study(app, demo, 'pump')
  await expect(awake).toHaveCount(1)
  // The event alone plays the stall; the video itself has not run dry.
  await video(app).dispatchEvent('waiting')
  await expect.poll(() => demo.lastData(SaveStudyLog)).toMatchObject({ StudyStatus: 2 })
  await expect(awake).toHaveCount(0)
  await video(app).dispatchEvent('playing')
  await playing(demo)
})

test('the server credits no more than has passed, and gives up on an unanswered check', async ({ demo }) => {
  const { CourseId, chapters } = course('chemicals')
  const target = { ProjType: 310302, ProjId: CourseId, Proj2Id: null, WareId: chapters[0]!.WareId }
  const { LogId } = await demo.call(StartStudy, target)
  const save = (Timed: number) =>
    demo.call(SaveStudyLog, { ...target, LogId, VerifyKey: 0, Timed, StudyStatus: 1 })
  await save(0)
  // Claims ten minutes right after the first report. Hardly any time has passed at the server, so
  // the credit stays below ten seconds.
  await save(600)
  expect(credited('chemicals')).toBeLessThan(10)

  // Moves the clock of the demo server, so that reported time becomes believable and a check falls
  // due.
  moveClock(MINUTE)
  await save(10)
  const demand = await save(10)
  const before = credited('chemicals')
  expect(demand).toMatchObject({ IsVerify: true, VerifyTimeout: false })
  // A repeated report gets the same demand again, not a new one that would restart the time
  // allowed for it.
  expect(await save(10)).toEqual(demand)
  moveClock(3 * MINUTE)
  expect(await save(10)).toMatchObject({ VerifyTimeout: true })
  // `before` was read after the demand was made, so none of the later reports earned anything
  // while the check stood open.
  expect(credited('chemicals')).toBe(before)
})

test('a video goes on where it stopped, and the web build lets nobody skip ahead', async ({ app, demo }) => {
  // The position is stored under the chapter's `Fid`. Starting at 25.1 lets the check below ask
  // for 25 without failing on a slightly inexact seek.
  const storage = { 'kv-courseware-play-kye': { [course('pump').chapters[0]!.Fid]: { value: 25.1 } } }
  await app.login('learner', { web: true, storage })
  await study(app, demo, 'pump')
  expect(
    await video(app).evaluate((element: HTMLVideoElement) => element.currentTime),
  ).toBeGreaterThanOrEqual(25)
  await expect(app.front.getByRole('slider')).toHaveCount(0)
})

test('forced order, and a chapter review to its result', async ({ app, demo }) => {
  await app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } })
  await study(app, demo, 'hot-work')
  await chapter(app, 1).tap()
  await app.expectToast('不允许跳转到下一章节')
  await app.tap('去考试')
  await app.expectToast('分钟可参加考试')

  await app.tap('章节复习')
  await app.expectPage('/pages/courseLearning/practice/practice')
  // Leaving for the review has to pause the running log.
  await expect.poll(() => demo.lastData(SaveStudyLog)).toMatchObject({ StudyStatus: 2 })
  expect(demo.lastData(coursewarePracticeApi.CreatPractice)).toMatchObject({
    Mode: 0,
    Number: 5,
    ShowTitle: '章节【动火作业的分级与审批】课后题练习！',
  })
  // It earns none, and so they are never settled.
  demo.answer(studyTaskApi.GetRecordIntegral, null)
  await app.tap('提交')
  await app.tap('确认提交')
  await expect(app.front.getByText('本次答题为章节复习，不计算积分')).toBeVisible({ timeout: 10 * SECOND })
  await app.tap('查看答卷')
  await app.expectPage('/pages/courseLearning/result/result')
  await app.tap('关闭')
  await app.expectPage('/pages/courseLearning/judge/judge')
  await app.tap('关闭')
  await playing(demo)
  await app.tap('统计')
  // The review was submitted without an answer, so all five of its questions count as wrong.
  await expect(app.front.locator('.kv-figure', { hasText: '错误' })).toContainText('5')
})

test('a finished course offers its exam', async ({ app, demo }) => {
  await study(app, demo, 'extinguisher')
  await expect(app.front.locator('.attempts')).toContainText(/今日可考试 3 次\s*\(可得 \d 积分\)/)
  await app.tap('去考试')
  await app.expectPage('/pages/courseLearning/practice/practice')
  expect(app.query()).toMatchObject({ type: 'exam', projectId: courseId('extinguisher') })
})

test('a document keeps its page through full screen, zoom, the turned view and a restart', async ({
  app,
  demo,
}) => {
  await study(app, demo, 'hot-work')
  await app.tap('下一页')
  await app.tap('全屏')
  const viewer = app.front.locator('.document-viewer')
  // The button led to page 2 and this swipe leads to 3.
  await app.drag(viewer, { x: -220, from: [0.8, 0.5] })
  await expect(viewer).toContainText('3 / 5')

  await viewer.dblclick()
  // The same swipe again, but on an enlarged page it may only move the picture, so the number
  // stays at 3.
  await app.drag(viewer, { x: -220, from: [0.8, 0.5] })
  await expect(viewer).toContainText('3 / 5')
  await app.tap('旋转')
  // In the turned view the swipe runs along the other axis: a pull downwards leads on to page 4.
  await app.drag(viewer, { y: 430, from: [0.5, 0.2] })
  await expect(viewer).toContainText('4 / 5')

  await app.back()
  await app.expectPage(STUDY)
  await expect(viewer).toBeHidden()
  // Index 3 is the fourth page: the study page must have scrolled along to where the full screen
  // was left.
  await expect(app.front.locator('.sheet').nth(3)).toBeInViewport({ ratio: 0.9 })
  await app.open(STUDY, { course: courseId('hot-work') })
  await expect(app.front.getByText('4 / 5')).toBeVisible()
})

test('every kind of web courseware plays in a sandbox; an unconverted file closes its log', async ({
  app,
  demo,
}) => {
  await study(app, demo, 'height')
  for (const index of [1, 2]) {
    await chapter(app, index).tap()
    const heading = app.front.frameLocator('iframe[sandbox]').getByRole('heading')
    await expect(heading).toHaveText(course('height').chapters[index]!.Name)
  }
  await chapter(app, 3).tap()
  await expect(app.front.getByText('暂停播放')).toBeVisible()
  const { WareId } = course('height').chapters[3]!
  await expect.poll(() => demo.lastData(SaveStudyLog)).toMatchObject({ WareId, StudyStatus: 3 })
})

test('writing a note and a comment, and deleting the note from the notes page', async ({ app, demo }) => {
  await study(app, demo, 'hot-work')
  await app.tap('记下你的学习笔记…')
  const field = app.dialog.getByRole('textbox')
  // One character padded with spaces: the padding must not help the note to the length that
  // publishing needs.
  await field.fill('票     ')
  await expect(app.dialog.getByRole('button', { name: '发布' })).toBeDisabled()
  await field.fill('没有作业票😀')
  // `fill` sets the text at once, whereas an input method composes it first, which takes the
  // DevTools protocol. The emoji must be gone by then, but the unfinished `bu'dong` has to stay
  // untouched, or the composition would break.
  const keyboard = await app.page.context().newCDPSession(app.page)
  await keyboard.send('Input.imeSetComposition', { text: "bu'dong", selectionStart: 7, selectionEnd: 7 })
  await expect(field).toHaveValue("没有作业票bu'dong")
  // Committing replaces the seven composed letters by the chosen characters.
  await keyboard.send('Input.insertText', { text: '不动火' })

  // The refusal must leave the text in the dialog, since the second tap publishes it without
  // typing again.
  demo.fail(learningNoteApi.SaveLearningNotes, { refuse: '网络繁忙' })
  await app.tap('发布')
  await app.expectToast('网络繁忙')
  await app.tap('发布')
  await expect(app.front.locator('.post-card')).toContainText('没有作业票不动火')
  await expect(app.dialog).toBeHidden()

  await app.front.getByRole('tab').last().tap()
  await app.tap('说说课程感受及建议吧~')
  await app.dialog.locator('.kv-rate').tap()
  const size = app.page.viewportSize()!
  await app.page.setViewportSize({ width: 195, height: 422 }) // zoomed to 200 %
  await expect(app.dialog.getByRole('button', { name: '发布' })).toBeInViewport({ ratio: 1 })
  await app.page.setViewportSize(size)
  demo.fail(gradeApi.SaveRecord, { refuse: '请稍后再评' })
  await app.tap('发布')
  await app.expectToast('请稍后再评')
  await app.back()
  await app.tap('说说课程感受及建议吧~')
  // The stars are not tapped again after the sheet was closed and reopened, so publishing works
  // only if they were kept.
  await app.tap('发布')
  await expect(app.front.getByText('你已评价,点击修改')).toBeVisible()
  expect(demo.lastData(gradeApi.SaveRecord)).toMatchObject({ ModuleId: 310302, Explain: '' })

  await app.open('/pages/courseNote/index')
  const note = app.front.locator('.post-card', { hasText: '没有作业票不动火' })
  await expect(note).toContainText('课程 《动火作业安全管理》')
  await note.getByRole('button', { name: '删除' }).tap()
  await app.tap('确认')
  await expect(note).toBeHidden()
})

test('a note stays with the chapter in which it was begun, and is seen there', async ({ app, demo }) => {
  await app.controlClock()
  await study(app, demo, 'pump')
  await app.tap('记下你的学习笔记…')
  await app.dialog.getByRole('textbox').fill('启动前先灌泵')
  // The chapter ends while the note is still open above it, and the seven seconds let the page
  // move on to the second one. The note published afterwards must carry the name of the first.
  await video(app).evaluate((element: HTMLVideoElement) => (element.currentTime = 59.9))
  await expect(app.page.locator('.study-mask')).toBeVisible()
  await app.pass(7 * SECOND)
  await expect(app.page.locator('.chapter').nth(1)).toHaveAttribute('aria-current', 'true')
  await app.tap('发布')
  await expect(app.front.locator('.post-card', { hasText: '启动前先灌泵' })).toContainText(
    course('pump').chapters[0]!.Name,
  )
})

test('a note and a comment that have only been typed wait for the learner, also over a reload', async ({
  app,
  demo,
}) => {
  await study(app, demo, 'hot-work')
  const field = app.dialog.getByRole('textbox')
  // Ends without publishing: when the keyboard goes down the sheet closes, and the text has to
  // survive as a draft.
  const write = async (button: string, text: string) => {
    await app.tap(button)
    await setKeyboardHeight(app, 300)
    await field.fill(text)
    await setKeyboardHeight(app, 0)
    await expect(field).toBeHidden()
  }
  const finds = async (button: string, text: string) => {
    await app.tap(button)
    await expect(field).toHaveValue(text)
    await app.back()
  }
  await write('记下你的学习笔记…', '没有作业票不动火')
  await app.front.getByRole('tab').last().tap()
  await write('说说课程感受及建议吧~', '讲得清楚')
  // Asked twice: here within the same page, and below after a reload, when only stored drafts are
  // left.
  await finds('说说课程感受及建议吧~', '讲得清楚')

  // Gives the typed text time to be stored before the reload drops what the page holds in memory.
  await app.page.waitForTimeout(500)
  await app.page.reload()
  await finds('记下你的学习笔记…', '没有作业票不动火')
  await app.front.getByRole('tab').last().tap()
  await finds('说说课程感受及建议吧~', '讲得清楚')
})

test('a comment of stars alone can be changed', async ({ app, demo }) => {
  const { UserId: Creator } = account('learner')
  // The server may hold null for a comment without words. The change must go out with an empty
  // text instead, as the last check demands.
  demo.answer(gradeApi.GetMy, { Creator, CreateTime: dateText(), Explain: null!, Score: 4 })
  await study(app, demo, 'hot-work')
  await app.front.getByRole('tab').last().tap()
  await app.tap('你已评价,点击修改')
  await app.dialog.locator('.kv-rate').tap()
  await app.tap('发布')
  await app.expectToast('修改成功')
  expect(demo.lastData(gradeApi.SaveRecord)).toMatchObject({ Explain: '' })
})

test('in a class a begun note waits in its own stage', async ({ app }) => {
  const { ClassId, stages } = classes.get(classId('safety'))
  const field = app.dialog.getByRole('textbox')
  // Each case gives a stage, the text expected on opening and the text typed then. The third
  // returns to the first stage and must find its own note, not the one begun in the second.
  for (const [index, begun, text] of [
    [0, '', '没有作业票不动火'],
    [1, '', '先通风再检测'],
    [0, '没有作业票不动火', '没有作业票不动火'],
  ] as const) {
    await app.open(STUDY, { course: ClassId, moduleId: 320101, stageId: stages[index]!.StageId })
    await app.tap('记下你的学习笔记…')
    await expect(field).toHaveValue(begun)
    await field.fill(text)
    await app.page.waitForTimeout(500)
  }
  await app.tap('发布')
  await expect(app.front.locator('.post-card').first()).toContainText('没有作业票不动火')
})

test('the notes page narrows its notes to courses, and searches within them', async ({ app, demo }) => {
  const notes = app.front.locator('.post-card').filter({ visible: true })
  await app.open('/pages/courseNote/index')
  await app.tap('笔记来源')
  await app.tap('设备操作')
  await app.tap(course('pump').Name)
  await app.front.getByRole('button', { name: /^确/ }).tap()
  // A single pattern in a list also demands that exactly one note is left.
  await expect(notes).toHaveText([/关出口阀启动/])

  await app.tap('搜一搜，查更多')
  await app.page.getByRole('searchbox').fill('电流')
  await app.page.keyboard.press('Enter')
  await expect
    .poll(() => demo.requests(learningNoteApi.GetCourseNotes).at(-1))
    .toMatchObject({
      data: { SearchText: '电流', IsCurPeople: true, CourseId: [courseId('pump')], ChapterIds: [] },
      page: { SortField1: 'CreateTime', SortType1: 'desc' },
    })
})

test('in a class a chapter review waits for a face check, and the exam is that of the stage', async ({
  app,
  demo,
}) => {
  const { ClassId, stages } = classes.get(classId('guardian'))
  const { StageId: stageId, chapters } = stages[0]!
  const examId = examIdOf('class-confined')
  // The camera is prepared before the page opens, because the review will ask for a face.
  await feedCamera(app.page)
  await app.open(STUDY, { course: ClassId, moduleId: 320101, stageId, faceAuthPractice: true, examId })
  await playing(demo)
  await app.tap('去考试')
  await app.expectPage('/pages/exam/confirm/confirm', { examId, moduleId: 320101, isLoop: false })
  await app.back()

  await app.tap('章节复习')
  // The practice may be created only after the face check, so the wait is as long as that check
  // can take.
  await expect
    .poll(() => demo.requests(coursewarePracticeApi.CreatPractice), { timeout: FACE_CHECK_TIME })
    .toHaveLength(1)
  await app.expectPage('/pages/courseLearning/practice/practice')
  // The list must match in length too: one check leaves exactly one record, tied to the class and
  // to the chapter under review.
  await expect
    .poll(() => faceAuthRecords.all())
    .toMatchObject([{ ClassId, ContentId: chapters[0]!.WareId, Source: 4 }])
})
