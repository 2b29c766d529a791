/*
 * Covers the training classes: signing up, studying stages, face checks, exams, notices, homework
 * and materials. Many tests change the demo's stores first, such as a pass mark or a study log,
 * then go through the pages and compare screen, address and requests. Several of them return to
 * pages that stayed open below, which must catch up without being opened again. `card` and `press`
 * find things by text, and `sitExam` is shared by the tests that take an exam.
 */
import { classes, classId, faceAuthRecords, rejectSignups, taskId } from '../demo/classes'
import { creditedSeconds, pastStudy, studyLogs } from '../demo/courses'
import { examIdOf, exams } from '../demo/exams'
import { DAY, day, passAudits, SECOND } from '../demo/frame'
import { account, textFile } from '../demo/stores'
import { CLASS_MODULE, trainingClassApi as api } from '../src/api/classes'
import { coursewareStudyApi } from '../src/api/courses'
import { fileHandlers } from '../src/api/files'
import { noticeApi } from '../src/api/notices'
import { FACE_CHECK_TIME, feedCamera } from './helpers/camera'
import { expect, test, type App } from './harness'
import { addPicture } from './helpers/pictures'

const LIST = '/pages/trainingClass/index/index'
const CLASS = '/pages/trainingClass/study/study'
const GUIDE = '/pages/trainingClass/introduction/introduction'
const COURSE = '/pages/courseLearning/study/study'
const CLASSWORK = '/pages/trainingClass/classwork/classwork'
const EXAMS = '/pages/trainingClass/exam/exam'
const DRAFT = 'kv-homework-temp'
/**
 * The class page and the guide must both give this reason for a closed stage.
 */
const GATE = '上一阶段考试成绩及格后，才可开启本阶段学习'
const safety = classId('safety')

/**
 * The text has to fit a single card: Playwright refuses to tap a locator that matches several.
 */
const card = (app: App, text: string) => app.front.locator('.kv-card', { hasText: text })
const press = (app: App, text: string, name: string) => card(app, text).getByRole('button', { name }).tap()

/** From the confirmation page to the result, and back. */
async function sitExam(app: App) {
  await app.tap('确认无误，开始考试')
  // The first option will do, right or wrong; a test that needs a pass lowers the pass mark
  // beforehand.
  await app.front.locator('article:not([inert]) .option > button').first().tap()
  await app.tap('提交')
  await app.tap('确认提交')
  await app.expectPage('/pages/exam/judge/judge')
  // This button shows that the result is in; going back earlier would leave before the exam is
  // judged.
  await expect(app.front.getByRole('button', { name: /再考一次/ })).toBeVisible()
  await app.back()
}

test('signing up, cancelling, being rejected and being approved', async ({ app, demo }) => {
  const name = '红十字救护员'
  await app.open(LIST)
  // The refusal holds for one call, so the same button works right after the toast. The toast has
  // a general text, not the server's 名额已满.
  demo.fail(api.SignupTrainingClass, { refuse: '名额已满' })
  await press(app, name, '立即报名')
  await app.expectToast('报名失败，请稍后重试')
  await press(app, name, '立即报名')
  await expect(card(app, name)).toContainText('已报名，班主任审核中')
  await press(app, name, '取消报名')
  await app.expectToast('取消报名成功')

  await press(app, name, '立即报名')
  await expect(card(app, name)).toContainText('审核中')
  rejectSignups('请先征得班长同意')
  // The rejection happens in the store only, and the open page learns of it by loading again.
  await app.page.reload()
  await expect(card(app, name)).toContainText('意见：请先征得班长同意')
  await press(app, name, '重新报名')
  await expect(card(app, name)).toContainText('审核中')
  passAudits()
  await app.page.reload()
  await press(app, name, '立即学习')
  await app.expectPage(CLASS, { classId: classId('firstAid') })
})

