/*
 * Follows a learner through the question banks: practising, choosing how many questions, filtering
 * and searching the list, and browsing. A bank is found by its name on a card, and the options
 * come from the dialog that its button opens. What was chosen is then checked against the last
 * request the demo server received, or against its stores. Each test starts logged in as
 * `learner`, with the guide flag already in storage.
 */
import { bankId } from '../demo/banks'
import { DAY, SECOND, timeOf } from '../demo/frame'
import { account, isCollected, setUISetting, works } from '../demo/stores'
import { questionBankApi } from '../src/api/banks'
import { expect, test, type App } from './harness'

const LIST = '/pages/questionBank/index/index'

/**
 * `hasText` matches part of the text, so a short name can fit several cards. Cards that aren't
 * visible are skipped, and the last of the rest is taken.
 */
const card = (app: App, name: string) => app.front.locator('.kv-card:visible', { hasText: name }).last()
const act = (app: App, name: string, action: string) =>
  card(app, name).getByRole('button', { name: action }).tap()
const choices = (app: App, group: string) =>
  app.dialog.getByRole('group', { name: group }).getByRole('button')

test.beforeEach(({ app }) => app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } }))

test('practising the wrong questions until none is left', async ({ app, demo }) => {
  // Needed for the five seconds that are passed on the judge page.
  await app.controlClock()
  await app.open(LIST)
  await act(app, '特殊作业', '错题复习')
  await expect(choices(app, '题目状态')).toHaveText(['全部 (2)', '答错 (2)'])
  await app.tap('确定')

  await app.expectPage('/pages/questionBank/study/study', { bankId: bankId('operations') })
  // `toEqual` pins the whole request. The untouched number goes out as the string '2', while a
  // number tapped in the dialog is sent as a number, as the next test shows with 10.
  expect(demo.lastData(questionBankApi.CreatPractice)).toEqual({
    QuestionBankId: bankId('operations'),
    Number: '2',
    QuestionType: null,
    Difficult: null,
    LastState: 'Wrong',
    Keyword: [],
  })
  // The right answers are read from the demo's store, by the work id in the address of the study
  // page.
  const { questions } = works.get(String(app.query().workId)).spec
  // Other questions may be in the document at the same time, but they are inert.
  const onScreen = app.front.locator('article:not([inert])')
  // Nothing is tapped to move on: answering 1/2 must bring up 2/2, and the check of the number
  // waits for it.
  for (const number of ['1/2', '2/2']) {
    await expect(onScreen.locator('.number')).toHaveText(number)
    const text = await onScreen.innerText()
    // Found by the first ten characters of its title, so the order of the stored questions doesn't
    // matter.
    const { solution } = questions.find(({ Question }) => text.includes(Question.Title.slice(0, 10)))!
    // The letter becomes a position: 'C' gives 2, the third option. This holds for single letters
    // from A to D.
    await onScreen.getByRole('radio').nth('ABCD'.indexOf(solution.Answer)).tap()
  }
  await app.tap('提交')
  await app.tap('确认提交')

  await app.expectPage('/pages/questionBank/judge/judge')
  await app.pass(5 * SECOND)
  await expect(app.front).toContainText(/本次答题获得\s*2\s*积分/)
  await app.front.locator('.kv-bar-container .kv-button').last().tap()
  await app.expectPage('/pages/questionBank/result/result')
  await app.back()
  await app.tap('关闭')

  await app.expectPage(LIST)
  await app.settle()
  // Both wrong questions have now been answered right, so the same button finds nothing to
  // practise.
  await act(app, '特殊作业', '错题复习')
  await app.expectToast('暂无错题')
})

