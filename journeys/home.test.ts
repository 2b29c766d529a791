/*
 * Drives the home page against the demo server: how its sections load and scroll, what its entries
 * and banners lead to, which dialogs pop up, and what its search finds. A test usually arranges
 * the demo's data or replies first, opens the page, acts as a finger would, and then checks the
 * screen or the requests that the server received. What the first load must see has to be arranged
 * before app.open or app.launch. A held reply is released by hand, which fixes the order of events
 * in the tests about slow answers.
 */
import { publishNotice } from '../demo/notices'
import { awardPrize } from '../demo/shop/winners'
import { account, setUISetting } from '../demo/stores'
import { courseApi } from '../src/api/courses'
import { theoryExamApi } from '../src/api/exams'
import { bannerApi, BannerLink, type Banner } from '../src/api/home'
import { noticeApi } from '../src/api/notices'
import { studyTaskApi, weeklyCompletionApi, weeklyRequirementApi } from '../src/api/points'
import { studentCourseApi } from '../src/api/qualification'
import type { RoutePath } from '../src/core/navigation/routeTable'
import { expect, test, type App } from './harness'

const HOME = '/pages/index/index'

/**
 * Call it before the home page opens. The components are sections from top to bottom, and the
 * remaining arguments are the entries of the panel section.
 */
function useLayout(components: string[], ...panel: string[]) {
  const panelList = panel.map((nameData) => ({ nameData, show: true }))
  setUISetting('appIndex', { components, settingInfos: { panelList } })
}

/**
 * The result serves as the notice's id in requests and in what the phone stores.
 */
const popUp = (title: string) =>
  publishNotice({ key: title, title, paragraphs: ['正文'], popsUpFor: ['learner'] })

async function search(app: App, text: string) {
  await app.front.getByRole('searchbox').fill(text)
  await app.page.keyboard.press('Enter')
}

test('the sections take their places at once, and one that fails leaves the others usable', async ({
  app,
  demo,
}) => {
  // These replies wait until released, so the box can be measured while their sections are still
  // without data.
  const releases = [bannerApi.GetList, studyTaskApi.GetShowInfo, noticeApi.GetStudentNoticeList].map(
    (endpoint) => demo.hold(endpoint),
  )
  demo.fail(courseApi.GetList)
  await app.launch(HOME)
  const box = app.front.locator('.course-box')
  await app.front.getByRole('button', { name: '课程学习' }).waitFor()
  const before = await box.boundingBox()
  // If a late section pushed its neighbours about, the course box would no longer be where it was
  // before.
  for (const release of releases) release()
  await app.settle()
  expect(await box.boundingBox()).toEqual(before)

  // The course list has failed by now, yet the notices must still respond to a tap.
  await app.front.locator('.notice-ticker .titles').tap()
  await app.expectPage('/pages/information/messageDet/messageDet')
})

test('a drag moves the page until the course header docks, then the list, and back again', async ({
  app,
}) => {
  await app.page.setViewportSize({ width: 390, height: 600 })
  await app.open(HOME)
  const page = app.front.locator('main').first()
  const list = app.front.locator('.course-box .scroll-area')
  // The header's place tells how far the page has scrolled, and scrollTop how far the list has.
  // Rounding lets the header be compared with the bar's height exactly.
  const tops = async () => ({
    header: Math.round((await app.front.locator('.course-box').boundingBox())!.y),
    list: await list.evaluate((area) => area.scrollTop),
  })
  // A fling may end anywhere, so this drags again until the wanted state is reached. Upward drags
  // start near the bottom and downward ones higher up, to leave the finger room.
  const dragUntil = (y: number, reached: (now: Awaited<ReturnType<typeof tops>>) => boolean) =>
    expect(async () => {
      await app.drag(page, { y, from: [0.02, y < 0 ? 0.95 : 0.4] })
      expect(reached(await tops())).toBe(true)
    }).toPass({ intervals: [100], timeout: 15_000 })
  const start = await tops()
  const bar = Math.round((await app.front.locator('.kv-nav-bar').boundingBox())!.height)

  // Along the edge, past the notice bar, which keeps drags to itself.
  await app.drag(page, { y: -150, from: [0.02, 0.95] })
  expect((await tops()).header).toBeLessThan(start.header)
  // Docked means that the header's top lies exactly at the lower edge of the navigation bar.
  await dragUntil(-400, ({ header }) => header === bar)
  // The header has to stay docked while the list moves under it.
  await dragUntil(-250, ({ header, list }) => header === bar && list > 0)
  // On the way back the list must be at its top and the header where it began.
  await dragUntil(250, ({ header, list }) => header === start.header && list === 0)
})

