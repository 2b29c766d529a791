/*
 * Drives the pages of the island area in a simulated app, from the map through study, practice,
 * tests, courses, wrong answers and collection to ranking and report. The tests share one demo
 * matrix, whose equipment, position and chapters are read once at the top, and each starts with
 * the learner logged in and the guides marked as shown. Each journey acts through the page, then
 * compares what the page shows with the requests that the demo server recorded. Failures, held
 * replies and replaced answers must be set up before the step that triggers the request. Figures
 * such as 44/65 come from the demo data, so a change there moves the expected values here.
 */
import { courseId } from '../demo/courses'
import { dateText } from '../demo/frame'
import {
  cellIdOf,
  matrixOf,
  nodeIdOf,
  PAST_TEST_ID,
  pointsUnder,
  TEMPLATE_ID as templateId,
} from '../demo/island'
import { propertyContextApi } from '../src/api/categories'
import {
  islandCourseApi,
  islandStatisticsReportApi as reportApi,
  islandStudentIndexApi as indexApi,
  islandStudentQuestionApi as questionApi,
  islandStudyApi as studyApi,
  islandTestHistoryApi as historyApi,
  islandWrongQuestionApi as wrongApi,
} from '../src/api/island'
import { expect, test, type App } from './harness'

const HOME = '/pages/island/index/index'
const STUDY = '/pages/island/study/study'
const COURSES = '/pages/island/course/course'
const BRIEFS = 'kv-island-student-overview-noOpen'

const { EquipmentId: equipmentId, PositionId: positionId, chapters } = matrixOf(templateId)
/**
 * The form in which storage keeps a "shown" flag. The tests compare it by content, so one shared
 * object serves for the guides and for any position.
 */
const seen = { value: true }

const node = (app: App, name: string) => app.front.getByRole('region', { name, exact: true })
/**
 * Takes only the direct child, because an unfolded node holds the regions of its children, whose
 * details would otherwise match as well.
 */
const details = (app: App, name: string) => node(app, name).locator('> .details')
const press = (app: App, name: string, button: string) =>
  details(app, name).getByRole('button', { name: button }).tap()
const openStudy = (app: App) => app.open(STUDY, { id: equipmentId, positionId })

// With the brief already marked for this one position, and both guides too, nothing lies over the
// page when a test begins. A test that moves to another position still meets the brief.
test.beforeEach(({ app }) =>
  app.login('learner', {
    storage: { [BRIEFS]: { [positionId]: seen }, 'kv-exam-guide-show': seen, 'kv-collect-guide-show': seen },
  }),
)

test('the map recovers from a failed start, reveals its islands in steps and follows its filters', async ({
  app,
  demo,
}) => {
  // The failure is set before the page opens, so it hits the first load. The button in the empty
  // state then loads again, and this time succeeds.
  demo.fail(indexApi.GetCompanies)
  await app.open(HOME)
  await app.front.locator('.kv-empty button').tap()
  const islands = app.front.locator('.island-card')
  await expect(islands).toHaveCount(12)
  await expect(islands.filter({ hasText: '连续重整装置' })).toBeDisabled()
  // The map holds 14 islands but shows 12 at first; only reaching the end of the scroll area
  // brings the last two.
  await app.front.locator('.scroll-area').evaluate((area) => area.scrollTo(0, area.scrollHeight))
  await expect(islands).toHaveCount(14)

  await app.tap('选择机构')
  await app.dialog.getByRole('radio', { name: '炼油分公司' }).tap()
  await app.tap('确认')
  await expect(islands).toHaveCount(5)
  await app.front.getByRole('tab', { name: '本机构' }).tap()
  await expect(islands).toHaveCount(2)
  // The tab must add to the chosen company, not replace it: both stand in the same request, and
  // the count falls from 12 to 5 to 2.
  expect(demo.lastData(indexApi.GetEquipments)).toEqual({ IsMine: false, CompanyId: 100100, IsCurrent: true })

  await app.front.getByRole('tab', { name: '全部' }).tap()
  await app.front.getByRole('switch').tap()
  // An array here checks number, order and text at once, so a third island or a swapped pair would
  // fail.
  await expect(islands).toHaveText(['常减压蒸馏装置', '催化裂化装置'])
  await islands.first().tap()
  await app.expectPage(STUDY, { id: equipmentId })
})

