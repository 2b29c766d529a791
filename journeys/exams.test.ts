/*
 * Takes theory exams from the list through confirmation, questions and hand-in to the result, and
 * checks that neither answers nor attempts are lost on the way. Many tests start an attempt with
 * demo.call and open the question page on it directly, then disturb it: replies are dropped or
 * held, the page is reloaded or left, the clock jumps, or a face check comes due. What the learner
 * sees is compared with the recorded requests and with the answers in the demo's works store. The
 * clock is controlled throughout, so saves and time limits come due only as a test moves it.
 */
import { longPaper } from '../demo/answering'
import { attemptsOf, examIdOf, exams } from '../demo/exams'
import { setCompareResults } from '../demo/face'
import { MINUTE, SECOND } from '../demo/frame'
import { account, works } from '../demo/stores'
import { examHistoryApi, theoryExamApi as api } from '../src/api/exams'
import { faceCompareApi } from '../src/api/face'
import { FACE_CHECK_TIME, feedCamera } from './helpers/camera'
import { expect, test, type App, type Demo } from './harness'

const LIST = '/pages/exam/index/index'
const CONFIRM = '/pages/exam/confirm/confirm'
const STUDY = '/pages/exam/study/study'
const JUDGE = '/pages/exam/judge/judge'
const FACE = '/pages/answer/facePopup/facePopup'

const card = (app: App, name: string) => app.front.locator('.kv-card', { hasText: name })
/**
 * Questions other than the current one may be in the page too, but inert; without this filter a
 * locator could match several.
 */
const onScreen = (app: App) => app.front.locator('article:not([inert])')
const options = (app: App) => onScreen(app).locator('.option > button')
const timer = (app: App) => app.front.getByRole('timer')
/**
 * Reads the demo's store and not the requests, so an answer counts only once it has really been
 * saved.
 */
const savedAnswers = (workId: unknown) => works.get(String(workId)).answers.size

async function answerOne(app: App) {
  const number = onScreen(app).locator('.number')
  // Choosing an option moves on to the next question by itself. The number is read first and must
  // change, so this needs a question after the current one.
  const answered = (await number.textContent())!
  await options(app).first().tap()
  await expect(number).not.toHaveText(answered)
}

async function handIn(app: App) {
  await app.tap('提交')
  await app.tap('确认提交')
}

async function sit(app: App, demo: Demo, key: string) {
  const examId = examIdOf(key)
  const { WorkId: workId } = await demo.call(api.startExam, { ExamId: examId })
  await app.open(STUDY, { examId, workId, moduleId: 340101, examTimes: 3 })
  return workId
}

/** For an exam whose face checks come later. */
async function sitUnchecked(app: App, demo: Demo, key: string) {
  // The attempt keeps its exam's rules; only the confirmation reply is replaced, so that the page
  // opens without a face check at the start.
  const { WorkId } = await demo.call(api.startExam, { ExamId: examIdOf(key) })
  demo.answer(api.GetTheoryExamConfirmInfo, { FaceEnable: false, WorkId } as never)
  await app.open(STUDY, { examId: examIdOf(key), workId: WorkId, moduleId: 340101 })
}

async function giveUpFaceCheck(app: App) {
  await app.expectPage(FACE)
  await app.back()
  await app.tap('确定')
}

test.beforeEach(async ({ app }) => {
  await app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } })
  await app.controlClock()
})

