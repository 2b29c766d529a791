/*
 * Plays battles against a second browser, the computer or nobody, and practices alone. The demo
 * keeps each battle as a group in `groups`, which the tests read for solutions or fill with a
 * group of their own before opening the battle page. Time is moved with moveClock, or with
 * app.skip and app.pass once app.controlClock has been called. Requests to EndJoin serve as
 * evidence of whether a learner left the queue.
 */
import { MINUTE, moveClock, SECOND } from '../demo/frame/clock'
import { Group, groups } from '../demo/pk/group'
import { setPkComputer } from '../demo/pk/lobby'
import { account, pickQuestions } from '../demo/stores'
import { pkApi } from '../src/api/pk'
import { expect, test, type App } from './harness'

const HOME = '/pages/userPk/index/index'
const MATCH = '/pages/userPk/random/match'
const BATTLE = '/pages/userPk/random/compete'
const PICTURE = '/pages/answer/image/image'
const RESULT = '/pages/userPk/random/result'

/**
 * Waits for the question's number first (index 0 shows "1 /5"), or the taps could land on the
 * question before. A letter becomes a position, C being 2; no letters submits an empty answer.
 */
async function answer(app: App, index: number, letters: string[]) {
  await expect(app.front.locator('.number')).toHaveText(`${index + 1} /5`)
  for (const letter of letters) {
    await app.front.locator('.option > button').nth('ABCDEF'.indexOf(letter)).tap()
  }
  await app.tap('提交本题答案')
}

async function seekRival(app: App) {
  await app.open(HOME)
  await app.tap(/随机对战/)
  // Either text will do, since a rival may be found before this check runs.
  await expect(app.front.getByRole('status')).toContainText(/等待对手|匹配成功/)
}

test('two learners meet, battle, and see the same outcome from their own sides', async ({
  app,
  otherApp,
  demo,
}) => {
  test.slow()
  // Without the computer, the second learner is the one who can fill the place.
  setPkComputer(false)
  await otherApp.login('learner2')
  await Promise.all([seekRival(app), seekRival(otherApp)])
  await Promise.all([app.expectPage(BATTLE), otherApp.expectPage(BATTLE)])

  for (const [index, { solution }] of groups.all()[0]!.questions.entries()) {
    // Reversed, so "A;C" is tapped as C, then A: the order of choosing must not affect the mark.
    await answer(app, index, solution.Answer.split(';').reverse())
    await expect(app.front.getByRole('status')).toHaveText('等待对手作答中…')
    if (!index) await expect(otherApp.front.getByRole('status')).toHaveText('对手已作答，请抓紧答题!')
    // The right option stays hidden from whoever answered first until the rival has answered too.
    await expect(app.front.locator('.option.right')).toHaveCount(0)
    await answer(otherApp, index, [])
    await expect(otherApp.front.locator('.lost .missed').first()).toBeVisible()
    // Passes the pause after both answers; the next round then waits for the new number, and the
    // fifth leads to the result.
    moveClock(2 * SECOND)
  }

  await Promise.all([app.expectPage(RESULT), otherApp.expectPage(RESULT)])
  await expect(app.front.locator('.gains')).toHaveText(/战力值 \+100\s*积分 \+2/)
  // A plain string must equal the whole text, so this also proves that the loser gets no 积分 line.
  await expect(otherApp.front.locator('.gains')).toHaveText('战力值 -50')
  expect(demo.requests(pkApi.EndJoin)).toEqual([])

  await app.tap('查看答卷')
  await expect(app.front.getByText('对方答案：').first()).toBeVisible()
  await app.back()
  await app.tap('关闭')
  await app.expectPage(HOME)
  await expect(app.front.getByText('今日剩余：9次')).toBeAttached()
})

test('a match that finds nobody offers another try, and leaves the queue', async ({ app, demo }) => {
  test.slow()
  setPkComputer(false)
  await app.controlClock()
  await seekRival(app)
  const status = app.front.getByRole('status')
  // Steps of one second let the page send its repeated joins along the way; 61 fit one at the
  // start and one for each of sixty seconds.
  while ((await status.textContent()) !== '匹配失败') await app.skip(SECOND)
  expect(demo.requests(pkApi.JoinPk)).toHaveLength(61)
  await expect.poll(() => demo.requests(pkApi.EndJoin)).toHaveLength(1)

  await app.tap('重新匹配')
  await expect(status).toContainText('等待对手')
  await app.back()
  await app.expectPage(HOME)
  // The first came from the failed match, the second from going back during the new one.
  await expect.poll(() => demo.requests(pkApi.EndJoin)).toHaveLength(2)
})

