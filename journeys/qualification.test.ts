/*
 * Follows a learner's standing for a job: audit state, courses, questions, certificates, exams and
 * the promises to be signed. Much of it concerns replies that come late, fail or are null while
 * the chosen job changes; what belongs to one job must never appear under another. chooseJob makes
 * that change, and holding or failing an endpoint beforehand decides which reply is missing when
 * it happens. The promise tests end by checking that signing has an effect beyond the dialog.
 */
import { courseId } from '../demo/courses'
import { heldCertificate, jobIdOf } from '../demo/qualification'
import { jobQualificationApi as api, studentCourseApi } from '../src/api/qualification'
import { expect, test, type App } from './harness'

const POSITION = '/pages/positionQualification/index/index'
const PROMISES = '/pages/positionQualification/promise/promise'

async function chooseJob(app: App, name: string) {
  await app.front.locator('.kv-select').tap()
  await app.dialog.getByText(name).tap()
  await app.tap('确定')
  // The closing dialog could otherwise catch the next tap.
  await expect(app.dialog).toBeHidden()
}

test('slow and failed replies never show one job’s standing under another', async ({ app, demo }) => {
  await app.open(POSITION)
  await chooseJob(app, '内操')
  await expect(app.front.locator('.audit-state')).toHaveText(/待.+,.+,.+审核/)

  // 巡检 gets no state yet, so the field has to be empty and not keep what 内操 showed.
  const release = demo.hold(api.GetJobState)
  await chooseJob(app, '巡检')
  await expect(app.front.locator('.audit-state')).toHaveText('')
  demo.fail(api.GetJobCompliance)
  await chooseJob(app, '顶岗')
  // The late reply for 巡检 arrives when 顶岗 is already chosen, and must be dropped.
  release()
  await app.settle()
  await expect(app.front.locator('.audit-state')).toHaveText('资质审核未通过 >')
  // The failed compliance request leaves the figures unknown, not at zero or at the former job's
  // values.
  await expect(app.front.getByRole('tab')).toHaveText([
    /课程\(- -%\)/,
    /题目\(- -%\)/,
    /证书\(- -%\)/,
    /考试\(- -\)/,
  ])
})

test('courses are filtered and searched, and a knowledge point is practised', async ({ app, demo }) => {
  await app.open(POSITION)
  await app.tap('筛选')
  // 不限 is tapped first and the two states after it; the request then carries just two values, so
  // the narrower choices have replaced it.
  for (const choice of ['不限', '已完成', '学习中'])
    await app.page.getByRole('button', { name: choice, exact: true }).tap()
  await app.page.getByRole('button', { name: '确定' }).tap()
  // Polled, because the filtered request leaves some time after the tap.
  await expect
    .poll(() => demo.requests(api.GetMatrixKnowledgeCourses).at(-1))
    .toMatchObject({
      data: { SearchText: '', MatrixId: null, JobId: jobIdOf('field'), States: [3, 1] },
      page: { PageSize: 12, CurrentPageIndex: 0, SortField1: 'CourseName', SortType1: 'ASC' },
    })

  await app.front.getByRole('tab', { name: '矩阵题目' }).tap()
  // Looked up within its panel, since a search button elsewhere on the page would match as well.
  await app.front.getByRole('tabpanel', { name: '矩阵题目' }).getByRole('button', { name: '搜索' }).tap()
  await app.page.getByRole('searchbox').fill('动火')
  await app.page.keyboard.press('Enter')
  const result = app.page.locator('.search-view')
  await expect(result.locator('.kv-card')).toHaveCount(1)
  await result.getByRole('button', { name: '答题' }).tap()
  await app.settle()
  await app.dialog.getByRole('button').last().tap()
  // The question may take one answer or several, so either kind of control counts.
  await expect(app.front.getByRole('radio').or(app.front.getByRole('checkbox')).first()).toBeVisible()
})

test('the exams stay when their reload fails, but never under another job', async ({ app, demo }) => {
  await app.open(POSITION)
  await app.front.getByRole('tab', { name: '上岗考试' }).tap()
  const exam = app.front.getByText('外操上岗理论考试')
  await expect(exam).toBeVisible()
  // Two failures: one for the reload on return, one for the change of job further down.
  demo.fail(api.GetJobExams, 500, 2)
  await app.background()
  await app.foreground()
  // The first load and the reload. Settling afterwards makes sure that the failure has been
  // handled before the exam is looked for.
  await expect.poll(() => demo.requests(api.GetJobExams)).toHaveLength(2)
  await app.settle()
  await expect(exam).toBeVisible()
  await chooseJob(app, '内操')
  await expect(exam).toBeHidden()
})