test('choosing questions: counts follow the choices, and the number stays within them', async ({
  app,
  demo,
}) => {
  await app.open(LIST)
  await act(app, '应知应会', '开始练习')
  // The three states add up to the whole: 40 + 12 + 18 = 70.
  await expect(choices(app, '题目状态')).toHaveText(['全部 (70)', '未作答 (40)', '答错 (12)', '答对 (18)'])
  await app.tap('50')
  await app.tap('答错 (12)')
  // Only 12 questions were answered wrong, so the 50 chosen before is no longer on offer, and the
  // total takes its place after 10. The states themselves stay listed, or the learner couldn't
  // change the choice.
  await expect(choices(app, '题目数量')).toHaveText(['10', '12'])
  await expect(choices(app, '题目状态')).toHaveCount(4)

  // One above the limit of 12.
  await app.dialog.getByRole('textbox').fill('13')
  await app.tap('确定')
  await app.expectToast('请确保题目数量在 1-12 之间')

  demo.fail(questionBankApi.GetQuestionStatistics, 500, 2)
  await app.tap('12')
  await app.tap('确定')
  await app.expectToast('发生了其它错误')

  // The learner confirms while the counts are still on their way. The practice has to start once
  // they arrive, with the 10 that was tapped.
  const release = demo.hold(questionBankApi.GetQuestionStatistics)
  await app.tap('10')
  await app.tap('确定')
  release()
  await app.expectPage('/pages/questionBank/study/study')
  expect(demo.lastData(questionBankApi.CreatPractice)).toMatchObject({ Number: 10, LastState: 'Wrong' })
})

test('the list pages, filters by time, collects and searches', async ({ app, demo }) => {
  setUISetting('questionbank', 'identification')
  await app.open(LIST)
  expect(demo.requests(questionBankApi.GetList)[0]?.page).toEqual({ PageSize: 9, CurrentPageIndex: 0 })
  await expect(card(app, '应知应会')).toContainText('共 70 题 · 版权所有')

  await act(app, '特殊作业', '收藏')
  await expect(card(app, '特殊作业')).toContainText('已收藏')
  // Checked in the store as well, because the card could change without the server knowing.
  expect(isCollected(account('learner'), bankId('operations'))).toBe(true)

  await app.front.locator('.kv-load-more').scrollIntoViewIfNeeded()
  await expect(app.front.locator('.kv-back-top')).toBeInViewport()
  await act(app, '简答题汇编', '开始练习')
  await app.expectToast('题库中没有题目')

  await app.front.locator('.filter-button').last().tap()
  await app.tap('一周内')
  await app.tap('确定')
  await expect(app.front.locator('.kv-card')).toHaveCount(3)
  const { Start = '', End = '' } = demo.lastData(questionBankApi.GetList)?.CreateTimeRange ?? {}
  // Start is the later end of the range, so the difference is +7 days; rounding absorbs a part of
  // a day.
  expect(Math.round((timeOf(Start) - timeOf(End)) / DAY)).toBe(7)

  await app.tap(/搜一搜/)
  await app.page.keyboard.type('精练')
  await app.page.keyboard.press('Enter')
  await expect.poll(() => demo.lastData(questionBankApi.GetList)?.Search.Name).toBe('精练')
  // The request alone doesn't mean that its results are on screen, so the list settles before a
  // card is tapped.
  await app.settle()
  await act(app, '考前精练', '立即购买')
  await expect(app.dialog).toContainText('¥19.90 / 365天')
})

test('browsing remembers how answers are shown, and a bank that is not bought is refused', async ({
  app,
}) => {
  await app.open(LIST)
  await act(app, '特殊作业', '题库浏览')
  await app.tap('答题后显示答案')
  await app.tap('确定')
  // Showing answers after answering is passed on as `show: false`.
  await app.expectPage('/pages/questionBank/view/view', { bankId: bankId('operations'), show: false })
  await app.back()
  await act(app, '应知应会', '题库浏览')
  // Another bank's dialog has the choice too, so it isn't remembered per bank.
  await expect(app.dialog.getByRole('radio', { name: '答题后显示答案' })).toBeChecked()

  // Opened by its address, past the list, so the refusal has to come from this page.
  await app.open('/pages/questionBank/view/view', { bankId: bankId('engineer'), show: true })
  await app.expectToast('当前题库你无权访问')
})

test('a bank found by the search of the home page is practised at the first tap', async ({ app }) => {
  await app.open('/pages/index/index')
  await app.front.locator('.kv-search').tap()
  await app.page.keyboard.type('特殊作业安全管理题库')
  await app.page.keyboard.press('Enter')
  // Unlike in the list test, nothing settles before this tap: it lands as soon as the card is
  // there and must still open the dialog.
  await act(app, '特殊作业安全管理题库', '错题复习')
  await expect(choices(app, '题目状态')).toHaveText(['全部 (2)', '答错 (2)'])
  await app.tap('确定')
  await app.expectPage('/pages/questionBank/study/study', { bankId: bankId('operations') })
})
