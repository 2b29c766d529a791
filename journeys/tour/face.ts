/*
 * Exports the stops for the face photo, its audit and the face check that comes up in a pop-up.
 * The camera stops replace the usual arrival with their own, because the camera feed has to be
 * prepared on the browser page before the app page that uses it is opened.
 */
import { FACE_CHECK_TIME, feedCamera, jamShutter, startWebCamera, type CameraFeed } from '../helpers/camera'
import { expect, stop } from '../harness'
import type { App } from '../harness/app'

const CHECK = '/pages/answer/facePopup/facePopup'
const CAMERA = '/pages/personal/face-camera/face-camera'
const check = { moduleId: 310102, projectId: 'monthly' }

/**
 * The feed goes in first, so the page finds it when it asks for the camera on opening.
 */
async function openCamera(app: App, feed: CameraFeed) {
  await feedCamera(app.page, feed)
  await app.open(CAMERA)
}

const shutter = (app: App) => app.front.locator('.shutter button')

export default [
  stop('/pages/personal/face/index'),
  stop('/pages/personal/face/index', { name: 'waiting', account: 'expert' }),
  stop('/pages/personal/face-audit/index'),
  stop('/pages/personal/face-audit/index', { name: 'no-audits', account: 'limited' }),
  stop(CAMERA, {
    async arrive(app) {
      await openCamera(app, 'still')
      // Nothing is tapped at this stop, so readiness has to be awaited explicitly. The confirm
      // stop needs no such line, as Playwright's tap waits for an enabled button.
      await expect(shutter(app)).toBeEnabled()
    },
  }),
  stop(CAMERA, { name: 'camera-refused', arrive: (app) => openCamera(app, 'refused') }),
  stop('/pages/personal/face-confirm/face-confirm', {
    async arrive(app) {
      await openCamera(app, 'still')
      await shutter(app).tap()
    },
  }),
  stop(CHECK, { name: 'no-photo', query: check, account: 'limited', allow: ['no-back'] }),
  stop(CHECK, {
    name: 'web-camera',
    allow: ['no-back'],
    // Feed and shutter are both set before opening, and the web camera is started on the loaded
    // page afterwards.
    async arrive(app) {
      await feedCamera(app.page, 'still')
      await jamShutter(app.page)
      await app.open(CHECK, check)
      await startWebCamera(app.page)
      await app.front.locator('.h5-camera .kv-button').waitFor()
    },
    account: 'limited',
  }),
  stop(CHECK, {
    name: 'check',
    async arrive(app) {
      await feedCamera(app.page, 'still')
      await app.launch(CHECK, check)
      // Either prompt will do, so the wait does not depend on which one the check asks for first.
      const asking = app.page.locator('[data-prompt="Eye"], [data-prompt="Mouth"]')
      await asking.waitFor({ timeout: FACE_CHECK_TIME })
    },
    steps: {
      cancel: (app) => app.back(),
      async refused(app) {
        await feedCamera(app.page, 'refused')
        await app.dialog.getByRole('button').first().tap()
      },
    },
  }),
]