test('a certificate reaches its page whole, whatever its name holds', async ({ app, demo }) => {
  // Each of these characters means something in an address: unescaped, & would end the value, #
  // would cut off the rest, and % would start an escape.
  const CertProjName = 'H&S #1 100%'
  demo.answer(api.GetJobCertificates, [{ ...heldCertificate(2), CertProjName }])
  await app.open(POSITION)
  await app.front.getByRole('tab', { name: '岗位证书' }).tap()
  await app.front.getByText(CertProjName).tap()
  await expect(app.front.locator('.facts')).toContainText(CertProjName)
  await app.tap('取证记录')
  await expect(app.front.getByText('获得证书')).toBeVisible()
})

test('a promise can be signed without a detail, but not while that could not be read', async ({
  app,
  demo,
}) => {
  const confirm = app.dialog.getByRole('button', { name: '确定' })
  await app.open(PROMISES)
  // A null detail is a valid answer, so the dialog makes do with what the list knows and can still
  // be confirmed.
  demo.answer(studentCourseApi.GetPromiseCourse, null, 1)
  await app.front.locator('button.course').first().tap()
  for (const tick of await app.dialog.getByRole('checkbox').all()) await tick.tap()
  await expect(app.dialog).toContainText('KC-')
  await expect(confirm).toBeEnabled()

  await app.back()
  // A failed request is different: the learner might miss a detail that exists, so confirming
  // stays locked until the refresh succeeds.
  demo.fail(studentCourseApi.GetPromiseCourse)
  await app.front.locator('button.course').first().tap()
  await expect(app.dialog.getByText('数据请求出错')).toBeVisible()
  await expect(confirm).toBeDisabled()
  await app.tap('刷新')
  await expect(confirm).toBeEnabled()
  // Nothing is left to sign when the list is asked again, so the page has to close itself.
  demo.answer(studentCourseApi.GetCoursesToBePromise, null!)
  await confirm.tap()
  await expect(app.front).not.toHaveAttribute('data-path', PROMISES)
})

test('whoever has no position is not called a learner of one', async ({ app, demo }) => {
  // Null stands for having no job at all.
  demo.answer(api.GetJobs, null!)
  await app.open(POSITION)
  await expect(app.front.locator('.kv-empty')).toBeVisible()
  await expect(app.front).not.toContainText('上岗取证学习中')
})

test('promises are signed singly and together, and complete their courses', async ({ app, demo }) => {
  async function tickBoth() {
    for (const tick of await app.dialog.getByRole('checkbox').all()) {
      // Checked before each tick, so with two boxes the button is proved locked at none and at
      // one.
      await expect(app.dialog.getByRole('button', { name: '确定' })).toBeDisabled()
      await tick.tap()
    }
  }
  // Asks the demo directly, before and after, so the pages under test have no part in the count.
  const finished = async () => (await demo.call(api.GetJobCompliance, jobIdOf('field'))).FinishedCourseCount!
  const before = await finished()
  await app.open('/pages/index/index')
  await app.front.locator('button:has(img[src*="promise-"])').tap()

  await app.front.locator('button.course').first().tap()
  await expect(app.dialog).toContainText('KC-')
  await tickBoth()
  // After the refusal the same dialog is confirmed again without new ticks, so it must stay open
  // and keep them.
  demo.fail(studentCourseApi.SignPrimise, { refuse: '网络繁忙' })
  await app.tap('确定')
  await app.expectToast('网络繁忙')
  await app.tap('确定')
  await app.expectToast('签署成功')
  expect(demo.lastData(studentCourseApi.SignPrimise)).toEqual([courseId('first-aid')])
  await expect(app.dialog).toBeHidden()

  await app.front.getByRole('checkbox').first().tap()
  // The first course is already ticked; selecting all must keep it and add the other, which gives
  // the 2 in the toast.
  await app.front.getByRole('checkbox', { name: '全选' }).tap()
  await app.tap('签署')
  await expect(app.dialog).toBeVisible()
  await tickBoth()
  await app.tap('确定')
  await app.expectToast('批量签署成功(2)')
  await app.expectPage('/pages/index/index')
  await expect(app.front.locator('img[src*="promise-"]')).toBeHidden()
  // One course signed singly and two together.
  expect(await finished()).toBe(before + 3)
})
