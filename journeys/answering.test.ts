/*
 * Drives the answering pages with touch, mouse and keyboard, from the first choice to the result.
 * Works are put straight into the demo's store and opened by their id, so a test picks the exact
 * questions it needs. Outcomes are read from the question on screen, the page reached and the
 * recorded requests. Where timing matters, the tests take over the clock or freeze animations, so
 * that the speed of the machine does not decide the result.
 */
import { levels } from '../demo/breakthrough'
import { MINUTE, SECOND } from '../demo/frame'
import { nodeIdOf, OPEN_PRACTICE_ID, PAST_PRACTICE_ID, TEMPLATE_ID } from '../demo/island'
import { account, diskFile, pickQuestions, works, type Question } from '../demo/stores'
import { pointAnswerApi } from '../src/api/breakthrough'
import { questionsCollectionApi } from '../src/api/collection'
import { feedbackApi } from '../src/api/feedback'
import { fileHandlers } from '../src/api/files'
import {
  islandStudentQuestionApi as questionApi,
  islandWrongQuestionApi as wrongApi,
} from '../src/api/island'
import { expect, test, type App } from './harness'

const island = { moduleId: 'IslandResourceQuestion', projectId: TEMPLATE_ID }
const PRACTICE = '/pages/answer/practice/practice'

const fire = pickQuestions({ subjects: ['fire'] })
/**
 * Takes the first fire question of a type. The assertion hides a missing one, so the pool must
 * hold all four types named below.
 */
const ofType = (type: string) => fire.find(({ Question }) => Question.BaseType === type)!
const [single, multiple, blanks, essay] = ['SingleChoose', 'MultipleChoose', 'FillInTheBlanks', 'Essay'].map(
  ofType,
) as [Question, Question, Question, Question]

const spec = (questions: Question[]) => ({
  module: island.moduleId,
  projectId: TEMPLATE_ID,
  title: '练习',
  questions,
  earns: { task: island.moduleId },
})
/**
 * Creates a new work on every call and returns the query that opens it, so tests do not share
 * answers. The work belongs to the learner, who is the user logged in before each test.
 */
const start = (...questions: Question[]) => ({
  ...island,
  workId: works.create(account('learner'), spec(questions)).id,
})

/**
 * Neighbouring questions may be in the page as well, but are inert. Nearly every step depends on
 * this to reach the current one.
 */
const onScreen = (app: App) => app.front.locator('article:not([inert])')
const choose = (app: App, letter: string) =>
  onScreen(app).locator('.option > button', { hasText: letter }).tap()
const expectNumber = (app: App, number: string) => expect(onScreen(app).locator('.number')).toHaveText(number)
/**
 * Starts low on the page, at nine tenths of the height. A negative x moves on to the next
 * question, a positive one goes back.
 */
const swipe = (app: App, x: number) => app.drag(app.front.locator('.kv-question'), { x, from: [0.5, 0.9] })

async function handIn(app: App) {
  await app.tap('提交')
  await app.tap('确认提交')
}

// Marks the guide as seen, since it would otherwise appear over the first question. Tests that
// need other storage log in again.
test.beforeEach(({ app }) => app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } }))