test('the list outlives the failure of one half, filters on the phone, and counts no further than zero', async ({
  app,
  demo,
}) => {
  await app.controlClock()
  // The list is put together from two calls, the learner's own classes and those open for signing
  // up. When the second fails, the first half must still show, and 红十字 is absent.
  demo.fail(api.GetSignupTrainingClass)
  await app.open(LIST)
  await expect(card(app, '仿真操作')).toContainText('请尝试使用PC')
  await expect(card(app, '红十字')).toHaveCount(0)

  await app.tap('筛选')
  await app.front.getByRole('group', { name: '学习状态' }).getByText('未学习').tap()
  await app.front.getByRole('button', { name: /^确/ }).tap()
  await expect(card(app, '监护人')).toHaveCount(0)
  // Filtering works on the cards already loaded, so the list is not asked for a second time.
  expect(demo.requests(api.GetMyTrainingClass)).toHaveLength(1)

  // Far beyond the end of the countdown, which must stop at zero and not turn negative.
  await app.skip(20 * DAY)
  await expect(card(app, '能力提升班').getByRole('timer')).toHaveText('0分钟0秒')
})

test('a list that comes back empty takes its cards away', async ({ app, demo }) => {
  await app.open(LIST)
  // The list is asked for again after cancelling, and null must count as empty. If the old cards
  // stayed, 电工 would appear twice: once as a joined class and once as open for signing up.
  demo.answer(api.GetMyTrainingClass, null as never)
  await press(app, '电工', '取消报名')
  await expect(card(app, '电工')).toHaveText([/立即报名/])
})

test('a closed stage says why; an open one is studied, and its time counts for the class', async ({
  app,
  demo,
}) => {
  const stage = classes.get(safety).stages[1]!
  // This name would add a parameter of its own if it went into the address unescaped. The course
  // page must get it whole, with `faceAuthRandom` still false.
  stage.StageName = 'x&faceAuthRandom=true'
  const before = creditedSeconds(account('learner'), { projId: safety })
  await app.controlClock()
  await app.open(CLASS, { classId: safety })
  await expect(app.front.locator('.kv-entry')).toHaveText([/4/, /2/, /4/, /2/])
  await press(app, '第三阶段', '去学习')
  await expect(app.dialog).toContainText(GATE)
  await app.tap('取消')

  await press(app, '第二阶段', '去学习')
  await app.expectPage(COURSE, {
    course: safety,
    moduleId: CLASS_MODULE,
    stageName: stage.StageName,
    stageId: stage.StageId,
    faceAuthRandom: false,
    examId: examIdOf('class-confined'),
  })
  await expect(app.front.locator('.chapter')).toHaveCount(stage.chapters.length)
  // Waits until the study has been logged as begun; time passed before that might not be counted.
  await expect.poll(() => demo.lastData(coursewareStudyApi.SaveStudyLog)).toMatchObject({ StudyStatus: 1 })
  expect(demo.lastData(coursewareStudyApi.StartStudy)).toMatchObject({
    ProjId: safety,
    WareId: stage.chapters[0]!.WareId,
  })
  await app.pass(5 * SECOND)
  await app.back()
  // Compared with the credit from before the visit. It is polled, as the time may reach the server
  // only after the page is left.
  await expect.poll(() => creditedSeconds(account('learner'), { projId: safety })).toBeGreaterThan(before)
})