test('from the list to the judged paper, with a reload in between', async ({ app, demo }) => {
  await app.open(LIST)
  await card(app, '季度安全生产').getByRole('button', { name: '开始考试' }).tap()
  await app.expectPage(CONFIRM)
  await expect(app.front).toContainText('60 分钟')
  await app.tap('确认无误，开始考试')
  await app.expectPage(STUDY)
  const { workId } = app.query()
  await expect(options(app).first()).toBeVisible()
  await app.skip(10 * MINUTE)
  await app.settle()
  const firstQuestion = await onScreen(app).innerText()
  await answerOne(app)
  await app.back()
  await app.expectToast('结束前禁止返回上个页面')

  await app.page.reload()
  // Ten of the 60 minutes were skipped before the reload, so a little under 50 must be left: the
  // time runs on from the start of the attempt and not from the opening of the page.
  await expect(timer(app)).toHaveText(/^00:49:/)
  expect(savedAnswers(workId)).toBe(1)
  await expect(options(app).first()).toBeChecked()
  expect(await onScreen(app).innerText()).toBe(firstQuestion)

  await handIn(app)
  await app.expectPage(JUDGE)
  // The reload counts as one leave, and the hand-in carries the single answer given.
  expect(demo.lastData(api.SubmitExam)).toMatchObject({ WorkId: workId, MoveOutTimes: 1, Answers: [{}] })
  await app.skip(3 * SECOND)
  await expect(app.front.getByRole('button', { name: '再考一次(2/3)' })).toBeVisible()
  await app.tap('查看答卷')
  await expect(onScreen(app)).toContainText('正确答案')
  await app.tap('关闭')
  await app.tap('再考一次(2/3)')
  await app.expectPage(STUDY)
  expect(app.query().workId).not.toBe(workId)
})

test('an attempt that the learner did not wait for opens at the next start, though no other is allowed', async ({
  app,
  demo,
}) => {
  // With a single attempt allowed, a second startExam could not give the learner a new one. The
  // attempt whose reply was still on its way when the page was left has to be found and continued,
  // hence the one request at the end.
  exams.get(examIdOf('quarterly')).ExamTimes = 1
  await app.open(LIST)
  const choose = () => card(app, '季度安全生产').getByRole('button', { name: '开始考试' }).tap()
  await choose()
  const release = demo.hold(api.startExam)
  await app.tap('确认无误，开始考试')
  await app.page.evaluate(() => history.back())
  await choose()
  await expect(app.front.getByRole('button', { name: '确认无误，开始考试' })).toBeVisible()
  release()
  await app.settle()
  await app.tap('确认无误，开始考试')
  await expect(options(app).first()).toBeVisible()
  expect(demo.requests(api.startExam)).toHaveLength(1)
})

test('a failed save and a failed hand-in lose nothing', async ({ app, demo }) => {
  const workId = await sit(app, demo, 'quarterly')
  await answerOne(app)
  demo.fail(api.SaveExamState, 'drop')
  // A save falls due within these 31 seconds and is dropped, leaving 0 answers stored. The next 31
  // seconds must carry the same answer again, though nothing new was chosen.
  await app.skip(31 * SECOND)
  await app.settle()
  expect(savedAnswers(workId)).toBe(0)
  await app.skip(31 * SECOND)
  await expect.poll(() => savedAnswers(workId)).toBe(1)

  demo.fail(api.SubmitExam, { refuse: '系统繁忙' })
  await handIn(app)
  await app.expectToast('系统繁忙')
  // The refused hand-in has to leave the questions usable: this second answer is why 2 are stored
  // at the end.
  await answerOne(app)
  await handIn(app)
  await app.expectPage(JUDGE)
  expect(savedAnswers(workId)).toBe(2)
})

test('no toast opens the questions of an exam that is being handed in', async ({ app, demo }) => {
  await sit(app, demo, 'quarterly')
  const release = demo.hold(api.SubmitExam)
  await handIn(app)
  await app.page.evaluate(() => history.back())
  await app.expectToast('结束前禁止返回上个页面')
  // The tap is meant to fail, hence the short timeout. Playwright words it this way when another
  // element covers the target, which shows that the toast did not uncover the questions.
  await expect(options(app).first().tap({ timeout: 1000 })).rejects.toThrow('intercepts pointer events')
  release()
  await app.expectPage(JUDGE)
})

