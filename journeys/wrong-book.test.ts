/*
 * Checks how questions leave the wrong book, by a right answer or by a swipe, and how its list
 * copes with a changed source order and a failed page. Before each test a past work with one
 * mistake is added for the learner, and its row is found by the start of the question's title. The
 * tests fail, hold or replace the demo's replies, then read its recorded requests to see what the
 * page asked for.
 */
import { fromNow, HOUR, MINUTE } from '../demo/frame'
import { account, pastWork, pickQuestions, works } from '../demo/stores'
import { wrongBookApi } from '../src/api/wrong-book'
import { expect, test, type App } from './harness'

const PAGE = '/pages/wrongBook/index/index'

/** A multiple choice whose right answer leaves an option out. */
const question = pickQuestions({ baseTypes: ['MultipleChoose'] }).find(
  ({ Question, solution }) => solution.Answer.split(';').length < Question.Options!.split(';').length,
)!
const right = question.solution.Answer.split(';')
/**
 * The first letter that is not right, and surely an option, as the answer leaves one out: with
 * options A to D and the answer A;C it is B.
 */
const extra = [...'ABCDE'].find((letter) => !right.includes(letter))!

const rows = (app: App) => app.front.locator('.kv-swipe-row')
const row = (app: App) => rows(app).filter({ hasText: question.Question.Title.slice(0, 12) })

test.beforeEach(async ({ app }) => {
  const spec = { module: 'DailyPractice', projectId: 'today', title: '每日答题', questions: [question] }
  // The newest mistake, also just after midnight: the demo has some of today, at 00:10.
  works.add(pastWork(account('learner'), spec, { at: fromNow(HOUR), wrong: 1 }))
  await app.login('learner', { storage: { 'kv-wrong-guide-show': { value: true } } })
})

test('only a final right answer takes a question out, and only when asked for', async ({ app, demo }) => {
  async function redo(letters: string[]) {
    await row(app).tap()
    // The letter gives the position of its checkbox: C has index 2, the third one.
    for (const letter of letters) await app.dialog.getByRole('checkbox').nth('ABCDE'.indexOf(letter)).tap()
    await app.tap('确认')
    await expect(app.dialog).toContainText('正确答案')
    await app.settle()
    await app.back()
    // The next round looks for its checkboxes in a dialog again, so this one must be gone first.
    await expect(app.dialog).toBeHidden()
  }

  await app.open(PAGE)
  expect(demo.lastData(wrongBookApi.GetMyWrong)).toEqual({
    ExcludeSub: null,
    Search: { ModuleId: null, QuestionTitle: '' },
    ModuleIds: [],
  })
  // The switch is still off, so the row has to stay: the later rounds tap it again.
  await redo(right)
  expect(demo.lastData(wrongBookApi.StartAnswer)).toEqual(question.QuestionBasicInfo)

  await app.tap('设置')
  await app.dialog.getByRole('switch').tap()
  await app.tap('关闭')
  await expect(app.dialog).toBeHidden()
  await redo([...right, extra])
  // Covers both rounds so far: the right answer before the switch was on, and the wrong one after
  // it.
  expect(demo.requests(wrongBookApi.Delete)).toEqual([])

  await redo(right)
  await expect(row(app)).toHaveCount(0)
  expect(demo.lastData(wrongBookApi.GetMyWrong)).toMatchObject({ ExcludeSub: true })
})

test('the chosen source outlasts a deletion that changes the order of the sources', async ({ app, demo }) => {
  const exams = { MoudleId: 340101, MoudleName: '理论考试', WrongNum: 1 }
  const practice = { MoudleId: 330101, MoudleName: '日常练习', WrongNum: 2 }
  demo.answer(wrongBookApi.GetWrongMoudleNum, {
    List: [exams, practice, { ...exams, MoudleId: 1, MoudleName: '其他' }],
  })
  await app.open(PAGE)
  await app.tap('全部来源')
  await app.page.getByText('日常练习').last().tap()
  await app.page.getByRole('button', { name: '确定' }).tap()
  await expect.poll(() => demo.lastData(wrongBookApi.GetMyWrong)).toMatchObject({ ModuleIds: [330101] })
  await app.settle()

  // The chosen source moves from index 1 to 0. A choice kept by position would now ask for 340101
  // instead of 330101.
  demo.answer(wrongBookApi.GetWrongMoudleNum, { List: [practice, exams] })
  await app.drag(row(app), { x: -150, rest: true })
  await row(app).getByRole('button', { name: '删除' }).tap()
  await app.expectToast('删除成功')
  await app.settle()
  await expect(row(app)).toHaveCount(0)
  // Makes sure that the sources were fetched again, as otherwise the check below would prove
  // nothing about the new order.
  expect(demo.requests(wrongBookApi.GetWrongMoudleNum)).toHaveLength(3)
  expect(demo.lastData(wrongBookApi.GetMyWrong)).toMatchObject({ ModuleIds: [330101] })
})

test('a failed page is asked for again', async ({ app, demo }) => {
  const pages = () => demo.requests(wrongBookApi.GetMyWrong).map(({ page }) => page?.CurrentPageIndex)
  await app.open(PAGE)
  // Set only after opening, so that the first page loads and a later one fails.
  demo.fail(wrongBookApi.GetMyWrong)
  // Going back to the first row moves the end of the list away, so that each try brings it into
  // view anew. The short timeout leaves room for many tries; an eleventh row ends them.
  await expect(async () => {
    await rows(app).first().scrollIntoViewIfNeeded()
    await app.front.locator('.kv-load-more').scrollIntoViewIfNeeded()
    await expect(rows(app).nth(10)).toBeAttached({ timeout: 500 })
  }).toPass()
  // Page 1 is asked for twice, rather than page 2 after the failure.
  expect(pages().slice(0, 3)).toEqual([0, 1, 1])
})

test('two questions are taken out side by side, and each once', async ({ app, demo }) => {
  const others = pickQuestions({ baseTypes: ['SingleChoose'], count: 2 })
  const spec = { module: 'DailyPractice', projectId: 'today', title: '每日答题', questions: others }
  works.add(pastWork(account('learner'), spec, { at: fromNow(MINUTE), wrong: 2 }))
  await app.open(PAGE)
  const releases = [demo.hold(wrongBookApi.Delete), demo.hold(wrongBookApi.Delete)]
  // Both replies are held, so the third round meets the first row while its deletion is still
  // under way, and must not send another.
  for (const index of [0, 1, 0]) {
    await app.drag(rows(app).nth(index), { x: -200 })
    await rows(app).nth(index).getByRole('button', { name: '删除' }).tap()
  }
  for (const release of releases) release()
  await app.settle()
  const deleted = demo.requests(wrongBookApi.Delete).map(({ data }) => data.Id)
  // The length rules out a third request, the set's size a repeated Id.
  expect([deleted.length, new Set(deleted).size]).toEqual([2, 2])
})
