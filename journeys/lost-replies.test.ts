/*
 * These journeys break the line between app and demo server in the middle of a write, then check
 * that nothing is made twice and that no failure is told as a success. CASES holds a recipe for
 * each write that makes something, and the loop below it turns them into tests by counting before
 * the sending, after it and after a second try. EDITS covers changes that add no record, so a
 * stored value is compared there instead. The remaining tests reuse the feedback recipe, and
 * follow a practice whose hand-in is first dropped and then refused. Counts come straight from the
 * demo's stores, so a broken line does not disturb them.
 */
import { articleId, articles } from '../demo/articles'
import { bankId } from '../demo/banks'
import { classId } from '../demo/classes'
import { handIns, taskId } from '../demo/classes/classwork'
import { enrolments } from '../demo/classes/model'
import { assessmentId, writtenEvaluations } from '../demo/evaluations'
import { attemptsOf, examIdOf, exams, pastAttemptId } from '../demo/exams'
import { shareId, shares } from '../demo/experience'
import { comments } from '../demo/experience/shares'
import { expertId, expertQuestionId } from '../demo/experts'
import { questions } from '../demo/experts/desk'
import { feedbacks } from '../demo/feedback'
import { idOf, MINUTE } from '../demo/frame'
import { moveClock } from '../demo/frame/clock'
import { orders } from '../demo/purchase/orders'
import { surveyId } from '../demo/questionnaires'
import { responses } from '../demo/questionnaires/responses'
import { addresses } from '../demo/shop/addresses'
import { goods, goodsId, gradeId } from '../demo/shop/catalogue'
import { account, pickQuestions, works } from '../demo/stores'
import { topicId } from '../demo/topics'
import { articleApi } from '../src/api/articles'
import { questionBankApi } from '../src/api/banks'
import { trainingClassApi } from '../src/api/classes'
import { cyclePracticeApi } from '../src/api/cycle-practice'
import type { Endpoint } from '../src/api/endpoint'
import { assessmentApi } from '../src/api/evaluations'
import { theoryExamApi } from '../src/api/exams'
import { experienceShareApi } from '../src/api/experience'
import { expertApi } from '../src/api/experts'
import { feedbackApi } from '../src/api/feedback'
import { orderApi } from '../src/api/purchase'
import { surveyApi } from '../src/api/questionnaires'
import { peopleAddressApi, prizeStudentApi } from '../src/api/shop'
import { type App, type Demo, expect, test } from './harness'
import { addPicture } from './helpers/pictures'
import { earn } from './helpers/points'

interface CostlyWrite {
  /**
   * Only the path is needed: the loop hands it to demo.fail to name the request whose reply gets
   * lost.
   */
  endpoint: Pick<Endpoint, 'path'>
  /** Opens the page and fills in what is to be sent. */
  prepare(app: App, demo: Demo): Promise<unknown>
  /** The buttons that send it, one after the other. */
  send: (string | RegExp)[]
  /** How many the server has of what it makes. */
  count(): number
}

/**
 * Counts over all accounts, so the result is only good for comparing with an earlier count, not
 * with a fixed number.
 */
const worksOf = (module: string) => works.filter(({ spec }) => spec.module === module).length

const write = (app: App, name: string | RegExp, text: string) =>
  app.front.getByRole('textbox', { name }).fill(text)
/**
 * Puts the same text into each text box of the front page. The list from all() is taken at once
 * without waiting, so the page must already be drawn, or boxes are missed.
 */
const writeAll = async (app: App, text: string) => {
  for (const box of await app.front.getByRole('textbox').all()) await box.fill(text)
}

/**
 * The keys become test titles, and 'a feedback' is also looked up by two later tests, so renaming
 * it breaks them. Every count here has to rise by exactly one for one successful send.
 */