test('answers and leaves that no save has carried outlive a reload', async ({ app, demo }) => {
  const workId = await sit(app, demo, 'quarterly')
  await app.page.context().setOffline(true)
  await answerOne(app)
  await answerOne(app)
  await app.background()
  await app.settle()
  // The connection must be back before the reload, which could not load the page without it. By
  // then two answers and one leave exist on the phone alone, and the first save after the reload
  // has to bring all of them.
  await app.page.context().setOffline(false)
  expect(savedAnswers(workId)).toBe(0)

  await app.page.reload()
  await expect(options(app).first()).toBeChecked()
  await expect
    .poll(() => demo.lastData(api.SaveExamState))
    .toMatchObject({ Answers: [{}, {}], MoveOutTimes: 1 })
  await expect.poll(() => app.stored('kv-exam-unsaved')).toEqual({})
})

test('kept answers outlive an expired login, but give way to those of another phone', async ({
  app,
  demo,
}) => {
  const workId = await sit(app, demo, 'quarterly')
  const query = app.query()
  const saveAgain = demo.fail(api.SaveExamState, 'drop', Infinity)
  await answerOne(app)
  await answerOne(app)
  await app.background()
  await app.settle()
  const [first, second] = demo.lastData(api.SaveExamState)!.Answers
  demo.expireTokens()
  await app.launch()
  await app.expectPage('/pages/login/index/index')
  // Opened twice on purpose: an expired login must not clear the kept answers, neither at the
  // first visit nor at the second.
  await app.launch()
  await app.expectPage('/pages/login/index/index')
  saveAgain()

  // The other phone's answer differs from the kept one: if A was chosen here, the store gets B.
  // After the login B has to stand, while the second answer, which the store lacks, is added from
  // the phone.
  const newer = { ...first!, Answer: first!.Answer === 'A' ? 'B' : 'A' }
  works.get(workId).save([newer])
  await app.login('learner', { storage: { 'kv-exam-unsaved': await app.stored('kv-exam-unsaved') } })
  await app.open(STUDY, query)
  await expect.poll(() => [...works.get(workId).answers.values()]).toEqual([newer, second])
})

test('the date hands nothing in, and after a sleep the server tells the time', async ({ app, demo }) => {
  await sit(app, demo, 'quarterly')
  // The first shift passes the end of the 60 minutes and the second goes far before the start.
  // Waiting for a further save each time makes sure that the page has noticed the change before
  // its timer is read.
  for (const shift of [61 * MINUTE, -180 * MINUTE]) {
    const saves = demo.requests(api.SaveExamState).length
    await app.setDate(shift)
    await expect.poll(() => demo.requests(api.SaveExamState).length).toBeGreaterThan(saves)
    await expect(timer(app)).toHaveText(/^00:59:/)
  }
  await app.sleep(20 * MINUTE)
  await expect(timer(app)).toHaveText(/^00:39:/)
  expect(demo.requests(api.SubmitExam)).toEqual([])
  // Together with the 20 minutes above this makes 60, so now the time really is up and the paper
  // is handed in once.
  await app.sleep(40 * MINUTE)
  await app.expectPage(JUDGE)
  expect(demo.requests(api.SubmitExam)).toHaveLength(1)
})

test('a reload asks for the face as continuing does', async ({ app, demo }) => {
  const examId = examIdOf('hot-work')
  const { WorkId: workId } = await demo.call(api.startExam, { ExamId: examId })
  await feedCamera(app.page, 'still')
  await app.launch(STUDY, { examId, workId, moduleId: 340101 })
  await giveUpFaceCheck(app)
  await app.expectPage(CONFIRM, { examId })
  // The questions may not even be asked for until the face check has been passed.
  expect(demo.requests(api.GetExamQuestions)).toEqual([])
})