test('no category narrows the map until one is chosen', async ({ app, demo }) => {
  // Takes the demo's real reply and drops its first type, so the list begins with another one.
  // Confirming the picker untouched then narrows the map from 12 to 5, while before that no type
  // may have been applied silently.
  const { List } = await demo.call(indexApi.GetTypes, {})
  demo.answer(indexApi.GetTypes, { List: List.slice(1) })
  await app.open(HOME)
  const islands = app.front.locator('.island-card')
  await expect(islands).toHaveCount(12)
  await app.tap('选择分类')
  await app.tap('确认')
  await expect(islands).toHaveCount(5)
})

test('a matrix card shows no rate that it does not know, and counts only the chosen levels', async ({
  app,
  demo,
}) => {
  // The overview has to fail for the card as well as for any repeated request, or a late success
  // would fill in a rate. The card itself must still appear, only without a percentage.
  demo.fail(studyApi.GetTheoryStudyOverview, 500, 3)
  await app.open(HOME, { style: 'list' })
  const card = app.front.locator('.kv-card').first()
  await expect(card).toContainText('常减压蒸馏装置-外操')
  await expect(card).not.toContainText('%')

  await app.tap('掌握程度')
  // An exact match keeps other texts that merely contain this word from being tapped.
  await app.page.getByText('了解', { exact: true }).tap()
  await app.page.getByRole('button', { name: '确定' }).tap()
  await expect(card).toContainText('2/4')
})

test('the brief opens by itself once for each position, unless it is asked to come again', async ({
  app,
}) => {
  // This position is marked as seen in storage, so the brief stays shut. The switch to the other
  // position below has no mark yet and therefore opens it.
  await openStudy(app)
  const brief = app.front.locator('.island-brief')
  await expect(brief).toBeHidden()
  await app.tap('岗位选择')
  await app.dialog.getByText('内操').tap()
  await app.tap('确定')
  await expect(brief).toContainText('常减压蒸馏装置-内操')
  // Showing the brief stores a mark for the second position beside the first one, without any
  // button having been pressed.
  expect(Object.values((await app.stored(BRIEFS)) as object)).toEqual([seen, seen])

  await app.tap('岗位职责说明书')
  await expect(app.front).toContainText('严格执行工艺纪律')
  await app.back()
  await brief.getByText('下次不再自动弹出').tap()
  await app.tap('开始学习')
  await expect(brief).toBeHidden()
  // The box starts out ticked once the brief has been shown, so the tap unticks it. Only the
  // second position turns to false; the first keeps its own mark.
  expect(Object.values((await app.stored(BRIEFS)) as object)).toEqual([seen, { value: false }])
})

test('a practice from the tree moves its figures, and leaves it as it was unfolded', async ({
  app,
  demo,
}) => {
  const point = '触电与静电防护'
  // The first question linked to the point is the one a practice of one question brings, so its
  // answer can be looked up before the practice starts.
  const asked = pointsUnder(chapters).find(({ name }) => name === point)!.links!.questions[0]!
  await app.controlClock()
  await openStudy(app)
  const ring = app.front.locator('.progress-ring .counts').nth(1)
  await expect(ring).toHaveText('44/65')
  // A node's children appear only when it is unfolded, so both levels above the point have to be
  // opened first, from the top down.
  await app.tap('电气安全')
  await app.tap('安全用电')
  await expect(details(app, point)).toContainText('(0/5)')

  await press(app, point, '开始答题')
  const count = app.dialog.getByRole('textbox')
  await expect(count).toHaveValue('5')
  // The point has 5 questions, so 50 is cut back to 5 while typing. A fraction such as 2.5 stays
  // in the field and is refused only at the start button.
  await count.fill('50')
  await expect(count).toHaveValue('5')
  await count.fill('2.5')
  await app.tap('开始答题')
  await app.expectToast('请输入数量')
  await count.tap()
  await count.fill('1')
  // The position is measured within the window, so it holds the scroll offset and the unfolded
  // nodes together. It must be read before the practice leaves the page.
  const place = await node(app, point).boundingBox()
  await app.tap('开始答题')

  await app.front.locator('.option > button', { hasText: asked.solution.Answer }).tap()
  // One single request proves that the refused 2.5 sent nothing, and that the count typed last is
  // the one used.
  expect(demo.requests(questionApi.StartAnswer).map(({ data }) => data.Strategies)).toEqual([
    [{ Id: cellIdOf(point), Type: 'All', Count: 1 }],
  ])
  await app.tap('提交')
  await app.tap('确认提交')
  await app.expectPage('/pages/answer/judge/judge')
  await app.back()

  // One answered question moves every level by one: the point from 0/5 to 1/5, its chapter to 6/13
  // and the whole from 44/65 to 45/65.
  await expect(details(app, point)).toContainText('(1/5)')
  await expect(details(app, '电气安全')).toContainText('(6/13)')
  await expect(ring).toHaveText('45/65')
  // Polls, because the page may still be settling into its old place after the return.
  await expect.poll(() => node(app, point).boundingBox()).toEqual(place)
})

