import { promiseTimeout } from '@vueuse/core'
import type { DecodeQR } from 'qr/decode.js'
import { closeCamera, openBackCamera } from './stream'

const BETWEEN_FRAMES = 120
/** Enough for a printed code at arm's length, and quick to search on an old phone. */
const MAX_SIDE = 720

/** The square in the middle of the picture, where the viewfinder's frame is. */
function middleOf(video: HTMLVideoElement, context: CanvasRenderingContext2D) {
  const { videoWidth, videoHeight } = video
  const side = Math.min(videoWidth, videoHeight)
  if (!side) return undefined
  const size = Math.min(side, MAX_SIDE)
  context.canvas.width = context.canvas.height = size
  context.drawImage(video, (videoWidth - side) / 2, (videoHeight - side) / 2, side, side, 0, 0, size, size)
  return context.getImageData(0, 0, size, size)
}

/** The decoder throws where it finds no code. */
function textIn(frame: ImageData, decode: DecodeQR) {
  try {
    return decode(frame)
  } catch {
    return undefined
  }
}

/**
 * Shows the back camera in `video` until it sees a QR code, and gives the code's text; undefined once aborted.
 * Rejects when there is no camera to be had.
 */
export async function scanQrCode(video: HTMLVideoElement, signal: AbortSignal): Promise<string | undefined> {
  const stream = await openBackCamera()
  try {
    const { decodeQR } = await import('qr/decode.js')
    const context = document.createElement('canvas').getContext('2d', { willReadFrequently: true })!
    video.srcObject = stream
    while (!signal.aborted) {
      const frame = middleOf(video, context)
      const text = frame && textIn(frame, decodeQR)
      if (text) return text
      await promiseTimeout(BETWEEN_FRAMES)
    }
    return undefined
  } finally {
    closeCamera(stream)
  }
}