test('the road: answer every type, hand in, earn points, review, collect', async ({ app, demo }) => {
  await app.controlClock()
  await app.open(PRACTICE, start(single, multiple, blanks, essay))
  // A single choice moves on by itself. A multiple choice waits for the button, which is disabled
  // until something is chosen.
  await choose(app, single.solution.Answer)
  await expectNumber(app, '2/4')
  await expect(onScreen(app).getByRole('button', { name: '确定' })).toBeDisabled()
  // Tapped out of order on purpose: the answer is sent as A;C;D whatever the order of the taps.
  for (const letter of 'CDA') await choose(app, letter)
  await app.tap('确定')
  await expectNumber(app, '3/4')
  // The semicolon separates the blanks in an answer. One typed inside a blank is therefore sent as
  // the full-width sign, which gives 预；防;防消 for the two blanks.
  await onScreen(app).getByRole('textbox').first().fill('预;防')
  await onScreen(app).getByRole('textbox').last().pressSequentially('防消')
  await app.tap('确定')
  await app.expectToast('当前为最后一题')
  await app.tap('标记')
  // The clock jumps two minutes ahead, which is why the time passed on to the next page is at
  // least 120 seconds.
  await app.skip(2 * MINUTE)
  await handIn(app)

  await app.expectPage('/pages/answer/judge/judge')
  expect(app.query().time).toBeGreaterThanOrEqual(120)
  expect(demo.lastData(questionApi.SubmitPratice)?.Answers).toEqual([
    { QuestionRecordId: single.id, Answer: 'B', Done: true },
    { QuestionRecordId: multiple.id, Answer: 'A;C;D', Done: true },
    { QuestionRecordId: blanks.id, Answer: '预；防;防消', Done: true },
    { QuestionRecordId: essay.id, IsMark: 1, Done: false },
  ])
  await expect(app.front).toContainText('正在判卷中')
  await expect(app.front).toContainText('本次答题获得 1 积分', { timeout: 10_000 })
  // Only the single choice is right, so one of four questions makes 25% and earns the one point.
  await expect(app.front).toContainText('25% 正确率')

  await app.tap('查看答卷')
  await app.tap('收藏')
  await app.expectToast('收藏成功')
  expect(demo.lastData(questionsCollectionApi.AddCollection)).toEqual({
    ModuleId: 360302,
    ProjectId: TEMPLATE_ID,
    QuestionRecordId: single.id,
  })
  await swipe(app, -150)
  await expectNumber(app, '2/4')
  // Of the chosen A, C and D, just D is marked as an error, so the mistake lies in that option.
  await expect(onScreen(app).locator('.option.error > button')).toHaveText(['D'])
  // The match has to be exact, because the label 已收藏 of a collected question contains 收藏 too.
  // Collecting the first question must not show on the second.
  await expect(app.front.getByRole('button', { name: '收藏', exact: true })).toBeVisible()
  await swipe(app, 150)
  await expect(app.front.getByRole('button', { name: '已收藏' })).toBeVisible()
})

test('a chosen answer is seen before the next question comes, unless the learner moves on', async ({
  app,
}) => {
  await app.open(PRACTICE, start(...pickQuestions({ baseTypes: ['SingleChoose'], count: 4 })))
  /** In one go, so that a busy machine leaves no time between the tap and what follows. */
  const chooseThen = (key?: string) =>
    onScreen(app).evaluate(async (question, pressed) => {
      const option = question.querySelector<HTMLElement>('[role=radio]')!
      option.click()
      if (pressed) document.body.dispatchEvent(new KeyboardEvent('keydown', { key: pressed, bubbles: true }))
      // One frame lets the page draw before the state is read. The result holds whether the option
      // is checked and whether the question has already left.
      await new Promise(requestAnimationFrame)
      return [option.ariaChecked, question.hasAttribute('inert')]
    }, key)

  expect(await chooseThen()).toEqual(['true', false])
  await expectNumber(app, '2/4')
  expect(await chooseThen('ArrowRight')).toEqual(['true', true])
  // Leaves time for the move that the choice itself had scheduled. If the key did not cancel it,
  // the number would go on to 4/4.
  await app.page.waitForTimeout(500)
  await expectNumber(app, '3/4')
})

test('a swipe made before the next question is noticed does not skip it', async ({ app }) => {
  await app.controlClock()
  await app.open(PRACTICE, start(...pickQuestions({ baseTypes: ['SingleChoose'], count: 4 })))
  // The clock can be paused only at a time still to come, hence the extra second. From here on,
  // timers run just as far as runFor lets them.
  await app.page.clock.pauseAt(await app.page.evaluate(() => Date.now() + 1000))
  await onScreen(app)
    .getByRole('radio')
    .first()
    .evaluate((option: HTMLElement) => option.click())
  await app.page.clock.runFor(200)
  await expectNumber(app, '2/4')
  // The question has only just changed, so this swipe was still meant for the one before. After
  // another 200 ms the same movement counts.
  await swipe(app, -150)
  await expectNumber(app, '2/4')
  await app.page.clock.runFor(200)
  await swipe(app, -150)
  await expectNumber(app, '3/4')
})

