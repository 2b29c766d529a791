/*
 * Fills in evaluations through the list and the form, and checks what is saved and how the list
 * changes with it. The first test follows one evaluation from an incomplete form through a failed
 * save to its read-only view; the others go back before the reply comes, or compare the page with
 * the state of the training class.
 */
import { classId } from '../demo/classes'
import { assessmentId } from '../demo/evaluations'
import { trainingClassApi } from '../src/api/classes'
import { assessmentApi } from '../src/api/evaluations'
import { expect, test, type App } from './harness'

const LIST = '/pages/evaluation/index/index'

const card = (app: App, name: string) => app.front.locator('.kv-card', { hasText: name })
/**
 * The exact name matters: a loose match for 1 would also find 10.
 */
const score = (app: App, question: string, name: string) =>
  app.front.getByRole('radiogroup', { name: question }).getByRole('radio', { name, exact: true })

test('an evaluation is written, and read again', async ({ app, demo }) => {
  await app.open(LIST)
  await expect(card(app, '仿真操作培训')).toContainText('请尝试使用PC, 微信')
  await expect(card(app, '仿真操作培训').getByRole('button')).toHaveCount(0)
  await card(app, '应急救援实操').getByRole('button', { name: '开始填写' }).tap()

  await score(app, '贴合程度', '5').tap()
  await score(app, '时间与场地', '4').tap()
  await score(app, '讲解清晰', '9').tap()
  await app.front.getByRole('textbox').last().fill('多留些答疑时间')
  await app.tap('提交')
  await app.expectToast('评估未完成，暂无法提交')
  // The 9 is the sum of the scores 5 and 4 given above. Only this part is flagged, since its text
  // box is still empty, while the last box has been filled.
  await expect(app.front.locator('.flagged')).toHaveText([/培训组织.*合计 9 \/10分/])
  await app.front.getByRole('textbox').first().tap()
  await app.page.keyboard.type('场地偏小')
  await expect(app.front.locator('.flagged')).toHaveCount(0)

  // Only the first save fails. The form has to keep its contents, as the second tap on 提交 sends
  // them without anything being filled in again.
  demo.fail(assessmentApi.SaveAnswer)
  await app.tap('提交')
  await app.expectToast('数据保存失败，请稍后重试')
  await app.tap('提交')
  await app.expectPage(LIST)
  expect(demo.lastData(assessmentApi.SaveAnswer)).toMatchObject({
    TrainingAssessModel: { AssessmentId: assessmentId('rescue'), Purpose: 1, State: 1, ModuleId: 320101 },
  })

  await app.front.getByRole('tab', { name: '已完成' }).tap()
  await expect(card(app, '应急救援实操').last()).toContainText('18人已填写')
  await card(app, '应急救援实操').getByRole('button', { name: '查看详情' }).last().tap()
  await expect(score(app, '讲解清晰', '9')).toBeChecked()
  await expect(score(app, '讲解清晰', '8')).toBeDisabled()
  await expect(app.front.getByRole('textbox').first()).toHaveValue('场地偏小')
  await expect(app.front.getByRole('textbox').first()).not.toBeEditable()
  await expect(app.front.getByRole('button', { name: '提交' })).toHaveCount(0)
})

test('an evaluation that arrives after the learner has gone back leaves the list', async ({ app, demo }) => {
  await app.open(LIST)
  await card(app, '应急救援实操').getByRole('button').tap()
  for (const question of ['贴合程度', '时间与场地', '讲解清晰']) await score(app, question, '5').tap()
  for (const box of await app.front.getByRole('textbox').all()) await box.fill('很有收获')
  const release = demo.hold(assessmentApi.SaveAnswer)
  await app.tap('提交')
  await app.back()
  // The held save has not been answered, so the evaluation is still open in the list. Its reply
  // must remove the card although the form that sent it has been left.
  await expect(card(app, '应急救援实操')).toBeVisible()
  release()
  await expect(card(app, '应急救援实操')).toHaveCount(0)
})

test('the evaluation of a training class is shown alone, and counts for its class', async ({ app, demo }) => {
  const ClassId = classId('safety')
  // Called directly and not through the page, to learn the evaluation's id; the same call at the
  // end shows that the class counts it as written.
  const { Assess } = await demo.call(trainingClassApi.GetAssess, { ClassId })
  await app.open(LIST, { id: Assess!.AssessId })
  await expect(app.front.locator('.kv-card')).toHaveText([/来自网络培训班<危险作业安全管理能力提升班>/])
  await app.tap('开始填写')

  for (const question of ['贴合程度', '时间与场地', '讲解清晰']) await score(app, question, '5').tap()
  for (const box of await app.front.getByRole('textbox').all()) await box.fill('很有收获')
  await app.tap('提交')
  await app.expectPage(LIST)
  await expect(app.front.locator('.kv-card')).toHaveCount(0)
  expect(await demo.call(trainingClassApi.GetAssess, { ClassId })).toMatchObject({ WriteResult: true })
})
