import { chooseImages } from '../files'
import { getTempFile, keepTempFile, removeTempFile, type TempFile } from '../tempFiles'

const PHOTO_RATIO = 5 / 7
/** A phone's camera gives many megabytes, which a slow line cannot upload in time. */
const SYSTEM_PHOTO = { maxWidth: 1000, quality: 0.85 }
/** On a photographed A4 certificate, print of five points can still be read. */
const SENT_PICTURE = { maxSide: 2048, quality: 0.8 }

async function decode(picture: Blob | string) {
  if (picture instanceof Blob) return createImageBitmap(picture)
  const bytes = Uint8Array.from(atob(picture.replace(/^data:[^,]*,/, '')), (sign) => sign.charCodeAt(0))
  return createImageBitmap(new Blob([bytes]))
}

/** Draws a picture into the middle of a canvas that it covers. */
function covering(bitmap: ImageBitmap, width: number, height: number) {
  const canvas = new OffscreenCanvas(Math.round(width), Math.round(height))
  const scale = Math.max(canvas.width / bitmap.width, canvas.height / bitmap.height)
  const [w, h] = [bitmap.width * scale, bitmap.height * scale]
  const context = canvas.getContext('2d')!
  // JPEG would turn what is transparent black.
  context.fillStyle = 'white'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.imageSmoothingQuality = 'high'
  context.drawImage(bitmap, (canvas.width - w) / 2, (canvas.height - h) / 2, w, h)
  bitmap.close()
  return canvas
}

export function toDataUrl(picture: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(picture)
  })
}

/** The 5:7 middle of a file or a data URL, as a JPEG. */
export async function cropPhoto(
  picture: Blob | string,
  { maxWidth = Infinity, quality = 1 } = {},
): Promise<Blob> {
  const bitmap = await decode(picture)
  const width = Math.min(bitmap.width, bitmap.height * PHOTO_RATIO, maxWidth)
  return covering(bitmap, width, width / PHOTO_RATIO).convertToBlob({ type: 'image/jpeg', quality })
}

/** One 5:7 photo from the system's front camera; undefined when it is cancelled. Call it from a tap. */
export async function takeSystemPhoto(): Promise<Blob | undefined> {
  const [taken] = await chooseImages({ source: 'camera', facing: 'user' })
  if (!taken) return
  const file = getTempFile(taken.filePath)!
  removeTempFile(taken.filePath)
  return cropPhoto(file, SYSTEM_PHOTO)
}

/** Draws a picture no larger than a square of `maxSide`. */
function within(bitmap: ImageBitmap, maxSide: number) {
  const scale = Math.min(1, maxSide / Math.max(bitmap.width, bitmap.height))
  return covering(bitmap, bitmap.width * scale, bitmap.height * scale)
}

/** Takes the place of a chosen picture: quicker to send, and without a camera's notes of where it was taken. */
export async function shrinkPicture(chosen: TempFile): Promise<TempFile> {
  // An animation would stand still.
  if (chosen.type === 'image/gif') return chosen
  const file = getTempFile(chosen.filePath)!
  removeTempFile(chosen.filePath)
  const { maxSide, quality } = SENT_PICTURE
  const jpeg = await within(await decode(file), maxSide).convertToBlob({ type: 'image/jpeg', quality })
  return keepTempFile(jpeg, chosen.name.replace(/(\.\w+)?$/, '.jpg'))
}

const MAX_SIDE = 640
const QUALITIES = [0.85, 0.7, 0.55, 0.4]

/** A Base64 JPEG of at most `compressSize` KB, or as near to that as a face stays clear. */
export async function compressBase64Image({
  base64,
  compressSize,
}: {
  base64: string
  compressSize: number
}) {
  const canvas = within(await decode(base64), MAX_SIDE)
  let jpeg = new Blob()
  for (const quality of QUALITIES) {
    jpeg = await canvas.convertToBlob({ type: 'image/jpeg', quality })
    if (jpeg.size <= compressSize * 1024) break
  }
  return (await toDataUrl(jpeg)).replace(/^data:[^,]*,/, '')
}
