/*
 * Runs the face photo and face check pages in a browser with a simulated camera, whose feed can be
 * still, blinking or refused. The check compares a live picture with the stored photo, and its
 * outcome is read from the app's storage once the page has been left. Camera feeds, queued
 * comparison results and request failures are set before the step that uses them. Other tests swap
 * browser functions before the page loads, to reach the web camera, the system camera and the
 * cases where neither starts at first.
 */
import type { Route } from '@playwright/test'
import sharp from 'sharp'
import { examIdOf } from '../demo/exams'
import { approveCompares, compares, removeFacePhoto, setCompareResults } from '../demo/face'
import { passAudits, SECOND } from '../demo/frame'
import { faceCompareApi, facePhotoApi } from '../src/api/face'
import { fileHandlers } from '../src/api/files'
import { FACE_CHECK_TIME, feedCamera, jamShutter, startWebCamera, type CameraFeed } from './helpers/camera'
import { expect, test } from './harness'
import type { App } from './harness/app'

const CHECK = '/pages/answer/facePopup/facePopup'
const CAMERA = '/pages/personal/face-camera/face-camera'
const CONFIRM = '/pages/personal/face-confirm/face-confirm'
/**
 * For assertions that have to wait for the face check itself, which takes longer than an ordinary
 * page update.
 */
const patiently = { timeout: FACE_CHECK_TIME }

// Called outside a test, this triples the time limit of each test in the file.
test.slow()

async function openCheck(app: App, feed: CameraFeed, isFixed = '') {
  await feedCamera(app.page, feed)
  await app.launch(CHECK, { moduleId: 310102, projectId: 'monthly', id: 'launcher', isFixed })
  await app.expectPage(CHECK)
}

/**
 * Waits for the page to be left before reading the record, which would otherwise be read too
 * early. The ids are compared as strings although `openCheck` passes `moduleId` as a number.
 */
async function expectLeft(app: App, result: 'pass' | 'error') {
  await expect(app.front).not.toHaveAttribute('data-path', CHECK, patiently)
  expect(await app.stored('kv-face-popup-record')).toMatchObject({
    ModuleId: '310102',
    ProjectId: 'monthly',
    result,
  })
}

const photo = (app: App) => app.front.getByRole('img', { name: '人脸照片' })

/**
 * Uses the picture's own pixels, not its size on screen, so cropping and scaling are really
 * measured.
 */
const photoSize = (app: App) =>
  photo(app).evaluate(({ naturalWidth: width, naturalHeight }: HTMLImageElement) => ({
    width,
    ratio: width / naturalHeight,
  }))

/**
 * `evaluate` on the video runs inside the iframe, so `window` here is the camera frame's and not
 * the app's.
 */
const cameraRequest = (app: App) =>
  app.front
    .frameLocator('iframe')
    .locator('video')
    .evaluate(() => window.cameraRequest)

/** Answers the system's camera, which `opener` starts, with a large landscape picture. */
async function takeSystemPhoto(app: App, opener: string | RegExp) {
  const create = { width: 2800, height: 2100, channels: 3, background: 'tan' } as const
  const buffer = await sharp({ create }).jpeg().toBuffer()
  // Listening starts before the tap; the other way round the chooser could open unnoticed.
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap(opener)])
  expect(await chooser.element().getAttribute('capture')).toBe('user')
  await chooser.setFiles({ name: 'me.jpg', mimeType: 'image/jpeg', buffer })
}