test('passing the exam of a stage opens the next one, on the pages that waited below', async ({
  app,
  demo,
}) => {
  // Any answer passes now, which `sitExam` relies on.
  exams.get(examIdOf('class-confined')).PassScore = 0
  await app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } })
  await app.open(CLASS, { classId: safety })
  await expect(app.front.locator('.kv-button--locked')).toHaveCount(1)
  await app.tap('班级指引')
  await expect(app.front).toContainText('已参加 1/3')
  await app.tap('继续测验')
  await press(app, '有限空间作业阶段测验', '开始考试')
  await sitExam(app)
  await app.expectPage(EXAMS)
  await app.back()
  // This page lay below the exam list the whole time, and has to go from 1/3 to 2/3 on return.
  await expect(app.front).toContainText('已参加 2/3')

  await app.settle()
  // Counted once everything is quiet, so a late request can't be mistaken for the refresh that
  // follows.
  const asked = demo.requests(api.GetStageContents).length
  const release = demo.hold(api.GetStageContents)
  await app.back()
  await expect.poll(() => demo.requests(api.GetStageContents)).toHaveLength(asked + 1)
  // While the refresh is held, the old stages stay on screen and no loading state replaces them.
  // Only its reply takes the lock away.
  await expect(card(app, '第三阶段')).toBeVisible()
  await expect(app.front.locator('.kv-page-loading')).toHaveCount(0)
  release()
  await expect(app.front.locator('.kv-button--locked')).toHaveCount(0)
  // The last number drops from 2 to 1, as one more exam is done.
  await expect(app.front.locator('.kv-entry')).toHaveText([/4/, /2/, /4/, /1/])
  await press(app, '第三阶段', '去学习')
  await app.expectPage(COURSE, { stageId: classes.get(safety).stages[2]!.StageId })
})

test('a face check is passed and recorded before the course opens', async ({ app, demo }) => {
  const guardian = classId('guardian')
  // Set up before the page opens, so that the check has a blinking face to look at.
  await feedCamera(app.page, 'blinking')
  await app.open(CLASS, { classId: guardian })
  const release = demo.hold(api.AddFaceAuthRecord)
  await press(app, '第一阶段', '去学习')
  // The face check takes its time, hence the longer timeout.
  await expect.poll(() => demo.requests(api.AddFaceAuthRecord), { timeout: FACE_CHECK_TIME }).toHaveLength(1)
  // The check is passed but its record isn't confirmed, so the course must not be open yet.
  await app.expectPage(CLASS)
  release()
  await app.expectPage(COURSE, { course: guardian, faceAuthRandom: true, faceAuthPractice: true })
  expect(faceAuthRecords.all()).toMatchObject([{ ClassId: guardian, ContentId: guardian, Source: 1 }])
})

test('the guide keeps the same gate, and scrolls on into its statistics', async ({ app }) => {
  const user = account('learner2')
  const { chapters } = classes.get(safety).stages[0]!
  // Gives the learner study logs from yesterday for the chapters of the first stage. Their exam is
  // still to be passed, and that is what keeps the next stage closed.
  for (const log of pastStudy(user, {
    module: CLASS_MODULE,
    projId: safety,
    chapters,
    share: 1,
    at: day(-1),
  }))
    studyLogs.add(log)
  await app.login('learner2')
  await app.open(GUIDE, { id: safety })
  await app.tap('继续学习')
  await expect(app.dialog).toContainText(GATE)
  await app.expectPage(GUIDE)
  await app.tap('确定')

  await app.front.locator('.scroll-area').evaluate((area) => area.scrollTo(0, area.scrollHeight))
  await expect(app.front).toContainText('第一学习小组')
})

test('the history sorts on the server, and its classes are closed to study', async ({ app, demo }) => {
  await app.open('/pages/trainingClass/history/history')
  await app.tap('班级名称')
  // The tapped column becomes the first sort field, and the two times follow as tie-breakers.
  await expect
    .poll(() => demo.requests(api.GetClassHistoryList).at(-1)?.page)
    .toMatchObject({
      ...{ SortField1: 'ClassName', SortType1: 'ASC', SortField2: 'BeginTime', SortField3: 'EndTime' },
    })
  await app.settle()
  await card(app, '危险化学品').tap()
  await app.expectPage(CLASS, { history: true })
  await app.tap('去学习')
  await app.expectToast('有效期已过，无法继续学习了')
})

