/*
 * Gives an uploader a small piece of the current screen as its PNG, so no picture file is needed.
 */
import type { Locator } from '@playwright/test'
import type { App } from '../harness'

/** Picks a picture from the album into the uploader inside `place`. */
export async function addPicture(app: App, place: Locator = app.front) {
  const buffer = await app.page.screenshot({ clip: { x: 0, y: 0, width: 160, height: 90 } })
  await place.locator('.kv-image-uploader .add').filter({ visible: true }).tap()
  // Listens before the tap, or the chooser could open unnoticed.
  const chooser = app.page.waitForEvent('filechooser')
  await app.dialog.getByRole('button').first().tap()
  await (await chooser).setFiles({ name: 'picture.png', mimeType: 'image/png', buffer })
  await place.locator('.kv-image-uploader img').filter({ visible: true }).first().waitFor()
}