test('the first face photo, from the camera to its approval', async ({ app, demo, page }) => {
  removeFacePhoto('learner')
  await openCheck(app, 'still')
  await expect(app.dialog).toContainText('未检测到照片')
  await app.tap('确定')
  await app.expectPage(CAMERA)

  // Switching must not add a history entry, or going back would need an extra step to leave the
  // page.
  const steps = await page.evaluate(() => history.length)
  await app.tap('切换摄像头')
  expect(await page.evaluate(() => history.length)).toBe(steps)
  await app.tap('拍照')
  await app.expectPage(CONFIRM)
  // Polled because a picture that has not loaded measures 0 by 0, which gives `NaN`.
  await expect.poll(async () => (await photoSize(app)).ratio).toBeCloseTo(5 / 7)

  // Neither failure may cost the photo, and it is uploaded only once.
  demo.fail(fileHandlers.upload)
  demo.fail(facePhotoApi.UploadMyFacePhoto)
  // The first tap fails at the upload, the second uploads but fails to register the photo, and the
  // third registers it. The two registrations must carry equal data, so the third tap reuses the
  // earlier upload.
  for (const toast of ['上传失败', '上传失败', '上传成功']) {
    await app.tap('确认')
    await app.settle()
    await app.expectToast(toast)
  }
  const [first, second] = demo.requests(facePhotoApi.UploadMyFacePhoto)
  expect(second?.data).toEqual(first?.data)

  await app.expectPage('/pages/personal/face/index')
  await expect(app.front.getByRole('button', { name: '重新上传' })).toBeDisabled()
  // Until the audit passes, the photo cannot be replaced; afterwards the button is enabled again.
  passAudits()
  await app.tap('审核记录')
  await expect(app.front).toContainText('已通过')
  await app.back()
  await expect(app.front.getByRole('button', { name: '重新上传' })).toBeEnabled()
  await expect(photo(app)).toBeVisible()
})

test('a picture from another window or from the address is not taken', async ({ app, page }) => {
  await feedCamera(page, 'still')
  await app.open(CAMERA)
  await page.evaluate(() =>
    postMessage({ type: 'image', image: document.createElement('canvas').toDataURL() }, '*'),
  )
  await app.tap('拍照')
  // An untouched canvas is 300 pixels wide, so anything wider must have come from the camera and
  // not from the posted message.
  await expect.poll(async () => (await photoSize(app)).width).toBeGreaterThan(300)

  await app.open(CONFIRM, { src: 'static/user/face_default.png' })
  await expect(photo(app)).toHaveCount(0)
  await expect(app.front.getByRole('button', { name: '确认' })).toBeDisabled()
})

test('a check that fails and then passes', async ({ app, demo }) => {
  // Queues one failure, so the first comparison fails and the repeat passes; two comparisons must
  // be recorded.
  setCompareResults('Fail')
  await openCheck(app, 'blinking')
  await expect(app.dialog).toContainText('识别失败', patiently)
  await app.tap('再试一次')
  await expectLeft(app, 'pass')

  expect(demo.lastData(faceCompareApi.AddCompare)).toMatchObject({ ModuleId: 310102, RecordId: null })
  expect(compares.all()).toHaveLength(2)
  expect(await app.stored('kv-face-popup-record-list')).toEqual(compares.all().map(({ Id }) => Id))
})

test('a photo that is moved about times out, and is never sent', async ({ app, demo }) => {
  // Time has to be under control before the countdown starts, so that ten seconds can be skipped
  // without waiting.
  await app.controlClock()
  await openCheck(app, 'still')
  await expect(app.front.getByRole('timer')).toContainText(/剩余 (10|\d) 秒/, patiently)
  // Not even the first action is done, which would fill half of the ring.
  expect(Number(await app.front.locator('.lens .done').getAttribute('stroke-dashoffset'))).toBeGreaterThan(
    0.5,
  )
  await app.skip(10 * SECOND)
  await expect(app.dialog).toContainText('操作超时', patiently)
  // Running out of time must end the check on the device, with no comparison requested.
  expect(demo.requests(faceCompareApi.AddCompare)).toEqual([])

  await app.back()
  await expect(app.dialog).toContainText('确定要取消人脸识别吗')
  await app.tap('确定')
  await expectLeft(app, 'error')
})

