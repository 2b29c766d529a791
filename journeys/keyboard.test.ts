/*
 * Plays journeys with the keyboard instead of touch, to show that each step can be reached and
 * that the focus can be seen when it matters. The helpers press Tab until the focused element has
 * the wanted name, then Enter, so a control that cannot take the focus fails the test with a list
 * of those that can. The second test checks the other side: who works by touch sees no outline
 * until the first Tab.
 */
import { attemptsOf, examIdOf, exams } from '../demo/exams'
import { DEMO_PASSWORD } from '../demo/frame'
import { account } from '../demo/stores'
import { expect, test, type App } from './harness'

/**
 * Bounds the search, since Tab goes round for ever when the name is not there.
 */
const MOST_STEPS = 150

/** Runs in the page: what a screen reader would call the element that has the focus. */
function focusedName() {
  const element = document.activeElement as HTMLInputElement
  // Tries the label, then the ARIA label, then the text. Using || also passes over an empty
  // string, so an unlabelled input falls through to the next source.
  const name = element.labels?.[0]?.innerText || element.ariaLabel || element.innerText
  // Badges count within the names of tiles and tabs.
  return (name ?? '').replace(/^\d+\+?|\n/g, '').trim()
}

/** Tabs on until the control of this name has the focus. */
async function reach({ page, settle }: App, name: string) {
  // A page still changing could move the focus or replace the control between two steps.
  await settle()
  const passed = []
  for (let step = 0; step < MOST_STEPS; step++) {
    await page.keyboard.press('Tab')
    const focused = await page.evaluate(focusedName)
    // Compares only the beginning, as an option's name goes on after its letter. Tab is pressed at
    // least once, so a control that already has the focus is found only after a full round.
    if (focused.startsWith(name)) return
    passed.push(focused)
  }
  throw new Error(`The keyboard does not reach "${name}", only ${[...new Set(passed)].join(' | ')}`)
}

async function press(app: App, name: string) {
  await reach(app, name)
  await app.page.keyboard.press('Enter')
}

test('from the login to a handed-in exam by the keyboard alone', async ({ app }) => {
  const exam = exams.get(examIdOf('quarterly'))
  await app.login(null, { storage: { 'kv-exam-guide-show': { value: true } } })
  await app.open('/pages/login/index/index')
  const { keyboard } = app.page

  await reach(app, '账号')
  await keyboard.type('learner')
  await reach(app, '密码')
  await keyboard.type(DEMO_PASSWORD)
  await keyboard.press('Enter')
  await expect(app.dialog).toBeVisible()
  await press(app, '同意')
  await app.expectPage('/pages/index/index')

  await press(app, '我的')
  await press(app, '在线考试')
  await press(app, '开始考试')
  await press(app, '确认无误')
  await app.expectPage('/pages/exam/study/study')
  await expect(app.page).toHaveTitle(/考试/)

  // An answer brings the next question, and the focus with it; the arrow keys turn back.
  const number = app.front.locator('article:not([inert]) .number')
  await expect(number).toContainText('1')
  await press(app, 'A')
  await expect(number).toContainText('2')
  await keyboard.press('ArrowLeft')
  await expect(number).toContainText('1')

  await press(app, '提交')
  await expect(app.dialog).toBeVisible()
  // Escape must close the dialog without handing in, so the exam can still be submitted by the
  // next two steps.
  await keyboard.press('Escape')
  await expect(app.dialog).toBeHidden()
  await press(app, '提交')
  await press(app, '确认提交')
  await app.expectPage('/pages/exam/judge/judge')
  // Going on to question 2 and back to 1 by the arrow must not count as answering, so exactly one
  // answer is stored.
  expect(attemptsOf(account('learner'), exam)[0]?.answers.size).toBe(1)
})

test('only who moves by the keyboard sees where the focus is', async ({ app }) => {
  const ring = () => app.page.evaluate(() => getComputedStyle(document.activeElement!).outlineStyle)
  await app.open('/pages/index/index')
  await app.tap('课程学习')
  await app.expectPage('/pages/courseLearning/course/course')
  await app.front.locator('.kv-search').tap()
  await app.front.getByRole('searchbox').fill('动火')
  // This Enter belongs to typing in a field reached by touch, so it must not switch the outline
  // on.
  await app.page.keyboard.press('Enter')
  await app.settle()
  await app.back()
  await app.back()
  await app.expectPage('/pages/index/index')
  expect(await ring()).toBe('none')
  await app.page.keyboard.press('Tab')
  expect(await ring()).toBe('solid')
})