test('leaving asks first, and a failed hand-in keeps the answers', async ({ app, demo }) => {
  await app.open(PRACTICE, start(essay))
  await onScreen(app).getByRole('textbox').fill('先拔保险销')
  await app.back()
  await expect(app.dialog).toContainText('确认退出答题界面？')
  await app.tap('取消')

  // The server refuses the first hand-in. The page must stay, with the text still in it, because
  // the second hand-in sends that same text.
  demo.fail(questionApi.SubmitPratice, { refuse: '系统繁忙' })
  await handIn(app)
  await app.expectToast('系统繁忙')
  await app.expectPage(PRACTICE)
  // Keeps the request unanswered, so that the state while handing in can be looked at.
  const release = demo.hold(questionApi.SubmitPratice)
  await handIn(app)
  // What changed now would be lost.
  await expect(app.front.locator('.kv-question')).toHaveAttribute('inert')
  release()
  await app.expectPage('/pages/answer/judge/judge')
  expect(demo.lastData(questionApi.SubmitPratice)?.Answers).toMatchObject([{ Answer: '先拔保险销' }])
})

test('time-up closes the questions, and hands in as soon as the server can be reached', async ({
  app,
  demo,
}) => {
  await app.controlClock()
  await app.open('/pages/breakthrough/study/study', { pointId: levels[2]!.id, time: 60 })
  await expect(onScreen(app)).toBeVisible()
  // Every submission is dropped until recover is called, as if the network were gone.
  const recover = demo.fail(pointAnswerApi.SubmitPractice, 'drop', Infinity)
  await app.skip(MINUTE)
  await expect(app.front).toContainText('时间到，正在交卷')
  await expect(app.front.locator('.kv-question')).toHaveAttribute('inert')
  // Attempts within these six seconds still fail. After the recovery the next six are enough for
  // another one to get through, without a tap from the learner.
  await app.skip(6 * SECOND)
  recover()
  await app.skip(6 * SECOND)
  await app.expectPage('/pages/breakthrough/judge/judge')
})

test('a double tap answers one question only', async ({ app }) => {
  // Motion is switched on, because this test is about taps that land while a question is still
  // sliding in.
  await app.page.emulateMedia({ reducedMotion: 'no-preference' })
  await app.open(PRACTICE, start(...pickQuestions({ baseTypes: ['SingleChoose'], count: 3 })))
  // Slides that stand still just before their end, however slow the machine is.
  await app.page.addStyleTag({
    content: 'article { transition: none !important } .scroll { animation-play-state: paused !important }',
  })
  // The place of the option is measured on the first question and reused for raw taps after the
  // change, as a second tap of the finger would land there.
  const box = (await onScreen(app).locator('.option').first().boundingBox())!
  // The style pauses the first question's slide too, so it is finished by hand. The next question
  // has no such help and stays just short of its end.
  await onScreen(app)
    .locator('.scroll')
    .evaluate((page) => page.getAnimations().forEach((slide) => slide.finish()))
  await choose(app, 'A')
  await expectNumber(app, '2/3')
  // Tapped at 20, 50 and 80 pixels below the top of the old option, since the options of the next
  // question may lie at other heights. None of the taps may choose anything.
  for (const y of [0, 30, 60]) await app.page.touchscreen.tap(box.x + 100, box.y + 20 + y)
  await expectNumber(app, '2/3')
  await expect(onScreen(app).getByRole('radio', { checked: true })).toHaveCount(0)
})