test('leaving after the computer has stepped in does not replace the page below', async ({ app, demo }) => {
  await app.controlClock()
  await seekRival(app)
  // Holds the rival's details, so the match is announced but cannot finish loading before the
  // learner leaves.
  const release = demo.hold(pkApi.GetGroupUser)
  while ((await app.front.getByRole('status').textContent()) !== '匹配成功') await app.skip(SECOND)
  await app.expectPage(MATCH)
  await app.tap('返回')
  await app.expectPage(HOME)
  release()
  await app.settle()
  // Gives a delayed jump to the battle time to fire; it would replace the home page here.
  await app.pass(3 * SECOND)
  await app.expectPage(HOME)
})

test('a slow look at the rival does not keep the learner out of the battle', async ({ app, demo }) => {
  await seekRival(app)
  // Never released: the battle has to open without this reply.
  demo.hold(pkApi.GetGroupUser)
  await app.expectPage(BATTLE)
})

test('a rival who never arrives leads to the result', async ({ app }) => {
  // The second learner belongs to the group, but no browser opens the battle for them.
  const group = groups.add(new Group([account('learner'), account('learner2')]))
  await app.open(BATTLE, { groupId: group.id })
  moveClock(MINUTE)
  await app.expectPage(RESULT)
  await expect(app.front.getByText('未准备')).toBeVisible()
})

test('a battle outlives failed requests, and its end waits for an enlarged picture', async ({
  app,
  demo,
}) => {
  const group = groups.add(new Group([account('learner')], account('learner2')))
  // Needs a question whose title holds a picture, so that the stem has a button to enlarge it. It
  // is put in place before the page loads the group.
  group.questions[0] = pickQuestions({ count: 80 }).find(({ Question }) => Question.Title.includes('[!'))!
  demo.fail(pkApi.GetCurrentState, 'drop', 2)
  await app.controlClock()
  await app.launch(BATTLE, { groupId: group.id })
  await app.front.locator('.stem button').tap()
  await app.expectPage(PICTURE)
  await app.skip(3 * MINUTE)
  // The battle is over on the demo's side first; the settling and the extra second then give the
  // page its chance to move on, which it must not take while the picture is open.
  await expect.poll(() => group.status).toBe('End')
  await app.settle()
  await app.pass(SECOND)
  await app.expectPage(PICTURE)
  await app.back()
  await app.expectPage(RESULT)
})

test('closing the tab while matching leaves the queue', async ({ app, demo }) => {
  setPkComputer(false)
  await seekRival(app)
  // Unloads the whole app, so the request has to get out while the page is going away.
  await app.page.goto('about:blank')
  await expect.poll(() => demo.requests(pkApi.EndJoin)).toHaveLength(1)
})

test('matching begins although its opening animation cannot play', async ({ app }) => {
  await app.page.route('**/cloud.svga*', (route) => route.fulfill({ body: 'broken' }))
  await seekRival(app)
})

test('a practice ends in its rate and a review without a rival', async ({ app }) => {
  await app.open('/pages/userPk/practice/practice')
  await answer(app, 0, groups.all()[0]!.questions[0]!.solution.Answer.split(';'))
  await expect(app.front.getByText('答对 1')).toBeVisible()
  // Lets the remaining questions run out unanswered: one right of five gives 20.00%.
  moveClock(2 * MINUTE)
  await expect(app.front.getByText('20.00%')).toBeVisible()
  await app.tap('查看答卷')
  await expect(app.front.getByText('我的用时：').first()).toBeVisible()
  await expect(app.front.getByText('对方答案：')).toHaveCount(0)
})

test('an invalid practice leads back one page, also when the learner is quicker', async ({ app, demo }) => {
  await app.controlClock()
  await app.open(HOME)
  demo.answer(pkApi.GetCurrentState, { Status: 'Error', CurrentIndex: 0, Seconds: 0 })
  await app.tap(/练习模式/)
  await app.expectToast('pk无效')
  // The learner goes back before the page does so itself. If its own step back still ran in the
  // next three seconds, it would leave the home page as well.
  await app.back()
  await app.pass(3 * SECOND)
  await app.expectPage(HOME)
  expect(demo.requests(pkApi.EndJoin)).toHaveLength(1)
})
