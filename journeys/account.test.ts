/*
 * Walks through the account pages in a browser: pictures, profile fields, phone, e-mail, password
 * and logging off. Steps go through the app's own controls, while outcomes are also checked in the
 * demo's stores and recorded requests, which run in the same process. Several tests make one
 * request fail first and then repeat the step, to show that a failure leaves the page usable and
 * the saved data intact.
 */
import sharp from 'sharp'
import { DEMO_PASSWORD } from '../demo/frame'
import { account, getFile } from '../demo/stores'
import { accountApi, personalCenterApi } from '../src/api/account'
import { fileHandlers } from '../src/api/files'
import { expect, test, type App } from './harness'
import { enterCode, field, fill, HOME, LOGIN, logIn } from './helpers/loginSteps'

const ACCOUNT = '/pages/personal/account/index'

type FilePayload = { name: string; mimeType: string; buffer: Buffer }

const row = (app: App, title: string) => app.front.locator('.kv-menu-row', { hasText: title })

async function choosePicture(app: App, place: string, file?: FilePayload) {
  // The screenshot comes before the tap, so that the dialog is not in it. It serves as the picture
  // when the caller passes no file.
  const buffer = await app.page.screenshot({ clip: { x: 0, y: 0, width: 80, height: 50 } })
  await app.tap(place)
  // The wait has to start before the tap that opens the chooser; otherwise the event could pass
  // unnoticed.
  const chooser = app.page.waitForEvent('filechooser')
  await app.dialog.getByRole('button').first().tap()
  await (await chooser).setFiles(file ?? { name: 'picture.png', mimeType: 'image/png', buffer })
  await expect(app.dialog).toBeHidden()
  await app.settle()
}

test('a photo is sent upright, smaller and without the place where it was taken', async ({ app }) => {
  // Orientation 6 means that the stored 2800 × 2100 pixels are shown turned by 90 degrees, as 2100
  // × 2800. Scaled to a height of 2048, the width becomes 2100 × 2048 / 2800 = 1536.
  const photo = await sharp({ create: { width: 2800, height: 2100, channels: 3, background: 'tan' } })
    .withMetadata({ orientation: 6 })
    .withExifMerge({ IFD3: { GPSLatitudeRef: 'N', GPSLatitude: '31/1 12/1 0/1' } })
    .jpeg()
    .toBuffer()
  // Makes sure that the photo has the metadata at all; without it, its absence from the sent file
  // would prove nothing.
  expect(photo.includes('Exif')).toBe(true)
  await app.open(ACCOUNT)
  await choosePicture(app, '头像', { name: 'IMG_1.HEIC', mimeType: 'image/heic', buffer: Buffer.from('?') })
  await app.expectToast('图片无法读取，请换一张')

  const { Portrait } = account('learner')
  await choosePicture(app, '头像', { name: 'IMG_2.JPG', mimeType: 'image/jpeg', buffer: photo })
  // The upload goes on after the dialog has closed, so the store is polled until the portrait
  // differs from the one read before.
  await expect.poll(() => account('learner').Portrait).not.toBe(Portrait)
  const sent = getFile(account('learner').Portrait)
  expect(sent.name).toBe('IMG_2.jpg')
  expect(sent.bytes().includes('Exif')).toBe(false)
  expect(await sharp(sent.bytes()).metadata()).toMatchObject({ width: 1536, height: 2048 })
})

test('later changes of the profile keep the identity photos', async ({ app, demo }) => {
  await app.open(ACCOUNT)
  await app.tap('身份证照片')
  await choosePicture(app, '人像面')
  // Fails the upload of the second side only. The first side is kept, and the button stays
  // disabled until the second has been chosen again.
  demo.fail(fileHandlers.upload)
  await choosePicture(app, '国徽面')
  await app.expectToast('上传失败')
  await expect(app.front.getByRole('button', { name: '开始上传' })).toBeDisabled()
  await choosePicture(app, '国徽面')
  await app.tap('开始上传')
  await expect(row(app, '身份证照片')).toContainText('已上传')

  demo.fail(personalCenterApi.EditPeople)
  await app.tap('女')
  await app.expectToast('修改失败')
  // The refused change must not stay on screen: the choice falls back to what the server still
  // holds.
  await expect(app.front.getByRole('radio', { name: '男' })).toBeChecked()
  await app.tap('女')
  await app.expectToast('修改成功')
  const { Portrait } = account('learner')
  await choosePicture(app, '头像')
  await expect.poll(() => account('learner').Portrait).not.toBe(Portrait)

  const saved = await demo.call(personalCenterApi.GetInfo, undefined)
  expect(saved.Sex).toBe('Female')
  // Both sides of the identity card and the portrait are still there, although the sex and the
  // portrait were saved after the card. A save that sent just its own field or picture would lose
  // some of them.
  expect(saved.PictureList?.map(({ PictureType }) => PictureType).sort()).toEqual([1, 2, 3])
})

test('a phone is changed after proving the old one, and an e-mail address is bound', async ({ app }) => {
  // Without an address the row reads 未绑定, which the second half of the test taps.
  account('learner').email = ''
  await app.open(ACCOUNT)
  await app.tap('电话')
  await fill(app, { 验证码: 'wrong' })
  await app.tap('下一步')
  await app.expectToast('验证码错误或已过期')
  await enterCode(app)
  await app.tap('下一步')
  await fill(app, { 新手机号: '13912345678' })
  await enterCode(app)
  await app.tap('确认修改')
  await expect(row(app, '电话')).toContainText('139****5678')

  await app.tap('未绑定')
  await fill(app, { 邮箱: 'zhang@example.com' })
  await enterCode(app)
  await app.tap('确认绑定')
  await app.expectToast('绑定成功')
  await expect(row(app, '邮箱')).toContainText('zh***@example.com')
})

test('a password change ends the login and forgets the remembered password', async ({ app, demo }) => {
  await app.login(null, { storage: { 'systemStore-rememberLogin': true } })
  await app.open(LOGIN)
  await logIn(app, 'learner')
  await app.expectPage(HOME)
  await app.open('/pages/personal/password/index')
  // The new passwords differ just in the case of one letter. The mismatch is reported before
  // anything is sent, so the wrong old password does not come up until the next attempt.
  await fill(app, { 原密码: 'wrong', 新密码: 'Anquan-2077', 确认新密码: 'anquan-2077' })
  await app.tap('确认修改')
  await app.expectToast('密码不一致')
  expect(demo.requests(accountApi.UpdatePassword)).toEqual([])
  await fill(app, { 确认新密码: 'Anquan-2077' })
  await app.tap('确认修改')
  await app.expectToast('原密码不正确')
  await fill(app, { 原密码: DEMO_PASSWORD })
  await app.tap('确认修改')
  await app.expectPage(LOGIN)

  await app.tap('记住密码')
  await app.open(LOGIN)
  await expect(field(app, '账号')).toHaveValue('learner')
  // The account name is still filled in, but the old password would no longer work and must not
  // come back.
  await expect(field(app, '密码')).toHaveValue('')
})

test('an account that is logged off cannot log in again', async ({ app }) => {
  await app.open(ACCOUNT)
  await app.tap('账号注销')
  await app.tap('确认注销')
  await enterCode(app)
  await app.tap('立即注销')
  await app.expectPage(LOGIN)
  await logIn(app, 'learner')
  await app.expectToast('该用户不存在')
})