test('a video attachment plays, and stops when a mouse swipes on', async ({ app }) => {
  const Files = diskFile(new URL('../demo/courses/videos/ventilation.webm', import.meta.url))
  // Copies the question before adding the video, so that the shared one stays as it is for the
  // other tests.
  await app.open(PRACTICE, start({ ...single, Question: { ...single.Question, Files } }, multiple))
  const video = app.front.locator('video')
  await expect(video).toBeVisible()
  // Browsers let a muted video play without a gesture of the user.
  await video.evaluate((player: HTMLVideoElement) => ((player.muted = true), player.play()))

  const { x, y } = (await onScreen(app).locator('.option').first().boundingBox())!
  // The drag begins and ends over an option, 250 pixels further left. It has to count as a swipe
  // and not also as a click, which the last check shows.
  await app.page.mouse.move(x + 300, y + 20)
  await app.page.mouse.down()
  await app.page.mouse.move(x + 50, y + 20, { steps: 5 })
  await app.page.mouse.up()
  await expectNumber(app, '2/2')
  await expect(video).toHaveJSProperty('paused', true)
  await expect(app.front.locator('.option.selected')).toHaveCount(0)
})

test('pinyin input goes on undisturbed, and pasting is refused', async ({ app }) => {
  await app.open(PRACTICE, start(blanks))
  const [first, second] = [
    onScreen(app).getByRole('textbox').first(),
    onScreen(app).getByRole('textbox').last(),
  ]
  await first.tap()
  // The DevTools protocol can send unfinished input, which ordinary key presses cannot. The
  // semicolon in the second step would be replaced if the field acted before the composition ends.
  const keyboard = await app.page.context().newCDPSession(app.page)
  for (const text of ['yu', 'yu;', 'yufang']) {
    await keyboard.send('Input.imeSetComposition', {
      text,
      selectionStart: text.length,
      selectionEnd: text.length,
    })
  }
  await keyboard.send('Input.insertText', { text: '预防' })
  await expect(first).toHaveValue('预防')

  // Copies the first blank, so that there is text to paste. With an empty clipboard the second
  // blank would stay empty anyway.
  await first.press('ControlOrMeta+a')
  await first.press('ControlOrMeta+c')
  await second.press('ControlOrMeta+v')
  await expect(second).toHaveValue('')
})

test('the guide shows once, and the settings take effect at once', async ({ app }) => {
  // Logs in again without the stored mark, so that the guide appears.
  await app.login()
  await app.launch(PRACTICE, { ...island, workId: OPEN_PRACTICE_ID })
  await app.front.getByText('左右滑动').tap()
  await app.tap('设置')
  await app.dialog.getByRole('switch').tap()
  await app.tap('大号')
  await app.tap('关闭')
  // With the switch off, a choice no longer moves on and the number stays at 1/16.
  await choose(app, 'A')
  await expect(onScreen(app).getByRole('radio').first()).toBeChecked()
  await expectNumber(app, '1/16')
  expect([await app.stored('answerSettting-switch'), await app.stored('answerSettting-fontSize')]).toEqual([
    false,
    36,
  ])

  await app.open(PRACTICE, { ...island, workId: OPEN_PRACTICE_ID })
  expect(await app.front.getByText('左右滑动').count()).toBe(0)
})

test('browsing goes on where it stopped, or at the last question of a shorter set', async ({ app }) => {
  const query = { ...island, project2Id: nodeIdOf('fire'), show: true }
  await app.open('/pages/answer/view/view', query)
  await swipe(app, -150)
  await expectNumber(app, '2/16')
  await app.open('/pages/answer/view/view', query)
  await app.expectToast('已为您跳转至上次浏览位置')
  await expectNumber(app, '2/16')

  // Position 99 lies beyond the 16 questions, so the page falls back to the last one, whose number
  // reads 16-2/16. Positions are kept by project and then by node.
  const positions = { [TEMPLATE_ID]: { [query.project2Id]: { value: 99 } } }
  await app.login('learner', { storage: { 'kv-answer-view-cache': positions } })
  await app.open('/pages/answer/view/view', query)
  await expectNumber(app, '16-2/16')
})