test('sections below the course list are a few drags away, and the list still scrolls', async ({ app }) => {
  // The course list stands in the middle, so the page has to scroll past it to reach the practice
  // section.
  useLayout(['task', 'course', 'panel', 'practice'], 'myExam')
  await app.page.setViewportSize({ width: 390, height: 600 })
  await app.open(HOME)
  const list = app.front.locator('.course-box .scroll-area')
  const scrolled = () => list.evaluate((area) => area.scrollTop)
  const last = app.front.getByRole('button', { name: '每日答题' })
  await expect(async () => {
    // The finger rests before it lifts, so a drag moves the page without a fling that the next
    // touch would merely stop.
    await app.drag(app.front.locator('main').first(), { y: -120, from: [0.02, 0.6], rest: true })
    await expect(last).toBeInViewport({ ratio: 1, timeout: 300 })
  }).toPass({ intervals: [100], timeout: 15_000 })
  // The drags over the page must not have moved the list inside it.
  expect(await scrolled()).toBe(0)

  await app.drag(list, { y: -100, from: [0.02, 0.6] })
  await expect.poll(scrolled).toBeGreaterThan(0)
})

test('the filter docks its header, and holds the page still while it is open', async ({ app }) => {
  await app.login('limited')
  await app.open(HOME)
  const box = app.front.locator('.course-box')
  const top = async () => Math.round((await box.boundingBox())!.y)
  const bar = Math.round((await app.front.locator('.kv-nav-bar').boundingBox())!.height)
  await app.tap('课程分类')
  await expect.poll(top).toBe(bar)
  // Starts on the header itself, 2% below the top of the box. With the filter open, even a 300 px
  // pull must leave it docked.
  await app.drag(box, { y: 300, from: [0.5, 0.02] })
  expect(await top()).toBe(bar)

  await expect(app.dialog).toBeVisible()
  await app.back()
  // The same pull works again once going back has closed the filter.
  await app.drag(box, { y: 300, from: [0.5, 0.3] })
  await expect.poll(top).toBeGreaterThan(bar)
})

test('the layout chooses the sections and entries, with their badges and the directed-learning switch', async ({
  app,
  demo,
}) => {
  // The unknown name comes first, to show that it does not keep the real sections from appearing.
  useLayout(['nonsense', 'taskTwo', 'panel', 'course'], 'myExam', 'specializedLearning')
  // Counts above 99 are cut short, so 120 shows as 99+, while the 3 below shows as it is. 100 of
  // 300 points make 33.33%.
  demo.answer(theoryExamApi.GetUserExamCount, 120)
  demo.answer(studentCourseApi.GetCountToBePromise, 3)
  demo.answer(weeklyCompletionApi.GetCurrentCompletion, { RequiredIntegral: 300, UserIntegral: 100 })
  await app.open(HOME)
  await expect(app.front.getByRole('button', { name: '我的考试' })).toContainText('99+')
  await expect(app.front.getByRole('button', { name: '待承诺' })).toContainText('3')
  await expect(app.front.getByText('33.33%')).toBeVisible()

  await app.tap('定向学习')
  await expect(app.dialog).toContainText('是否要开启「外操」标签定向学习？')
  // The last button of the dialog agrees, and only then is the course list asked for with the tag
  // switched on.
  await app.dialog.getByRole('button').last().tap()
  await expect.poll(() => demo.lastData(courseApi.GetList)).toMatchObject({ TagEnable: true })
})

test('a banner leads to its course or notice, and outside only to a web address', async ({ app, demo }) => {
  // Takes two of the demo's own banners before the reply below replaces the list that holds them.
  const [course, notice] = (await demo.call(bannerApi.GetList, { Company: 0 })).List
  const List: Banner[] = []
  demo.answer(bannerApi.GetList, { List })
  async function tapBanner(link?: Partial<Banner>) {
    // The reply was set up once with this array, so changing its first element changes what the
    // next load gets.
    List[0] = { APPImg: '', ...link }
    await app.open(HOME)
    // Put in after opening, since a fresh document would lose it. It notes the address on the body
    // and opens no window.
    await app.page.evaluate(() => (window.open = (url) => ((document.body.dataset.opened = `${url}`), null)))
    await app.tap('轮播图 1')
  }
  const opened = () => app.page.locator('body').getAttribute('data-opened')

  await tapBanner(course)
  await app.expectPage('/pages/courseLearning/study/study')
  await expect(app.front).toContainText('有限空间作业安全规范')
  await tapBanner(notice)
  await expect(app.front.getByRole('article')).toContainText('冬季防冻防凝')
  await tapBanner({ LinkType: BannerLink.page, LinkModuleId: 340101 })
  await app.expectToast('开发中')
  await tapBanner({ LinkType: BannerLink.address, LinkHref: 'https://www.example.com/news' })
  expect(await opened()).toBe('https://www.example.com/news')
  // A script address must leave no note, although the banner before it left one.
  await tapBanner({ LinkType: BannerLink.address, LinkHref: 'javascript:alert(1)' })
  expect(await opened()).toBeNull()
})

