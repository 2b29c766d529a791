import { approveCompares, compares, removeFacePhoto, setCompareResults } from '../demo/face'
import { passAudits } from '../demo/frame'
import { faceCompareApi, facePhotoApi } from '../src/api/face'
import { fileHandlers } from '../src/api/files'
import { FACE_CHECK_TIME, feedCamera, type CameraFeed } from './camera'
import { expect, test } from './harness'
import type { App } from './harness/app'

const CHECK = '/pages/answer/facePopup/facePopup'
const CAMERA = '/pages/personal/face-camera/face-camera'
const CONFIRM = '/pages/personal/face-confirm/face-confirm'
const patiently = { timeout: FACE_CHECK_TIME }

test.slow()

async function openCheck(app: App, feed: CameraFeed, isFixed = '') {
  await feedCamera(app.page, feed)
  await app.launch(CHECK, { moduleId: 310102, projectId: 'monthly', id: 'launcher', isFixed })
  await app.expectPage(CHECK)
}

async function expectLeft(app: App, result: 'pass' | 'error') {
  await expect(app.front).not.toHaveAttribute('data-path', CHECK, patiently)
  expect(await app.stored('kv-face-popup-record')).toMatchObject({
    ModuleId: '310102',
    ProjectId: 'monthly',
    result,
  })
}

test('the first face photo, from the camera to its approval', async ({ app, demo, page }) => {
  removeFacePhoto('learner')
  await openCheck(app, 'still')
  await expect(app.dialog).toContainText('未检测到照片')
  await app.tap('确定')
  await app.expectPage(CAMERA)

  const steps = await page.evaluate(() => history.length)
  await app.tap('切换摄像头')
  expect(await page.evaluate(() => history.length)).toBe(steps)
  await app.tap('拍照')
  await app.expectPage(CONFIRM)
  const photo = app.front.getByRole('img', { name: '人脸照片' })
  const ratio = () => photo.evaluate((image: HTMLImageElement) => image.naturalWidth / image.naturalHeight)
  await expect.poll(ratio).toBeCloseTo(5 / 7)

  // Neither failure may cost the photo, and it is uploaded only once.
  demo.fail(fileHandlers.upload)
  demo.fail(facePhotoApi.UploadMyFacePhoto)
  for (const toast of ['上传失败', '上传失败', '上传成功']) {
    await app.tap('确认')
    await app.settle()
    await app.expectToast(toast)
  }
  const [first, second] = demo.requests(facePhotoApi.UploadMyFacePhoto)
  expect(second?.data).toEqual(first?.data)

  await app.expectPage('/pages/personal/face/index')
  await expect(app.front.getByRole('button', { name: '重新上传' })).toBeDisabled()
  passAudits()
  await app.tap('审核记录')
  await expect(app.front).toContainText('已通过')
  await app.back()
  await expect(app.front.getByRole('button', { name: '重新上传' })).toBeEnabled()
  await expect(photo).toBeVisible()
})

test('a picture from another window or from the address is not taken', async ({ app, page }) => {
  await feedCamera(page, 'still')
  await app.open(CAMERA)
  await page.evaluate(() =>
    postMessage({ type: 'image', image: document.createElement('canvas').toDataURL() }, '*'),
  )
  await page.waitForTimeout(500)
  await app.expectPage(CAMERA)

  await app.open(CONFIRM, { src: 'static/user/face_default.png' })
  await expect(app.front.getByRole('img', { name: '人脸照片' })).toHaveCount(0)
  await expect(app.front.getByRole('button', { name: '确认' })).toBeDisabled()
})

test('a check that fails and then passes', async ({ app, demo }) => {
  setCompareResults('Fail')
  await openCheck(app, 'blinking')
  await expect(app.dialog).toContainText('识别失败', patiently)
  await app.tap('再试一次')
  await expectLeft(app, 'pass')

  expect(demo.lastData(faceCompareApi.AddCompare)).toMatchObject({ ModuleId: 310102, RecordId: null })
  expect(compares.all()).toHaveLength(2)
  expect(await app.stored('kv-face-popup-record-list')).toEqual(compares.all().map(({ Id }) => Id))
})

test('a still photo times out, and is never sent', async ({ app, demo }) => {
  await openCheck(app, 'still')
  await expect(app.front).toContainText(/请慢慢眨眼|请张嘴/, patiently)
  await expect(app.dialog).toContainText('操作超时', patiently)
  expect(demo.requests(faceCompareApi.AddCompare)).toEqual([])

  await app.back()
  await expect(app.dialog).toContainText('确定要取消人脸识别吗')
  await app.tap('确定')
  await expectLeft(app, 'error')
})

test('whatever goes wrong on the way leaves a way on', async ({ app, demo, page }) => {
  demo.fail(facePhotoApi.GetMyFacePhoto)
  demo.fail(faceCompareApi.AddCompare)
  await page.route('**/facemesh.bin', (route) => route.abort(), { times: 1 })
  await openCheck(app, 'refused')
  await app.tap('再试一次')
  await expect(app.dialog).toContainText('权限受限')

  await feedCamera(page, 'blinking')
  await app.tap(/^(确认|前往设置)$/)
  if (await app.dialog.getByText('相机权限未开启').isVisible()) await app.tap('确定')
  await expect(app.dialog).toContainText('无法开始识别', patiently)
  await app.tap('再试一次')
  await expect(app.dialog).toContainText('识别失败', patiently)
  await app.tap('取消')
  await expectLeft(app, 'error')
})

test('a refused camera on the capture page starts once it is allowed', async ({ app, page }) => {
  await feedCamera(page, 'refused')
  await app.open(CAMERA, { have: true })
  await expect(app.dialog).toContainText('相机权限未开启')
  await feedCamera(page, 'still')
  await app.tap('确定')
  await app.tap('拍照')
  await app.expectPage(CONFIRM, { have: true })
})

test('a fixed check is left only by passing, be it by the word of an administrator', async ({
  app,
  demo,
  page,
}) => {
  setCompareResults('Fail')
  await openCheck(app, 'still', '1')
  await expect(app.front.getByRole('timer')).toContainText('剩余', patiently)
  await app.back()
  await expect(app.dialog).toHaveCount(0)
  await app.tap('关闭')
  await feedCamera(page, 'blinking')
  const release = demo.hold(faceCompareApi.GetResultLasSeconds)
  await app.tap('确定')
  await app.expectToast('不允许退出认证，正在重新尝试')

  await expect.poll(() => compares.all().length, patiently).toBe(1)
  approveCompares()
  release()
  await app.expectToast('管理员修改了识别结果')
  await expectLeft(app, 'pass')
})