test('whatever goes wrong on the way leaves a way on', async ({ app, demo, page }) => {
  demo.fail(facePhotoApi.GetMyFacePhoto)
  demo.fail(faceCompareApi.AddCompare)
  // The route handler reads `lost` at each request, so assigning it later moves the failure to
  // another file.
  let lost = '.wasm'
  await page
    .context()
    .route('**/static/face/*', (route) =>
      route.request().url().endsWith(lost) ? route.abort() : route.fallback(),
    )
  await openCheck(app, 'refused')
  await app.tap('再试一次')
  await expect(app.dialog).toContainText('权限受限')

  await feedCamera(page, 'blinking')
  await app.tap('前往设置')
  await expect(app.dialog).toContainText('相机权限未开启')
  await app.tap('确定')
  for (const next of ['facemesh.bin', 'nothing']) {
    await expect(app.dialog).toContainText('无法开始识别', patiently)
    await app.settle()
    // Changed before the retry, whose requests must see the new value. The first retry loses
    // `facemesh.bin` instead of the `.wasm` file; the second loses nothing, and reaches the
    // comparison that was set to fail.
    lost = next
    await app.tap('再试一次')
  }
  await expect(app.dialog).toContainText('识别失败', patiently)
  await app.tap('取消')
  await expectLeft(app, 'error')
})

test('the tracker loads from the confirmation of an exam on, and the check shows how far it is', async ({
  app,
  page,
}) => {
  const held: Route[] = []
  // The request is stored and not answered, so the download stays pending until `fallback()` is
  // called below.
  await page.context().route('**/facemesh.bin', (route) => void held.push(route))
  await feedCamera(page, 'still')
  await app.controlClock()
  await app.launch('/pages/exam/confirm/confirm', { examId: examIdOf('hot-work'), moduleId: 340101 })
  // The download must already have begun on the confirmation page, before the check is opened.
  await expect.poll(() => held.length, patiently).toBe(1)

  await expect(app.front.getByRole('button', { name: /我已阅读/ })).toBeVisible()
  await app.skip(10 * SECOND)
  await app.tap('确认无误，开始考试')
  await expect(app.front.getByRole('progressbar')).toContainText(/2\d%/, patiently)
  await held[0]!.fallback()
  await expect(app.front.getByRole('timer')).toContainText('剩余', patiently)
  // Still one request: the check waits for the download already under way and does not start its
  // own.
  expect(held).toHaveLength(1)
})

test('a refused camera on the capture page starts once it is allowed', async ({ app, page }) => {
  await feedCamera(page, 'refused')
  await app.open(CAMERA, { have: true })
  await expect(app.dialog).toContainText('相机权限未开启')
  // The feed is changed before 确定, because confirming makes the page try the camera again.
  await feedCamera(page, 'still')
  await app.tap('确定')
  await app.tap('拍照')
  await app.expectPage(CONFIRM, { have: true })
})

test('the camera page asks for a tap, turns round, stops and reopens', async ({ app, page }) => {
  await feedCamera(page, 'still')
  await page.addInitScript(() => {
    // The script also runs in frames where `mediaDevices` may be absent, as in insecure contexts;
    // patching there would throw.
    if (!navigator.mediaDevices) return
    navigator.mediaDevices.enumerateDevices = async () =>
      ['Front', 'Wide', 'Back'].map(
        (label) => ({ kind: 'videoinput', label, deviceId: label }) as MediaDeviceInfo,
      )
    const { play } = HTMLMediaElement.prototype
    // Rejects the first `play()` as a browser that blocks autoplay does, then restores the real
    // method so that the tap succeeds.
    HTMLMediaElement.prototype.play = () => {
      HTMLMediaElement.prototype.play = play
      return Promise.reject(new DOMException('A tap is needed', 'NotAllowedError'))
    }
  })
  await app.open(CAMERA)
  const video = app.front.frameLocator('iframe').locator('video')
  const tip = app.front.getByText('请点击屏幕中心开启摄像头')
  await expect(tip).toBeVisible()
  await video.tap()
  await expect(tip).toBeHidden()
  // The front camera's picture is transformed, the back camera's is not; the check after the
  // switch relies on this difference.
  await expect(video).not.toHaveCSS('transform', 'none')

  await app.tap('切换摄像头')
  // The switch has to pick `Back` and pass over `Wide`, which comes next in the list.
  await expect.poll(() => cameraRequest(app)).toEqual({ deviceId: { exact: 'Back' } })
  await expect(video).toHaveCSS('transform', 'none')

  // Runs in the camera frame, where replacing just the fragment steers the page without reloading
  // it or adding to the history.
  const command = (fragment: string) => video.evaluate((_, hash) => location.replace(hash), fragment)
  const running = () => video.evaluate(({ srcObject }: HTMLVideoElement) => (srcObject as MediaStream).active)
  await command('#closeMedia=1')
  await expect.poll(running).toBe(false)
  await command('#switchCount=1')
  await expect.poll(running).toBe(true)
})