test("a node's questions are browsed, its courses studied and an old test read again", async ({
  app,
  demo,
}) => {
  await openStudy(app)
  await press(app, '机泵与设备', '题目浏览')
  await app.dialog.getByRole('button').last().tap()
  await app.expectPage('/pages/answer/view/view', { show: true })
  // The page change can come before its request, hence the poll. The node alone limits the
  // questions here, with no child named.
  await expect
    .poll(() => demo.lastData(questionApi.GetReviewQuestions))
    .toEqual({ TemplateId: templateId, NodeId: nodeIdOf('equipment') })
  await app.back()

  await press(app, '机泵与设备', '课程学习')
  await app.front.getByText('离心泵启停与日常巡检').tap()
  await app.expectPage('/pages/courseLearning/study/study', { course: courseId('pump'), moduleId: 310302 })

  await app.open('/pages/island/history/history', { positionId })
  await app.front.getByRole('button', { name: '查看答卷' }).first().tap()
  await app.expectPage('/pages/answer/result/result', { projectId: templateId, workId: PAST_TEST_ID })
})

test('an ability test enters the history, which filters by two dates', async ({ app, demo }) => {
  await openStudy(app)
  await app.tap('能力测验')
  // Setting the first count to 0 leaves 8 questions, and the start button carries that sum in its
  // label.
  await app.dialog.getByRole('spinbutton').first().fill('0')
  await app.tap('已选8道题，开始测验')
  await app.expectPage('/pages/answer/practice/practice')
  await app.settle()
  await app.tap('提交')
  await app.tap('确认提交')
  await app.expectPage('/pages/answer/judge/judge')

  await app.open('/pages/island/history/history', { positionId })
  const cards = app.front.locator('.kv-card')
  await expect(cards).toHaveCount(4)
  await app.front.locator('.date-range-field').tap()
  // The first confirmation takes the start date and moves on to the end date; the second closes
  // the range. Both stay on today.
  await app.tap('确定')
  await expect(app.dialog).toContainText('结束时间')
  await app.tap('确定')
  await expect(cards).toHaveCount(1)
  const today = dateText().slice(0, 10)
  // A range of one day runs from its first to its last second, so the test just handed in falls
  // inside, and the four cards shrink to that one.
  expect(demo.lastData(historyApi.GetList)?.TimeScope).toEqual([`${today} 00:00:00`, `${today} 23:59:59`])
  await app.tap('成绩分析')
  await expect(app.front).toContainText('灭火器材的选用')
})

test('the course page opens on a knowledge point, and takes in a late property', async ({ app, demo }) => {
  const nodeId = nodeIdOf('equipment')
  const firstProperty = () => demo.lastData(islandCourseApi.GetList)?.Search.Property[0]
  const rows = app.front.locator('.kv-picture-row')
  // Held before the launch, so the page has to list its courses while the property trees are still
  // unknown.
  const release = demo.hold(propertyContextApi.GetTrees)
  await app.launch(COURSES, { templateId, nodeId, childrenId: cellIdOf('巡检与润滑') })
  await expect(rows).toHaveCount(2)
  expect(firstProperty()).toEqual({
    Id: nodeId,
    Contexts: [{ Id: cellIdOf('巡检与润滑'), Name: '巡检与润滑' }],
  })
  await app.tap('默认排序')
  await app.dialog.getByText(/名称.*升序/).tap()
  // The reply arrives while the sort dialog is open. The third filter button must appear without
  // discarding the order chosen but not yet confirmed.
  release()
  await expect(app.front.locator('.filter-button')).toHaveCount(3)
  await app.dialog.locator('.confirm').tap()
  await expect
    .poll(() => demo.requests(islandCourseApi.GetList).at(-1)?.page)
    .toMatchObject({ SortField1: 'Name', SortType1: 'ASC' })
  await app.settle()

  // Counted only after everything has settled, so a late request from the sorting cannot be
  // mistaken for one from the tab.
  const sent = demo.requests(islandCourseApi.GetList).length
  await app.front.getByRole('tab', { name: '静设备与仪表' }).tap()
  await expect(app.front.locator('.kv-empty')).toBeVisible()
  expect(demo.requests(islandCourseApi.GetList)).toHaveLength(sent)

  // Without a child the same node is asked for with an empty list of contexts, which widens the 2
  // rows to 6.
  await app.open(COURSES, { templateId, nodeId })
  await expect(rows).toHaveCount(6)
  expect(firstProperty()).toEqual({ Id: nodeId, Contexts: [] })
})