test('a failed page of the history is asked for again', async ({ app, demo }) => {
  // Twelve classes out of a total of 13: one is missing, so the page has to ask for the next
  // index, 1.
  const List = Array.from({ length: 12 }, (_, i) => ({
    ClassId: `${i}`,
    ClassName: `旧班${i}`,
    Manager: 1,
    CompanyId: 100600,
  }))
  // Answers one call only. The failure set below then meets the following page, not the first.
  demo.answer(api.GetClassHistoryList, { List, TotalCount: 13 }, 1)
  await app.open('/pages/trainingClass/history/history')
  const pages = () => demo.requests(api.GetClassHistoryList).map(({ page }) => page?.CurrentPageIndex)
  // Failing without end keeps the retry from succeeding, so the index asked for stays 1.
  demo.fail(api.GetClassHistoryList, 500, Infinity)
  const footer = app.front.locator('.kv-load-more')
  await footer.scrollIntoViewIfNeeded()
  await expect.poll(pages).toContain(1)
  await app.settle()
  // Taken after settling, when the page has stopped asking by itself. The button must then add
  // exactly one request, for the same page and not for index 2.
  const asked = pages()
  await footer.getByRole('button').tap()
  await expect.poll(pages).toEqual([...asked, 1])
})

test("the banner leads to the class's evaluation", async ({ app }) => {
  await app.open(CLASS, { classId: safety })
  await app.front.locator('img[src*="banner_peixundiaocha"]').tap()
  await app.expectPage('/pages/evaluation/index/index')
  await expect(card(app, '能力提升班满意度评估')).toBeVisible()
})

test('notices pop up once, and are read in their list', async ({ app, demo }) => {
  await app.login('learner2')
  await app.open(CLASS, { classId: safety })
  await expect(app.dialog).toContainText('结业考试已开放')
  await app.tap('立即查看')
  await expect(app.front).toContainText('每人有两次机会')
  // Back leaves the notice that was opened, and the class page goes on with the next one.
  await app.back()
  await expect(app.dialog).toContainText('开班通知')
  await app.back()
  await expect(app.dialog).toBeHidden()

  await app.tap('班级公告')
  // The first notice was opened and counts as read; the second was only dismissed, so it is still
  // unread.
  await expect(app.front.locator('.unread')).toHaveText([/开班通知/])
  await card(app, '开班通知').tap()
  await expect(app.front).toContainText('查看班级公告')
  await app.settle()
  await app.back()
  await expect(card(app, '开班通知')).toBeVisible()
  await expect(app.front.locator('.unread')).toHaveCount(0)
  // Despite several returns to the class page, the pop-up notices are fetched a single time.
  expect(demo.requests(noticeApi.GetDialogNoticeList)).toHaveLength(1)
})

test('homework is neither kept nor handed in without its file, and goes in once', async ({ app, demo }) => {
  const task = '辨识本岗位'
  await app.open(CLASSWORK, { id: safety })
  await press(app, task, '写作业')
  await app.tap('提交')
  await app.expectToast('请输入作业内容')
  await app.front.getByRole('textbox').fill('污水池、阀门井')
  await addPicture(app)

  // The upload fails once for either button. Nothing may be sent or stored then, since homework
  // without its picture would look complete.
  for (const button of ['提交', '存草稿']) {
    demo.fail(fileHandlers.upload)
    await app.tap(button)
    await app.settle()
    await app.expectToast('上传失败')
  }
  expect(demo.requests(api.AddClassTask)).toHaveLength(0)
  expect(await app.stored(DRAFT)).toBeFalsy()

  await app.tap('存草稿')
  await app.expectPage(CLASSWORK)
  // Opening the same task again must bring back the text kept in the draft.
  await press(app, task, '写作业')
  await expect(app.front.getByRole('textbox')).toHaveValue('污水池、阀门井')
  await app.tap('提交')
  await app.expectToast('提交成功')
  // A second tap after the success, before the page has left; it must not hand in again.
  await app.tap('提交')
  await app.expectPage(CLASSWORK)
  expect(demo.requests(api.AddClassTask)).toMatchObject([
    {
      data: {
        StudentTask: {
          TaskId: taskId('hazards'),
          ClassId: safety,
          Flag: 'Add',
          FileId: [expect.any(String)],
        },
      },
    },
  ])

  await expect(card(app, task)).toHaveCount(0)
  await press(app, '动火作业安全许可证', '写作业')
  // The draft has to go with the hand-in. Otherwise its text and picture would turn up in the next
  // task.
  await expect(app.front.getByRole('textbox')).toHaveValue('')
  await expect(app.front.locator('.kv-image-uploader img')).toHaveCount(0)
  await app.back()

  await app.front.getByRole('tab', { name: '已完成' }).tap()
  await press(app, task, '查看作业')
  await expect(app.front).toContainText('污水池、阀门井')
  await expect(app.front.locator('.images img')).toHaveCount(1)
})

