/*
 * Replaces getUserMedia in the loaded page with a canvas stream, so only later camera requests get
 * the new picture.
 */
import type { Page } from '@playwright/test'
import encodeQR from 'qr'

/** Holds a printed QR code, or a blank wall, before the camera of the running app. */
export function feedQrCode(page: Page, text: string | null) {
  return page.evaluate(
    (rows) => {
      navigator.mediaDevices.getUserMedia = async () => {
        const canvas = Object.assign(document.createElement('canvas'), { width: 480, height: 640 })
        const context = canvas.getContext('2d')!
        const stream = canvas.captureStream()
        // Whole pixels per cell: 29 rows give 13 px each, 377 in all. No rows give Infinity, which
        // no loop uses.
        const cell = Math.floor(400 / rows.length)
        // Repaints steadily, because a canvas stream delivers frames only when something is drawn.
        const timer = setInterval(() => {
          if (!stream.active) clearInterval(timer)
          context.fillStyle = '#dfe3e8'
          context.fillRect(0, 0, 480, 640)
          context.fillStyle = '#111'
          for (const [y, row] of rows.entries())
            for (const [x, dark] of row.entries())
              if (dark) context.fillRect(40 + x * cell, 120 + y * cell, cell, cell)
        }, 50)
        return stream
      }
    },
    text === null ? [] : encodeQR(text, 'raw'),
  )
}