test('asking again for questions that did not come takes no second face check', async ({ app, demo }) => {
  const examId = examIdOf('hot-work')
  const { WorkId: workId } = await demo.call(api.startExam, { ExamId: examId })
  await feedCamera(app.page, 'blinking')
  demo.fail(api.GetExamQuestions)
  await app.launch(STUDY, { examId, workId, moduleId: 340101 })
  await app.expectPage(FACE)
  await expect(app.front.getByRole('button', { name: '刷新' })).toBeVisible({ timeout: FACE_CHECK_TIME })
  // The face check was passed before the questions failed to come, so this asks for them alone and
  // the options must appear without another check.
  await app.tap('刷新')
  await expect(options(app).first()).toBeVisible()
})

test('a random face check stays owed through a reload and a hand-in', async ({ app, demo }) => {
  // The check falls within the first six minutes.
  const exam = Object.assign(exams.get(examIdOf('hot-work')), { minutes: 6 })
  await feedCamera(app.page, 'still')
  await sitUnchecked(app, demo, 'hot-work')
  // The short length served only to place the check early. The page learns of the 60 minutes
  // within the next 31 seconds, and the 5 minutes after them still lie within the first six.
  exam.minutes = 60
  await app.skip(31 * SECOND)
  await expect(timer(app)).toHaveText(/^00:59:/)
  await app.skip(5 * MINUTE)
  await app.expectToast('秒后进行人脸识别')

  await app.page.reload()
  await app.expectToast('再次离开考试界面2次后自动交卷')
  await handIn(app)
  await giveUpFaceCheck(app)
  await app.expectPage(STUDY)
  await app.background()
  await expect.poll(() => demo.lastData(api.SaveExamState)).toMatchObject({ FaceAuthAbnormal: 1 })
})

test('a hand-in whose reply was lost leads to the result, though people judge the paper', async ({
  app,
  demo,
}) => {
  demo.answer(api.GetJudgeState, { ExamId: examIdOf('quarterly'), State: 'Wait' })
  await sit(app, demo, 'quarterly')
  const query = app.query()
  // The hand-in takes effect but its reply never arrives, so the page has to find out by itself
  // that the paper is in, even while the result still says Wait.
  demo.fail(api.SubmitExam, 'lose-reply')
  await handIn(app)
  await app.expectPage(JUDGE)

  // As after a reload while the hand-in was on its way.
  await app.launch(STUDY, query)
  await app.expectPage(JUDGE)
})

test('an attempt that was restarted on another phone leads to its result, wherever it is taken up', async ({
  app,
  demo,
}) => {
  const examId = examIdOf('quarterly')
  const workId = await sit(app, demo, 'quarterly')
  // A new start ends the attempt on the page, which notices only when its next save falls due. It
  // must then show the result of its own attempt and not of the new one.
  const { WorkId: next } = await demo.call(api.startExam, { ExamId: examId })
  await answerOne(app)
  await app.skip(31 * SECOND)
  await app.expectToast('已交卷')
  await app.expectPage(JUDGE, { workId })

  await app.open(CONFIRM, { examId, moduleId: 340101 })
  // The confirmation page is already open and offers to continue the second attempt; this third
  // start ends that one, so 继续考试 must lead to its result.
  await demo.call(api.startExam, { ExamId: examId })
  await app.tap('继续考试')
  await app.expectPage(JUDGE, { workId: next })
})

test('a long paper is handed in while its save is still under way', async ({ app, demo }) => {
  const exam = exams.get(examIdOf('quarterly'))
  exam.questions = longPaper(250)
  const { WorkId: workId } = await demo.call(api.startExam, { ExamId: exam.ExamId })
  works.get(workId).save(exam.questions.map(({ id }) => ({ QuestionRecordId: id, Answer: 'A', Done: true })))
  const release = demo.hold(api.SaveExamState)
  await app.launch(STUDY, { examId: exam.ExamId, workId, moduleId: 340101 })
  await expect(options(app).first()).toBeVisible()
  // The time left comes with the reply to a save, which is held here, so the timer has nothing to
  // show. Handing in must not wait for it either.
  await expect(timer(app)).toHaveText('--:--:--')
  await handIn(app)
  await app.expectPage(JUDGE)
  release()
})