test("another task's draft outlives a hand-in, even of the same text", async ({ app }) => {
  // Belongs to the task `reflection`, while the test hands in the one about the 许可证.
  const draft = {
    ClassId: safety,
    TaskId: taskId('reflection'),
    TaskContent: '心得',
    FileId: [],
    Flag: 'Add',
  }
  await app.login('learner', { storage: { [DRAFT]: { value: JSON.stringify(draft) } } })
  await app.open(CLASSWORK, { id: safety })
  await press(app, '许可证', '写作业')
  // The form offers the stored text even though it was written for another task.
  await expect(app.front.getByRole('textbox')).toHaveValue('心得')
  await app.tap('提交')
  await app.expectPage(CLASSWORK)
  // The text handed in equals the draft's, so comparing texts would wrongly clear it; the task
  // decides.
  expect(await app.stored(DRAFT)).toBeTruthy()
})

test('handed-in files are sorted by kind, and one that is gone is left out', async ({ app, demo }) => {
  // Upper-case extensions must be recognised too, and the id 'gone' belongs to no file.
  const FileId = [textFile('录音.MP3', 'x'), 'gone', textFile('清单.PDF', 'x')]
  demo.answer(api.GetClassTask, { TaskContent: '见附件', FileId })
  // The task id doesn't matter, as the answer is fixed above.
  await app.open('/pages/trainingClass/homework/homework', { classId: safety, type: 'view', taskId: 'any' })
  // Sound is played through a video element, so the recording is looked for there.
  await expect(app.front.locator('video')).toHaveAccessibleName('录音.MP3')
  await expect(app.front.locator('.kv-file-row')).toHaveText(['清单.PDF'])
})

test('a material is downloaded after a question', async ({ app }) => {
  await app.open(CLASS, { classId: safety })
  await app.tap(/学习资料/)
  await app.tap(/课程安排/)
  // Tapping the file only raises a question; the download starts with 确定, so the wait is set up in
  // between.
  const download = app.page.waitForEvent('download')
  await app.tap('确定')
  expect((await download).suggestedFilename()).toBe('课程安排.doc')
})

test('a class exam lowers the attempts left, and the final one names its requirements', async ({ app }) => {
  const name = '有限空间作业阶段测验'
  await app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } })
  await app.open(EXAMS, { id: safety })
  await expect(card(app, '消防基础阶段测验')).toContainText('考试次数达到上限')
  // With no attempts left the card offers no button at all, not a disabled one.
  await expect(card(app, '消防基础阶段测验').getByRole('button')).toHaveCount(0)
  await press(app, '结业考试', '暂未达到考试条件')
  await expect(app.page.getByText('学习进度达到 80 %')).toBeVisible()
  // A tap near the top of the screen puts the requirements away before the list is used again.
  await app.page.touchscreen.tap(195, 20)

  await press(app, name, '开始考试')
  await app.expectPage('/pages/exam/confirm/confirm', {
    moduleId: CLASS_MODULE,
    examPurpose: 'Testing',
    examTimes: 3,
  })
  await sitExam(app)
  await app.expectPage(EXAMS)
  // Three attempts were offered on the confirmation page, and sitting one leaves 2 of 3.
  await expect(card(app, name)).toContainText('2/3次')
  await app.front.getByRole('tab', { name: '已完成' }).tap()
  await expect(app.front.getByRole('tabpanel', { name: '已完成' })).toContainText(name)
})