test('each of the five ways to practise is a tap away', async ({ app }) => {
  // Four of the ways are panel entries; the fifth, 每日答题, belongs to the practice section.
  useLayout(['panel', 'practice'], 'breakthroughGame', 'weekPractice', 'cyclePractice', 'userPK')
  await app.open(HOME)
  for (const [entry, path] of [
    ['闯关答题', '/pages/breakthrough/index/index'],
    ['每周一练', '/pages/weekPractice/index/index'],
    ['每日一练', '/pages/practice/dailyPractice/list/index'],
    ['同学PK', '/pages/userPk/index/index'],
    ['每日答题', '/pages/practice/index/index'],
  ] as const) {
    await app.tap(entry)
    await app.expectPage(path)
    // The next entry can be tapped only from the home page, so each round ends there.
    await app.back()
    await app.expectPage(HOME)
  }
})

test('notices pop up in turn, and one that the server bars is not asked about again', async ({
  app,
  demo,
}) => {
  const [first, second, third] = [popUp('第一条'), popUp('第二条'), popUp('第三条')]
  // The second notice is barred on the server before the page opens, so the phone has to find that
  // out by asking.
  await demo.call(noticeApi.AddNoRemind, { ProjectId: second, ModuleId: 420201 })
  await app.open(HOME)
  await expect(app.dialog).toContainText('第一条')
  await app.tap('关闭')
  await expect(app.dialog).toContainText('第三条')
  // The server's refusal is kept on the phone, by notice and then by user, which spares a second
  // question.
  expect(await app.stored('dialog-notice-no-open')).toEqual({
    [second]: { [account('learner').UserId]: true },
  })

  // Leaving and returning starts another round. The first notice was merely closed, so it comes up
  // again.
  await app.tap('立即查看')
  await app.expectPage('/pages/information/messageDet/messageDet', { noticeId: third })
  await app.back()
  await expect(app.dialog).toContainText('第一条')
  // The tick takes effect on closing, when the request for this notice is sent.
  await app.tap('下次不再提醒')
  await app.tap('关闭')
  await expect
    .poll(() => demo.lastData(noticeApi.AddNoRemind))
    .toEqual({ ProjectId: first, ModuleId: 420201 })
  // Home has come to the front twice by now, but the barred notice was asked about only in the
  // first round.
  const asked = demo.requests(noticeApi.GetCanDialog).filter(({ data }) => data.ProjectId === second)
  expect(asked).toHaveLength(1)
})

test('a covered home page loads nothing and pops nothing up', async ({ app, demo }) => {
  popUp('第一条')
  // Home lies beneath this page. Its notices may be requested only when going back uncovers it.
  await app.open('/pages/personal/about/about')
  expect(demo.requests(noticeApi.GetDialogNoticeList)).toEqual([])
  await app.back()
  await expect(app.dialog).toContainText('第一条')
})

test('a prize leads to its choice, and stays away once declined', async ({ app }) => {
  awardPrize('learner', '一等奖')
  await app.open(HOME)
  await expect(app.dialog).toContainText('恭喜你获得「一等奖」')
  // Ticked before the prize is chosen, as choosing leaves the dialog. The next opening shows that
  // the tick was kept.
  await app.tap('下次不再显示')
  await app.tap('选择奖品')
  await app.expectPage('/pages/integralShop/award/award', { gradeType: 1 })
  await app.open(HOME)
  await expect(app.dialog).toBeHidden()
})

test('a slow reply does not open the prize over a page opened since', async ({ app, demo }) => {
  awardPrize('learner', '一等奖')
  await app.open(HOME)
  // Held only after home has loaded, so that it is the tap on the prize that waits for this reply.
  const release = demo.hold('Integral/GradeStudent/GetList')
  await app.tap('选择奖品')
  await app.front.locator('.home-bar .points').tap()
  await app.expectPage('/pages/integral/myIntegral/myIntegral')
  release()
  await app.settle()
  // One step back must reach home. Had the late reply opened the prize page on top, it would lead
  // to the points page instead.
  await app.back()
  await app.expectPage(HOME)
})