test('the system camera stands in for one that does not start, and takes the photo again', async ({
  app,
  page,
}) => {
  await page.addInitScript(() => {
    // This promise never settles, so the camera is neither granted nor refused and the page must
    // offer the system camera by itself.
    if (navigator.mediaDevices) navigator.mediaDevices.getUserMedia = () => new Promise(() => {})
  })
  await app.launch(CAMERA)
  await app.front.getByText('点击屏幕使用原生摄像头').waitFor()
  await takeSystemPhoto(app, '点击屏幕使用原生摄像头')
  // Cutting 2800 by 2100 to 5:7 at full height leaves 1500 by 2100, which scaled to a width of
  // 1000 is 1000 by 1400.
  await expect.poll(() => photoSize(app)).toEqual({ width: 1000, ratio: 5 / 7 })

  const first = await photo(app).getAttribute('src')
  await takeSystemPhoto(app, '重新拍照')
  await expect(photo(app)).not.toHaveAttribute('src', first!)
  await app.tap('确认')
  await app.expectToast('上传成功')
})

test('the web camera of a check takes its picture by itself, or leaves it to the system camera', async ({
  app,
  page,
}) => {
  removeFacePhoto('learner')
  // The failure meets the picture the web camera takes by itself, the `OK` the one from the system
  // camera.
  setCompareResults('Fail', 'OK')
  await openCheck(app, 'still')
  await expect(app.dialog).toContainText('未检测到照片')
  await startWebCamera(page)
  await expect(app.dialog).toContainText('识别失败', patiently)

  // Jammed before the camera starts, so no automatic picture comes and the manual way has to be
  // used.
  await jamShutter(page)
  await startWebCamera(page)
  await expect(app.front).toContainText('请将脸部置于图像正中心')
  // The request is wider than high: 156 × 7 / 5 = 218.4, the photo's 5:7 turned on its side.
  expect(await cameraRequest(app)).toMatchObject({ width: { ideal: 218.4 }, height: { ideal: 156 } })
  await takeSystemPhoto(app, /点击手动拍照/)
  await expectLeft(app, 'pass')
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
  // Going back neither leaves a fixed check nor asks whether to; the close button is tried next.
  await expect(app.dialog).toHaveCount(0)
  await app.tap('关闭')
  await feedCamera(page, 'blinking')
  // Holds the result until the administrator's approval is in place; otherwise the app could learn
  // of the failure first.
  const release = demo.hold(faceCompareApi.GetResultLasSeconds)
  await app.tap('确定')
  await app.expectToast('不允许退出认证，正在重新尝试')

  // There must be a comparison to approve before `approveCompares()` is called, and the held
  // result is released after that.
  await expect.poll(() => compares.all().length, patiently).toBe(1)
  approveCompares()
  release()
  await app.expectToast('管理员修改了识别结果')
  await expectLeft(app, 'pass')
})
