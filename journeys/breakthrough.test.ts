/*
 * Plays levels from the board through the study page to the judge page, and checks what each run
 * does to points, chances and locks. The tests address levels by position, and position 2 on the
 * board is `levels[2]` in the demo data. The clock is under control from the start, so a level of
 * three minutes can run out at once. Requests recorded by `demo` show whether a level was started,
 * handed in or credited.
 */
import { levels } from '../demo/breakthrough'
import { MINUTE, SECOND } from '../demo/frame'
import { day, moveClock, now, timeOf } from '../demo/frame/clock'
import { pointAnswerApi, pointAnswerConfigApi } from '../src/api/breakthrough'
import { studyTaskApi } from '../src/api/points'
import { expect, test, type App } from './harness'
import {
  answerAll,
  expectFields,
  expectReviewFiled,
  GUIDE_SEEN,
  handIn,
  questionOnScreen,
} from './helpers/practiceSteps'

const BOARD = '/pages/breakthrough/index/index'
const JUDGE = '/pages/breakthrough/judge/judge'

const card = (app: App, index: number) => app.front.getByRole('listitem').nth(index)
const press = (app: App, index: number, name: string) => card(app, index).getByRole('button', { name }).tap()

test.beforeEach(async ({ app }) => {
  // Chances are counted by the day, so no level may end on the next.
  moveClock(timeOf(day(0, '12:00')) - now())
  await app.login('learner', { storage: GUIDE_SEEN })
  // The tests below move time with `skip`, `pass`, `setDate` and `sleep`, which count on this.
  await app.controlClock()
})

test('passing a level earns points and unlocks the next', async ({ app, demo }) => {
  await app.open(BOARD)
  // Checked before playing, so that the unlocked card at the end shows a change.
  await expect(card(app, 3)).toContainText('本关卡未解锁')
  await press(app, 2, '开始闯关')
  await answerAll(app, 2)
  await handIn(app, JUDGE)
  await expect(app.front.getByRole('heading', { name: '已通关' })).toBeVisible()
  await expect(app.front.getByRole('status')).toHaveText('本次答题获得 5 积分')
  expect(demo.lastData(pointAnswerApi.ToStartAnswer)).toEqual({ IsExercise: false, PointId: levels[2]!.id })
  const { WorkId } = expectFields(
    demo.lastData(pointAnswerApi.SubmitPractice),
    'WorkId',
    'Answers',
    'UseSecond',
  )
  // The judge page has to ask about the very work that was handed in.
  expect(demo.lastData(pointAnswerApi.GetJudgeState)).toEqual({ WorkId })
  await expectReviewFiled(app, demo, { ProjectId: levels[2]!.id, report: 330101, collect: 1 })

  await app.tap('关闭')
  await expect(card(app, 2).getByRole('button', { name: '已通关' })).toBeDisabled()
  await expect(card(app, 3)).not.toContainText('本关卡未解锁')
  await expect(card(app, 3).locator('.sliding')).toBeVisible()
})

test('when the time runs out the level is handed in once, failed, and costs a chance', async ({
  app,
  demo,
}) => {
  await app.open(BOARD)
  await press(app, 2, '开始闯关')
  await expect(questionOnScreen(app)).toBeVisible()
  // The whole length of the level: 3 × 60 = 180 seconds, the same number the judge page and the
  // request carry.
  await app.skip(3 * MINUTE)
  await app.expectPage(JUDGE, { time: 180 })
  await app.skip(MINUTE)
  // Questions left unanswered count as wrong, hence 0 right and 8 wrong.
  await expect(app.front.locator('.kv-figure')).toHaveText([/^0\s*正确/, /^8\s*错误/, /3分0秒/])
  await expect(app.front.getByRole('heading', { name: '未通关' })).toBeVisible()
  // Matching against an array checks its length too, so a second hand-in during the extra minute
  // would fail here.
  expect(demo.requests(pointAnswerApi.SubmitPractice)).toMatchObject([{ data: { UseSecond: 180 } }])

  await app.tap('关闭')
  await expect(card(app, 2)).toContainText('剩1次机会')
})

test('the date neither shortens nor lengthens a level, and a sleep counts', async ({ app }) => {
  const timer = app.front.getByRole('timer')
  await app.open(BOARD)
  await press(app, 2, '开始闯关')
  await expect(questionOnScreen(app)).toBeVisible()
  await app.settle()
  // One shift is longer than the level, the other goes back. A countdown taken from the date would
  // end or grow, but only 2 seconds pass each time, so the timer stays within 00:02.
  for (const shift of [61 * MINUTE, -180 * MINUTE]) {
    await app.setDate(shift)
    await app.pass(2 * SECOND)
    await expect(timer).toHaveText(/^00:02:/)
  }
  // With the seconds passed above this exceeds the limit, yet the time reported stops at 180.
  await app.sleep(3 * MINUTE)
  await app.expectPage(JUDGE, { time: 180 })
})

test('the daily cap stops a start but not a practice, which asks for no points', async ({ app, demo }) => {
  // A cap of 1 leaves no start for today, though this test hasn't played yet.
  demo.answer(pointAnswerConfigApi.GetPointAnswerConfig, { MaxPointAnswerTimesDaily: 1 })
  await app.open(BOARD)
  await press(app, 2, '开始闯关')
  await app.expectToast('今天的闯关次数已用尽，请明天再来吧！')
  await press(app, 2, '闯关练习')
  await expect(questionOnScreen(app)).toBeVisible()
  await handIn(app, JUDGE)
  await expect(app.front.getByRole('status')).toHaveText('本次闯关为练习模式，不计算积分')
  await app.tap('查看答卷')
  await app.expectPage('/pages/breakthrough/result/result', { pointId: levels[2]!.id })
  expect(demo.requests(studyTaskApi.GetRecordIntegral)).toEqual([])
})

test('a level that is left while it starts costs a chance, and the board tells so', async ({ app, demo }) => {
  await app.open(BOARD)
  await expect(card(app, 2)).toContainText('剩2次机会')
  const release = demo.hold(pointAnswerApi.ToStartAnswer)
  await press(app, 2, '开始闯关')
  await app.expectPage('/pages/breakthrough/study/study')
  // Goes back through the browser's history while the start is unanswered; the page asks first,
  // and 确定 confirms.
  await app.page.evaluate(() => history.back())
  await app.tap('确定')
  await app.expectPage(BOARD)
  // The start succeeds only after the learner is back on the board, which must still go from 2
  // chances to 1.
  release()
  await expect(card(app, 2)).toContainText('剩1次机会')
})

test('a refused start tells why and returns to the board', async ({ app, demo }) => {
  demo.fail(pointAnswerApi.ToStartAnswer, { refuse: '闯关活动已结束' })
  await app.open(BOARD)
  await press(app, 2, '开始闯关')
  await app.expectToast('闯关活动已结束')
  // The study page must not stay open without a level to play.
  await app.expectPage(BOARD)
})