test('reminders that are due together come one at a time, until each is settled', async ({ app, demo }) => {
  account('learner').email = ''
  demo.answer(weeklyRequirementApi.GetExpireWeekDay, 5)
  // Keeps the second reminder from coming due until the first is on the screen.
  const release = demo.hold('PersonalCenter/PersonalCenter/GetSecurityInfo')
  await app.launch(HOME)
  await expect(app.dialog).toContainText('本周五结束')
  release()
  await app.settle()
  // Both are due now, and the second has to wait its turn without stacking on the first.
  await expect(app.page.getByRole('dialog')).toHaveCount(1)
  await app.tap('确认收到')
  await expect(app.page.getByRole('dialog')).toHaveText([/完善信息/])
  await app.tap('下次不再提醒')
  await app.tap('关闭')
  // Each reminder has been settled in its own way, so a new start must show neither.
  await app.open(HOME)
  await expect(app.dialog).toBeHidden()
})

test('a search shows four hits of each kind, and never those of an older search', async ({ app, demo }) => {
  await app.open(HOME)
  await app.front.locator('.kv-search').tap()
  // The reply for the first word is still on its way when the second is searched for, so it
  // arrives out of date.
  const release = demo.hold(courseApi.GetList)
  await search(app, '泵')
  await expect.poll(() => demo.lastData(courseApi.GetList)).toEqual({ Search: { Name: '泵' } })
  await search(app, '安全')
  release()
  const courses = app.front.getByRole('region', { name: '课程学习' })
  // A list of patterns must match the links in number and order, so one leftover hit for the pump
  // would fail it.
  await expect(courses.getByRole('link')).toHaveText([/安全/, /安全/, /安全/])
  await expect(app.front.getByRole('region', { name: '题库学习' }).locator('.kv-card')).toHaveCount(4)

  // Loading more repeats the request with a larger page of 12 instead of adding a second page.
  await courses.locator('.kv-load-more').tap()
  await expect.poll(() => demo.requests(courseApi.GetList).at(-1)?.page).toMatchObject({ PageSize: 12 })
  await app.back()
  await expect(app.front.getByText('任务进度')).toBeVisible()
})

/**
 * The third column is the name of the link or button on a hit that leads to the path in the
 * fourth.
 */
const SEARCHES: [tab: string, text: string, way: string | RegExp, path: RoutePath][] = [
  ['课程学习', '有限空间', /作业安全规范/, '/pages/courseLearning/study/study'],
  ['专题专项', '冬季', /厂区禁令/, '/pages/courseLearning/study/study'],
  ['我的培训班', '危险作业', '继续学习', '/pages/trainingClass/study/study'],
  ['培训矩阵', '常减压', '开始学习', '/pages/island/study/study'],
  ['我的考试', '季度', /^开始/, '/pages/exam/confirm/confirm'],
  ['问卷调查', '检修', '参与问卷', '/pages/questionnaire/fillin/fillin'],
  ['资料库', '指导手册', /有限空间/, '/pages/article/detail/detail'],
  ['经验分享', '班前', /电气安全/, '/pages/experience/detail/detail'],
]

/**
 * Needs the search view to be open. The highlighted text shows that the hits belong to this search
 * before the tab is opened, and the returned panel confines later taps to that kind.
 */
async function searchIn(app: App, tab: string, text: string) {
  const view = app.front.locator('.search-view')
  await search(app, text)
  await expect(view.getByRole('region', { name: tab }).locator('mark').first()).toHaveText(text)
  await view.getByRole('tab', { name: tab }).tap()
  return view.getByRole('tabpanel', { name: tab })
}

test('every kind of search finds its records, and their cards lead on', async ({ app }) => {
  // Triples the time limit, as eight searches and page visits run in one test.
  test.slow()
  await app.open(HOME)
  await app.front.locator('.kv-search').tap()
  for (const [tab, text, name, path] of SEARCHES) {
    const hits = await searchIn(app, tab, text)
    // Some cards are links and others carry a button, so either will do.
    await hits.getByRole('link', { name }).or(hits.getByRole('button', { name })).first().tap()
    await app.expectPage(path)
    // Back to the search view, where the next round types its text.
    await app.back()
  }
})

test('the web build searches all that the phone app does', async ({ app }) => {
  // Logs in for the web build before opening, then repeats the searches without following the
  // cards.
  await app.login('learner', { web: true })
  await app.open(HOME)
  await app.front.locator('.kv-search').tap()
  for (const [tab, text] of SEARCHES) await searchIn(app, tab, text)
})

test('a bank is practised and a class is joined from among the hits', async ({ app }) => {
  await app.open(HOME)
  await app.front.locator('.kv-search').tap()
  const classes = await searchIn(app, '我的培训班', '红十字')
  // Joining happens on the card itself, which must then show that the request awaits approval.
  await classes.getByRole('button', { name: '立即报名' }).tap()
  await expect(classes).toContainText('已报名，班主任审核中')

  const banks = await searchIn(app, '题库学习', '应知应会')
  // Practising a bank first opens a dialog, and the test ends there.
  await banks.getByRole('button', { name: '开始练习' }).tap()
  await expect(app.dialog).toBeVisible()
})
