/*
 * Checks what a quick second tap does when the first has changed the page: it must not reach a
 * control that has newly appeared, yet must count on one that stays. doubleTap sends raw touch
 * events to the browser, and the tests then look at the page and the requests for any effect of
 * the second tap.
 */
import type { Locator } from '@playwright/test'
import { examIdOf } from '../demo/exams'
import { shareId } from '../demo/experience'
import { theoryExamApi } from '../src/api/exams'
import { experienceShareApi } from '../src/api/experience'
import { expect, test, type App, type Demo } from './harness'
import { GUIDE_SEEN } from './helpers/practiceSteps'

const button = (within: Locator, name: string) => within.getByRole('button', { name, exact: true })

/** Two taps that carry their own times, as a phone's do: a busy machine cannot draw them apart. */
async function doubleTap(control: Locator, gap: number, between?: () => Promise<unknown>) {
  // A trial waits until the control can be tapped but does not tap it, so the box is measured on a
  // control that is ready.
  await control.tap({ trial: true })
  const { x, y, width, height } = (await control.boundingBox())!
  const session = await control.page().context().newCDPSession(control.page())
  const start = Date.now()
  for (const second of [0, 1]) {
    // Nothing is awaited before the first tap. A between callback takes the place of the pause,
    // while the timestamp still says that only gap milliseconds have passed.
    if (second) await (between?.() ?? control.page().waitForTimeout(gap))
    // The protocol takes seconds: a gap of 135 puts the second tap 0.135 after the first.
    const timestamp = (start + second * gap) / 1000
    const touchPoints = [{ x: x + width / 2 + second * 6, y: y + height / 2 }]
    await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints, timestamp })
    await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp })
  }
}

async function sit(app: App, demo: Demo) {
  const examId = examIdOf('quarterly')
  const { WorkId: workId } = await demo.call(theoryExamApi.startExam, { ExamId: examId })
  await app.login('learner', { storage: GUIDE_SEEN })
  await app.open('/pages/exam/study/study', { examId, workId, moduleId: 340101 })
}

for (const [reducedMotion, gap] of [
  ['reduce', 135],
  ['no-preference', 400],
] as const) {
  test(`two taps ${gap} ms apart neither hand in a paper nor close its result`, async ({
    app,
    demo,
    page,
  }) => {
    await page.emulateMedia({ reducedMotion })
    await sit(app, demo)
    await doubleTap(button(app.front, '提交'), gap)
    await app.settle()
    expect(demo.requests(theoryExamApi.SubmitExam)).toEqual([])

    // The second tap is sent only once the result's 关闭 button is there to be hit; the page must
    // still be the result afterwards.
    await doubleTap(button(app.dialog, '确认提交'), gap, () => button(app.front, '关闭').waitFor())
    await app.settle()
    await app.expectPage('/pages/exam/judge/judge')
  })
}

test('a button that takes another’s place ignores the second tap', async ({ app, demo }) => {
  await app.open('/pages/experience/operate/operate', { id: shareId('scaffold') })
  await doubleTap(button(app.front, '下一步'), 200)
  await app.settle()
  await expect(button(app.front, '发布')).toBeVisible()
  await expect(app.toast).toBeHidden()
  expect(demo.requests(experienceShareApi.Add)).toEqual([])
})

test('a control that stays takes every tap', async ({ app }) => {
  await app.login(null)
  await app.launch()
  const agreed = app.front.getByRole('checkbox', { name: /我已阅读/ })
  // Waiting for the tick proves that the first tap has worked, so the empty box at the end can
  // only come from the second.
  await doubleTap(agreed, 120, () => expect(agreed).toBeChecked())
  await expect(agreed).not.toBeChecked()
})
