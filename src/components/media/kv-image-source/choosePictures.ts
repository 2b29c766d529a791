import { t } from '@/core'
import { chooseImages, hideLoading, showLoading, showToast, shrinkPicture } from '@/platform'

/** Pictures from the phone, ready to be sent. It tells when one of them cannot be read. Call it from a tap. */
export async function choosePictures(choice: Parameters<typeof chooseImages>[0]) {
  const chosen = await chooseImages(choice)
  if (!chosen.length) return []
  showLoading()
  const shrunk = []
  // In turn: while it is drawn, each takes 50 MB of the phone's memory.
  for (const picture of chosen) shrunk.push(await shrinkPicture(picture).catch(() => undefined))
  const pictures = shrunk.filter((picture) => picture !== undefined)
  if (pictures.length < chosen.length) showToast(t('kv.kvImageUploader.unreadable'))
  else hideLoading()
  return pictures
}