test('the wrong book is emptied only when the server has done so', async ({ app, demo }) => {
  await app.open('/pages/island/wrong/wrong', { equipmentId, positionId, templateId })
  await app.front.getByRole('switch').tap()
  await app.expectToast('答对后移出错题本“已开启”')
  await app.tap('特殊作业')
  await press(app, '有限空间作业', '共错')
  await app.expectPage('/pages/answer/wrong/wrong', { project2Id: cellIdOf('有限空间作业'), remove: true })
  await app.back()

  // The refused clearing must leave the figures alone: 2 wrong questions at 40% means the node
  // still counts 5 in all.
  demo.fail(wrongApi.ClearWrongQuestion)
  await app.tap('清空错题')
  await app.tap('确定')
  await app.expectToast('清空失败，请稍后重试')
  await expect(details(app, '有限空间作业')).toContainText('共错 2 道题，占总题数的 40%')

  await app.tap('清空错题')
  await app.tap('确定')
  await app.expectToast('清空成功')
  await expect(app.front.locator('.wrong-share b')).toHaveText(Array(5).fill('0'))
})

test("the collection lists the matrix's own courses and questions", async ({ app, demo }) => {
  await app.open('/pages/island/collection/collection', { templateId })
  await expect(app.front).toContainText('离心泵启停与日常巡检')
  // The favourites are limited to this matrix by naming each of its chapters; an empty context
  // list takes the whole chapter.
  expect(demo.lastData(islandCourseApi.GetList)).toMatchObject({
    IsFavorite: true,
    Search: { Property: chapters.map(({ id }) => ({ Id: id, Contexts: [] })) },
  })
  await app.front.getByRole('tab', { name: '题目收藏' }).tap()
  await expect(app.front.getByRole('tabpanel', { name: '题目收藏' })).toContainText(/总收藏数\s*5/)
})

test('a ranking explains the figures of one learner at a time', async ({ app }) => {
  await app.open('/pages/island/rank/rank', { equipmentId, positionId, templateId })
  const portraits = app.front.locator('.rank-list .kv-tooltip')
  const tip = app.page.getByRole('tooltip')
  await portraits.nth(2).tap()
  // The total of 65 is the one on the study page, while the number done differs by learner and is
  // left open.
  await expect(tip).toContainText(/答题完成率 \d+\/65=/)
  await portraits.nth(4).tap()
  await expect(portraits.nth(4)).toHaveAttribute('aria-expanded', 'true')
  // Opening a second explanation must close the first, so one tooltip remains; another tap on the
  // same portrait closes that one too.
  await expect(tip).toHaveCount(1)
  await portraits.nth(4).tap()
  await expect(tip).toHaveCount(0)
})

test('the report gives no grade after a failure, and then agrees with the study page', async ({
  app,
  demo,
}) => {
  await openStudy(app)
  const counts = app.front.locator('.progress-ring .counts')
  // Read from the study page before leaving it, as the figures the report has to repeat. The first
  // ring is skipped.
  const [, questions, knowledge] = await counts.allTextContents()
  demo.fail(reportApi.GetUserTheory)
  await app.tap('学习报告')
  await app.front.locator('.kv-empty button').tap()
  // With an array this looks for the two texts in order among the rings, so the report may show
  // others beside them.
  await expect(counts).toContainText([questions!, knowledge!])
  await expect(app.front).toContainText('「电气安全」、「危险化学品」')

  const radar = app.front.locator('.radar').first()
  await radar.getByRole('button', { name: '消防安全' }).tap()
  // The check needs exactly one pressed button, so choosing one axis must release any other.
  await expect(radar.getByRole('button', { pressed: true })).toHaveText(/消防安全\s*66\.67%\s*\/\d+\.\d\d%/)
})