const CASES: Record<string, CostlyWrite> = {
  'an article': {
    endpoint: articleApi.SaveArticle,
    async prepare(app) {
      await app.open('/pages/article/edit/edit')
      await write(app, '标题', '盲板抽堵要点')
      await write(app, '正文', '先泄压，再挂牌。')
      await app.tap('安全生产')
    },
    send: ['提交'],
    count: () => articles.all().length,
  },
  'a share': {
    endpoint: experienceShareApi.Add,
    async prepare(app) {
      await app.open('/pages/experience/operate/operate')
      await writeAll(app, '冬季防冻凝的体会')
      await app.tap('下一步')
      await addPicture(app)
      await app.tap('确定')
      await app.settle()
    },
    send: ['发布'],
    count: () => shares.all().length,
  },
  'a comment': {
    endpoint: experienceShareApi.SaveComment,
    async prepare(app) {
      await app.open('/pages/experience/detail/detail', { id: shareId('bearing'), state: 1 })
      await app.tap('谈谈你的感受吧~')
      // The text box lies in a dialog over the page, which is why the second try in the loop below
      // looks for its button in the dialog too.
      await app.dialog.getByRole('textbox').fill('油多久换一次？')
    },
    send: ['发布'],
    count: () => comments.all().length,
  },
  'a question to an expert': {
    endpoint: expertApi.AddQuestion,
    async prepare(app) {
      await app.open('/pages/expert/question/question', { expertId: expertId('expert'), isInLine: true })
      await writeAll(app, '洗眼器多久试一次水？')
    },
    send: ['提交'],
    count: () => questions.all().length,
  },
  "an expert's answer": {
    endpoint: expertApi.AddAnswer,
    async prepare(app) {
      await app.login('expert')
      const query = { expertId: expertId('expert'), questionId: expertQuestionId('shift') }
      await app.open('/pages/expert/answer/answer', query)
      await writeAll(app, '需要重新办理。')
    },
    send: ['提交'],
    // An answer is kept on its question, so the number of questions would not change. The question
    // opened above must still be unanswered, or this count could not rise.
    count: () => questions.filter(({ answer }) => answer).length,
  },
  'a questionnaire': {
    endpoint: surveyApi.StudentSubimitAnswer,
    async prepare(app) {
      await app.open('/pages/questionnaire/fillin/fillin', { surveyId: surveyId('closing') })
      await app.tap('告诉班组长')
      await app.front.getByRole('radio', { name: '4' }).tap()
      await writeAll(app, '照明不足')
    },
    send: ['提交'],
    count: () => responses.all().length,
  },
  'an evaluation': {
    endpoint: assessmentApi.SaveAnswer,
    async prepare(app) {
      await app.open('/pages/evaluation/detail/detail', { assessmentId: assessmentId('rescue') })
      // Each scale is a radio group of its own and gets a 5. The exact name keeps out options that
      // merely contain that digit.
      for (const scale of await app.front.getByRole('radiogroup').all())
        await scale.getByRole('radio', { name: '5', exact: true }).tap()
      await writeAll(app, '很有收获')
    },
    send: ['提交'],
    count: () => writtenEvaluations.all().length,
  },
  homework: {
    endpoint: trainingClassApi.AddClassTask,
    async prepare(app) {
      // The query is built before it is passed on, so without the const assertion the type 'add'
      // would widen to string.
      const query = { classId: classId('safety'), taskId: taskId('hazards'), type: 'add' as const }
      await app.open('/pages/trainingClass/homework/homework', query)
      await writeAll(app, '污水池、阀门井')
    },
    send: ['提交'],
    count: () => handIns.all().length,
  },
  'a feedback': {
    endpoint: feedbackApi.Add,
    async prepare(app) {
      await app.open('/pages/personal/feedback/system/system')
      await app.tap('功能异常')
      await writeAll(app, '扫码没有反应')
    },
    send: ['提交'],
    count: () => feedbacks.all().length,
  },
  'an attempt at an exam': {
    endpoint: theoryExamApi.startExam,
    prepare: (app) =>
      app.open('/pages/exam/confirm/confirm', { examId: examIdOf('electrical'), moduleId: 340101 }),
    send: ['确认无误，开始考试'],
    count: () => worksOf('ExaminationFormalExam'),
  },
  'another attempt from the result': {
    endpoint: theoryExamApi.startExam,
    prepare: (app) =>
      app.open('/pages/exam/judge/judge', {
        examId: examIdOf('chemicals'),
        workId: pastAttemptId('chemicals', 2),
        moduleId: 340101,
      }),
    send: [/再考一次/],
    count: () => worksOf('ExaminationFormalExam'),
  },
  'an exam that starts at once': {
    endpoint: theoryExamApi.startExam,
    prepare: (app) => app.open('/pages/special/exam/exam', { id: topicId('pumps') }),
    send: ['开始考试'],
    // This takes in works of every module, so the tap must start exactly one work of whatever
    // kind.
    count: () => works.all().length,
  },
  'a hand-in': {
    endpoint: theoryExamApi.SubmitExam,
    async prepare(app, demo) {
      const examId = examIdOf('quarterly')
      // The attempt is started by a direct call, so the page opens on a running one. This request
      // gets through because the loop sets the failure only after prepare has ended.
      const { WorkId: workId } = await demo.call(theoryExamApi.startExam, { ExamId: examId })
      await app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } })
      await app.open('/pages/exam/study/study', { examId, workId, moduleId: 340101 })
    },
    send: ['提交', '确认提交'],
    // The attempt exists before the first count is taken, so the number rises only because
    // attemptsOf leaves it out until it is handed in.
    count: () => attemptsOf(account('learner'), exams.get(examIdOf('quarterly'))).length,
  },
  "a cycle's practice": {
    endpoint: cyclePracticeApi.StartPractice,
    prepare: (app) => app.open('/pages/practice/dailyPractice/list/index'),
    send: ['开始答题'],
    count: () => worksOf('PracticeCyclePractice'),
  },
  'a sign-up for a class': {
    endpoint: trainingClassApi.SignupTrainingClass,
    prepare: (app) => app.open('/pages/trainingClass/index/index'),
    send: ['立即报名'],
    count: () => enrolments.filter(({ userId }) => userId === account('learner').UserId).length,
  },
  'an exchange of points for a good': {
    endpoint: prizeStudentApi.Exchange,
    async prepare(app) {
      earn()
      const home = addresses.get(idOf('address', 'home'))
      // The delivery address is placed in the browser's storage at login, so the journey need not
      // pick one on the way to the exchange.
      await app.login('learner', { storage: { 'kv-address-selection-intergral-shop': home } })
      await app.open('/pages/integralShop/award/award', { gradeId: gradeId('积分好礼'), gradeType: 2 })
      await app.front.getByRole('article').filter({ hasText: '折叠伞' }).getByRole('button').tap()
    },
    send: ['确定'],
    // An exchange lowers the stock, and the minus sign turns that into a rising count. With 10
    // left it gives -10 before and -9 after, which is before + 1.
    count: () => -goods.get(goodsId('晴雨两用折叠伞')).SurplusAmount,
  },
  'a new delivery address': {
    endpoint: peopleAddressApi.Add,
    async prepare(app) {
      await app.open('/pages/integralShop/address/address-add', {})
      await app.front.getByLabel('姓名').fill('王芳')
      await app.front.getByLabel('手机号').fill('13800000000')
      await app.front.getByLabel('详细地址').fill('R&D大楼')
      // The region is chosen level by level, from the province down to the street, so the names
      // must be tapped in this order.
      await app.tap(/所在地区/)
      for (const name of ['浙江省', '杭州市', '西湖区', '灵隐街道']) await app.tap(name)
    },
    send: ['保存'],
    count: () => addresses.all().length,
  },
  'an order of a question bank': {
    endpoint: orderApi.CreateOrder,
    async prepare(app) {
      await app.open('/pages/questionBank/index/index')
      // The card is found by its text first, since the button's name alone could fit other banks
      // on the page.
      await app.front
        .locator('.kv-card', { hasText: '高处作业' })
        .getByRole('button', { name: '立即购买' })
        .tap()
    },
    send: ['下一步'],
    count: () => orders.all().length,
  },
}