test('the leave limit hands in under an open face check, and the exam is not shown again', async ({
  app,
  demo,
}) => {
  // One leave is now the limit, so going to the background once under the face check has to hand
  // in what was answered.
  Object.assign(exams.get(examIdOf('hot-work')).rules, { MoveOutTimes: 1, AdvanceSubmitEnable: true })
  await feedCamera(app.page, 'still')
  await sitUnchecked(app, demo, 'hot-work')
  await answerOne(app)
  await handIn(app)
  await app.expectPage(FACE)
  await app.background()
  await app.foreground()
  await app.expectPage(JUDGE)
  expect(demo.requests(api.SubmitExam)).toMatchObject([{ data: { Answers: [{}], MoveOutTimes: 1 } }])
  await app.back()
  await expect(app.page.locator(`section.page[data-path="${STUDY}"]`)).toHaveCount(0)
})

test('questions that do not come are never saved, and do not hold the learner', async ({ app, demo }) => {
  demo.fail(api.GetExamQuestions)
  await app.open(LIST)
  await card(app, '机泵操作').getByRole('button', { name: '开始考试' }).tap()
  await app.tap('确认无误，开始考试')
  await app.expectPage(STUDY)
  await app.settle()
  await app.background()
  await app.foreground()
  await app.back()
  await app.expectPage(LIST)
  // Going to the background would otherwise save; without questions such a save could only be
  // empty. Going back is allowed here too, and the attempt already started is continued below, not
  // started again.
  expect(demo.requests(api.SaveExamState)).toEqual([])

  await card(app, '机泵操作').getByRole('button', { name: '开始考试' }).tap()
  await app.tap('继续考试')
  await expect(options(app).first()).toBeVisible()
  expect(demo.requests(api.startExam)).toHaveLength(1)
})

test('the leave limit hands in, even when the reply is lost', async ({ app, demo }) => {
  await sit(app, demo, 'electrical')
  await handIn(app)
  await app.expectToast('当前考试禁止提前交卷')
  await app.background()
  await app.foreground()
  await app.expectToast('再次离开考试界面1次后自动交卷')

  // The exam forbids an early hand-in, as the toast above says, but the limit of leaves still
  // enforces one. Its reply is lost, and the result must open all the same.
  demo.fail(api.SubmitExam, 'lose-reply')
  await app.background()
  await app.foreground()
  await app.settle()
  await app.skip(6 * SECOND)
  await app.expectPage(JUDGE)
  await app.settle()
  const place = () => app.front.getByRole('button', { name: '关闭' }).boundingBox()
  // Measured before and after the result appears: the close button must not move under the
  // learner's finger.
  const before = await place()
  await app.skip(3 * SECOND)
  await expect(app.front.getByRole('status')).toContainText('保密')
  await expect(app.front.getByRole('button', { name: '查看答卷' })).toBeHidden()
  expect(await place()).toEqual(before)
})

test('a face check before the start, whose linking fails at first, and one at time-up that fails', async ({
  app,
  demo,
}) => {
  test.slow()
  const exam = exams.get(examIdOf('hot-work'))
  // Without random checks only the two at the start and at the end are left, so the compare
  // results set below belong to the last one.
  exam.rules.FaceAuthRandomEnable = false
  await feedCamera(app.page, 'blinking')
  await app.open(CONFIRM, { examId: exam.ExamId, moduleId: 340101 })
  await expect(app.front.getByRole('button', { name: /我已阅读/ })).toBeDisabled()
  await app.skip(10 * SECOND)
  demo.fail(faceCompareApi.ChangeRecordId)
  await app.tap('确认无误，开始考试')
  await expect(options(app).first()).toBeVisible({ timeout: FACE_CHECK_TIME })
  // The first request to link the check to the attempt fails, and a second must follow without
  // holding up the exam.
  await expect.poll(() => demo.requests(faceCompareApi.ChangeRecordId).length).toBe(2)
  await answerOne(app)

  // Used in this order: the first comparison fails and opens a dialog with nothing handed in, the
  // second succeeds and lets the single hand-in through.
  setCompareResults('Fail', 'OK')
  await app.skip(45 * MINUTE)
  await app.expectPage(FACE, { isFixed: '1' })
  await expect(app.dialog).toBeVisible({ timeout: FACE_CHECK_TIME })
  expect(demo.requests(api.SubmitExam)).toEqual([])
  await app.dialog.getByRole('button').last().tap()
  await expect(app.front).toContainText('答题结果', { timeout: FACE_CHECK_TIME })
  expect(demo.requests(api.SubmitExam)).toHaveLength(1)
  expect(attemptsOf(account('learner'), exam)[0]?.answers.size).toBe(1)
})

