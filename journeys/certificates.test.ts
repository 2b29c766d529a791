/*
 * Takes a learner's certificates through adding, audit, return and sorting. The demo's certificate
 * store is both prepared and read here: a test opens an audit flow, returns a certificate or
 * passes the audits, then looks at what the pages show. Form rows that open a dialog go through
 * `pick`, which leaves the page quiet for the next step.
 */
import { certificateIdOf, certificates, openAuditFlow, returnCertificate } from '../demo/certificates'
import { passAudits } from '../demo/frame'
import { auditProjectApi, jobCertificateApi, jobCertificateTypeApi } from '../src/api/certificates'
import { fileHandlers } from '../src/api/files'
import { expect, test, type App } from './harness'

const LIST = '/pages/personal/certificate/list/index'

/**
 * Opens a row, picks the entry whose text is exactly `choice` and confirms with the dialog's last
 * button. It waits until the dialog is gone, as the next tap could otherwise land on it.
 */
async function pick(app: App, row: string, choice: string) {
  await app.tap(row)
  await app.dialog.getByText(choice, { exact: true }).tap()
  await app.dialog.getByRole('button').last().tap()
  await expect(app.dialog).toBeHidden()
  await app.settle()
}

test('a certificate that first finds no audit flow ends as exactly one record', async ({ app, demo }) => {
  await app.open(LIST)
  await app.tap('添加证书')
  // The projects depend on the type, so this row refuses to open until a type is chosen.
  await app.tap('操作项目')
  await app.expectToast('请优先选择证书类别')
  await pick(app, '证书类别', '职业技能等级证书')
  await pick(app, '操作项目', '仪器仪表维修工')
  await pick(app, '有效期开始时间', '15')
  await app.front.getByLabel('证书编号').fill('S42')
  await app.front.getByLabel('发证机关').fill('技能认定中心')
  // All rows are filled, but the picture is still missing.
  await expect(app.front.getByRole('button', { name: '提交审核' })).toBeDisabled()
  await app.front.locator('.kv-image-uploader .add').tap()
  // Waiting starts before the tap that opens the chooser, or the event could be missed.
  const chooser = app.page.waitForEvent('filechooser')
  await app.dialog.getByRole('button').first().tap()
  await (
    await chooser
  ).setFiles({ name: 'a.png', mimeType: 'image/png', buffer: await app.page.screenshot() })
  await expect(app.dialog).toBeHidden()

  // The fields that the type requires are not known.
  demo.fail(jobCertificateTypeApi.getCertificateTypeInfo)
  // Picking the same type again makes the form ask for its fields once more, and this time the
  // call fails. Submitting stays blocked until 刷新 has fetched them.
  await pick(app, '证书类别', '职业技能等级证书')
  await expect(app.front.getByRole('button', { name: '提交审核' })).toBeDisabled()
  await app.tap('刷新')

  await app.tap('提交审核')
  await app.expectToast('暂未配置审核流！')
  // The first attempt got as far as the missing flow. Now the flow exists, and the second attempt
  // has to carry on with the same record and the same uploaded picture.
  openAuditFlow('仪器仪表维修工')
  await app.tap('提交审核')
  await app.expectPage(LIST)

  expect(certificates.filter(({ JobCertificateCode }) => JobCertificateCode === 'S42')).toHaveLength(1)
  expect(demo.requests(fileHandlers.upload)).toHaveLength(1)
  expect(demo.lastData(auditProjectApi.submitToAudit)).toMatchObject({
    ModuleId: 210603,
    ProjectName: expect.stringMatching(/^仪器仪表维修工证书申请-.+\[learner\]$/),
  })
  passAudits()
  // The audit passes without the page being told; coming back to the foreground must refresh the
  // list.
  await app.background()
  await app.foreground()
  await expect(app.front.getByText('仪器仪表维修工')).toBeVisible()
})

test('a returned certificate goes back to the audit with all its files', async ({ app, demo }) => {
  const id = certificateIdOf('低压电工作业')
  // Read before the certificate is returned, to compare with what the form sends at the end.
  const { ImgIds } = certificates.get(id)
  returnCertificate(id, '请核对编号')
  await app.open(LIST)
  await app.front.getByRole('tab', { name: '审核中' }).tap()
  const release = demo.hold(jobCertificateTypeApi.getCertificateTypeInfo)
  await app.front.getByText('请核对编号').tap()
  // Typed while the type's fields are still on their way: the late reply must not overwrite it, as
  // T9 on the card proves.
  await app.front.getByLabel('证书编号').fill('T9')
  await expect(app.front.getByText('低压电工作业')).toBeVisible()
  await expect(app.front.getByRole('button', { name: '提交审核' })).toBeDisabled()
  release()
  await app.tap('提交审核')

  // The `s` flag lets the dot cross line breaks, since the card's text runs over several lines.
  await expect(app.front.locator('.kv-card', { hasText: 'T9 低压电工作业' })).toContainText(/待审核.+、/s)
  expect(demo.lastData(jobCertificateApi.modifyCertificate)).toMatchObject({ JobCertificateId: id, ImgIds })
})

test('my certificates are sorted and narrowed to those that expire', async ({ app }) => {
  await app.open(LIST)
  const cards = app.front.locator('.kv-card')
  await app.front.locator('.kv-sort').tap()
  await expect(cards.first()).toContainText('长期')
  await app.front.getByRole('checkbox', { name: /过期的\s*1\s*个证书/ }).tap()
  // A list with one pattern also demands that exactly one card is left.
  await expect(cards).toHaveText([/固定式压力容器操作/])
})