for (const [name, { endpoint, prepare, send, count }] of Object.entries(CASES)) {
  test(`${name} whose reply is lost is there once, though the learner tries again`, async ({ app, demo }) => {
    await prepare(app, demo)
    // Taken after prepare, which may make records itself, and before the first button is tapped.
    const before = count()
    // The write itself still takes place and only its answer is lost, so the store grows although
    // the app hears nothing. Set any earlier, the failure could hit a request of prepare.
    demo.fail(endpoint.path, 'lose-reply')
    for (const button of send) await app.tap(button)
    // The store changes some time after the tap, so the count is polled. If it was 3 before, it
    // must reach 4 here and still be 4 at the end.
    await expect.poll(count).toBe(before + 1)

    // The page may go on by itself, behind its loading box; otherwise it still offers what has been done.
    await app.settle()
    // The loading box can outlast the first settle, so its end is awaited. The second settle lets
    // a page change that follows it finish before the buttons are looked up.
    await expect(app.page.locator('.toast-layer.blocking')).toHaveCount(0)
    await app.settle()
    for (const button of send) {
      // With a dialog open both locators match, and last() takes the one later in the document.
      // The exact name keeps '提交' from matching '确认提交'; it has no effect where the button is given
      // as a pattern.
      const offered = app.front
        .or(app.dialog)
        .last()
        .getByRole('button', { name: button, exact: true })
        .first()
      // isVisible answers at once and does not fail on a missing button, so a page that has
      // already moved on simply skips the second try.
      if (await offered.isVisible()) await offered.tap()
    }
    await app.settle()
    // Read once after settling, not polled: a poll would pass at the first right number and miss a
    // second record that came later.
    expect(count()).toBe(before + 1)
  })
}

const editArticle = async (app: App, demo: Demo, field: string) => {
  // The edit page takes the whole article as a parameter, so it is fetched first. One field is
  // then changed and the rest stays as stored.
  const articleInfo = (await demo.call(articleApi.GetArticleInfoEdit, { Id: articleId('handover') }))!
  await app.open('/pages/article/edit/edit', { articleInfo })
  await write(app, field, '三班')
}

/**
 * Each row changes a single field. A record that agrees in everything else is therefore no proof
 * that the save arrived; only the value read by stored is.
 */