test('the lists: periods, a shared direction, the way to an attempt and its wrong questions', async ({
  app,
  demo,
}) => {
  await app.open(LIST)
  await expect(card(app, '年度岗位')).toBeHidden()
  await app.tap('全部 (9)')
  await expect(card(app, '年度岗位').getByRole('button', { name: '未开考' })).toBeDisabled()
  await card(app, '仿真考核').getByRole('button', { name: '开始考试' }).tap()
  await app.expectToast('移动端暂不支持仿真考试')

  await app.front.locator('.kv-sort').tap()
  await app.front.getByRole('tab', { name: '已完成' }).tap()
  // The list loads more cards as it is scrolled, so scrolling and counting are repeated together
  // until the exam has been reached.
  await expect(async () => {
    await app.front.locator('.kv-card').last().scrollIntoViewIfNeeded()
    expect(await card(app, '消防安全月').count()).toBe(1)
  }).toPass()
  await card(app, '消防安全月').tap()
  // The direction was changed on the first tab, before the history was opened, so its very first
  // request must already carry it.
  expect(demo.requests(examHistoryApi.GetExamHistoryList)[0]?.page).toMatchObject({
    SortField1: 'EndTime',
    SortType1: 'ASC',
  })
  await expect(app.front).toContainText('共检索到3条记录')
  const practise = app.front.getByRole('button', { name: '练习错题' })
  await expect(practise).toHaveCount(2)
  await practise.first().tap()
  await expect(onScreen(app).locator('.number')).toHaveText('1/2')
  await handIn(app)
  await app.expectPage('/pages/exam/wrong/judge/judge')
  await app.skip(3 * SECOND)
  await app.tap('查看答卷')
  await expect(onScreen(app)).toContainText('正确答案')
})

test('the history by pass state', async ({ app }) => {
  await app.open('/pages/exam/myhistory/myhistory')
  await app.front.locator('.filter-button').tap()
  await app.page.getByText('不及格', { exact: true }).tap()
  await app.tap('确定')
  await expect(card(app, '消防安全月')).toBeHidden()
  await expect(card(app, '作业许可')).toContainText('不合格')
})

test('joining a shared exam', async ({ app, demo }) => {
  const ExamId = examIdOf('contractors')
  const before = await demo.call(api.GetUserExamCount, undefined)
  await app.open('/pages/exam/joinExam/index', { ExamId })
  await app.tap('加入考试')
  await app.tap('确定')
  await app.expectPage(CONFIRM, { examId: ExamId, moduleId: 'ExaminationFormalExam' })
  expect(await demo.call(api.GetUserExamCount, undefined)).toBe(before + 1)
})

test('the search finds an exam however far ahead it starts', async ({ app }) => {
  await app.open(LIST)
  await app.tap('搜一搜，查更多')
  // This exam is hidden in the list's starting period, as the test of the lists shows, but the
  // search must not be bound to that period.
  await app.page.getByRole('searchbox').fill('年度')
  await app.page.getByRole('searchbox').press('Enter')
  await expect(card(app, '年度岗位')).toBeVisible()
})