test('a wrong question answered right leaves the book, after a failure at the next solution', async ({
  app,
  demo,
}) => {
  const query = { ...island, project2Id: nodeIdOf('fire'), remove: true }
  // There are no mistakes yet, so the page reports that and leaves by itself.
  await app.launch('/pages/answer/wrong/wrong', query)
  await app.expectToast('暂无错题')
  await expect(app.front).not.toHaveAttribute('data-path', '/pages/answer/wrong/wrong')

  const missed = [single, multiple]
  works
    .create(account('learner'), spec(missed))
    .submit(missed.map(({ id }) => ({ QuestionRecordId: id, Answer: 'D' })))
  await app.open('/pages/answer/wrong/wrong', query)
  // The first removal fails without a word to the learner. It is tried again when the next
  // solution is shown, which is why the same id is requested twice.
  demo.fail(wrongApi.RemoveWrongQuestion)
  await choose(app, single.solution.Answer)
  await expect(onScreen(app)).toContainText('题目解析')
  await app.settle()
  await swipe(app, -150)
  // The second question is answered wrong and so stays in the book, alone, as the final 1/1 shows.
  await choose(app, 'D')
  await app.tap('查看答案')
  await app.settle()

  const removed = demo.requests(wrongApi.RemoveWrongQuestion).map(({ data }) => data.QuestionRecordId)
  expect(removed).toEqual([single.id, single.id])
  await app.open('/pages/answer/wrong/wrong', query)
  await expectNumber(app, '1/1')
})

test('an error report is sent only with its pictures, and succeeds only with an id', async ({
  app,
  demo,
}) => {
  await app.open('/pages/answer/result/result', { ...island, workId: PAST_PRACTICE_ID })
  await app.tap('纠错')
  await app.tap('答案有误')
  await app.front.getByRole('textbox').fill('应当选 A')
  await app.front.locator('.kv-image-uploader .add').tap()
  const chooser = app.page.waitForEvent('filechooser')
  await app.dialog.getByRole('button').first().tap()
  await (
    await chooser
  ).setFiles({ name: 'a.png', mimeType: 'image/png', buffer: await app.page.screenshot() })
  await expect(app.front.locator('.kv-image-uploader img')).toBeVisible()

  // With the picture not uploaded, the report must not go out either: no request is recorded.
  demo.fail(fileHandlers.upload)
  await app.tap('提交')
  await app.expectToast('上传失败')
  expect(demo.requests(feedbackApi.Add)).toEqual([])

  // The demo answers once without an id. The request itself succeeds, yet the app has to treat it
  // as a failure and let the learner send it again.
  demo.answer(feedbackApi.Add, {}, 1)
  await app.tap('提交')
  await app.expectToast('提交失败')

  await app.tap('提交')
  await app.expectPage('/pages/answer/result/result')
  const report = demo.lastData(feedbackApi.Add)!
  expect(report).toMatchObject({
    FeedbackTypeId: 3,
    ModuleId: 360302,
    CompanyId: account('learner').CompanyId,
  })
  // The files travel as JSON text in one field, so they are parsed before they are compared.
  expect(JSON.parse(report.QuestionFiles)).toMatchObject([{ source: 'server' }])
})

test('a picture comes although its first requests were lost', async ({ app, demo }) => {
  // Drops the first request on each of the two handlers that a picture depends on. The long
  // timeout below leaves room for the retries.
  demo.fail(fileHandlers.questionFile, 'drop')
  demo.fail(fileHandlers.download, 'drop')
  await app.launch(PRACTICE, start(pickQuestions().find(({ Question }) => Question.Title.includes('[!'))!))
  await expect(onScreen(app).locator('img')).toHaveJSProperty('naturalWidth', 240, { timeout: 15_000 })
})

test('a picture opens full screen without choosing its option, and a tap closes it', async ({ app }) => {
  await app.open(PRACTICE, start(pickQuestions().find(({ Question }) => Question.Options?.includes('[!'))!))
  // The picture lies inside an option, so the tap could also choose it. The check at the end makes
  // sure that neither opening nor closing did.
  await onScreen(app).locator('.kv-image-show').first().tap()
  await app.expectPage('/pages/answer/image/image')
  await app.front.locator('.area img').tap()
  await app.expectPage(PRACTICE)
  await expect(onScreen(app).getByRole('radio', { checked: true })).toHaveCount(0)
})