const EDITS: [
  name: string,
  endpoint: Pick<Endpoint, 'path'>,
  edit: (app: App, demo: Demo) => Promise<unknown>,
  stored: () => unknown,
  value: unknown,
][] = [
  [
    "a question's anonymity",
    expertApi.UpdateQuestion,
    async (app) => {
      const query = { expertId: expertId('expert'), questionId: expertQuestionId('shift') }
      await app.open('/pages/expert/question/question', query)
      await app.tap('匿名')
    },
    () => questions.get(expertQuestionId('shift')).Anonymous,
    1,
  ],
  [
    "an article's source",
    articleApi.SaveArticle,
    (app, demo) => editArticle(app, demo, '来源'),
    () => articles.get(articleId('handover')).SourceRemark,
    '三班',
  ],
  [
    "an article's description",
    articleApi.SaveArticle,
    (app, demo) => editArticle(app, demo, '描述'),
    () => articles.get(articleId('handover')).Remark,
    '三班',
  ],
]
for (const [name, endpoint, edit, stored, value] of EDITS) {
  test(`a change of ${name} alone is told as saved only once it is`, async ({ app, demo }) => {
    await edit(app, demo)
    // Unlike a lost reply, a dropped request leaves nothing on the server. The first tap must
    // therefore end in a failure message, and only the second may report success.
    demo.fail(endpoint.path, 'drop')
    await app.tap('提交')
    await app.expectToast('失败')
    await app.tap('提交')
    await app.expectToast('成功')
    expect(stored()).toBe(value)
  })
}

test('a report counts as sent only when it has come itself, not when an older one has its words', async ({
  app,
  demo,
}) => {
  const { endpoint, prepare, count } = CASES['a feedback']!
  await prepare(app, demo)
  await app.tap('提交')
  await app.expectToast('提交成功')
  // The form has to be left before prepare opens it again for the second report.
  await app.expectPage('/pages/index/index')
  // The first report is already included, so the rise by one at the end belongs to the second
  // alone.
  const before = count()
  // Both reports have the same words, so a minute is put between them and their times differ.
  moveClock(MINUTE)

  await prepare(app, demo)
  demo.fail(endpoint.path, 'drop')
  await app.tap('提交')
  await app.expectToast('提交失败')
  await app.tap('提交')
  await app.expectToast('提交成功')
  expect(count()).toBe(before + 1)
})

test('without a line a save has failed, and is told so at once', async ({ app, demo }) => {
  const { prepare, count } = CASES['a feedback']!
  await prepare(app, demo)
  const before = count()
  // This cuts off the browser only; the count still works because it is read in the test itself.
  await app.page.context().setOffline(true)
  await app.tap('提交')
  // The short limit is the point of the test: an app that kept on trying for longer before giving
  // up would fail here.
  await expect(app.toast).toContainText('提交失败', { timeout: 1500 })
  await app.page.context().setOffline(false)
  await app.tap('提交')
  await app.expectToast('提交成功')
  expect(count()).toBe(before + 1)
})

test('a practice keeps its answers while a server that was lost refuses them, and over a reload', async ({
  app,
  demo,
}) => {
  const questions = pickQuestions({ baseTypes: ['SingleChoose'], count: 3 })
  const spec = {
    module: 'ResourceQuestionQuestionbank',
    projectId: bankId('operations'),
    title: '',
    questions,
  }
  // The work is put into the store directly, so the page opens an existing one with three
  // questions and no start request is involved.
  const { id: workId } = works.create(account('learner'), spec)
  const query = { workId, bankId: bankId('operations') }
  await app.login('learner', { storage: { 'kv-exam-guide-show': { value: true } } })
  await app.open('/pages/questionBank/study/study', query)
  // Only the article that is not inert can be operated. One of the three questions gets an answer,
  // which is the 1 expected further down.
  await app.front.locator('article:not([inert])').getByRole('radio').first().tap()
  const handIn = async () => {
    await app.tap('提交')
    await app.tap('确认提交')
  }
  // The two failures are used up in this order by a single handIn: the first request is dropped,
  // the app asks again by itself, and that request is refused with the message expected below.
  demo.fail(questionBankApi.SubmintStudy, 'drop')
  demo.fail(questionBankApi.SubmintStudy, { refuse: '系统繁忙' })
  await handIn()
  await app.expectToast('系统繁忙')
  await app.expectPage('/pages/questionBank/study/study')

  // The reload clears whatever the page held in memory only, so the checked answer must come back
  // from somewhere more lasting.
  await app.page.reload()
  await expect(app.front.locator('article').getByRole('radio', { checked: true })).toHaveCount(1)
  await handIn()
  await app.expectPage('/pages/questionBank/judge/judge')
  expect(works.get(workId).answers.size).toBe(1)
})
