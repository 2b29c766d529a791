import type { Page } from '@playwright/test'
import type { VNode } from 'vue'

/** A face that does what a check asks of it, a photo of it that is moved about, or a declined permission. */
export type CameraFeed = 'blinking' | 'still' | 'refused'

/** How long a check may take on a busy machine, the loading of its models included. */
export const FACE_CHECK_TIME = 40_000

declare global {
  interface Window {
    cameraFeed?: CameraFeed
    /** What this frame last asked of the camera. */
    cameraRequest?: MediaStreamConstraints['video']
  }
}

/** Runs in the browser, in every frame. */
function installCamera(feed: CameraFeed) {
  // Blank pages and frames without a secure origin have no media devices.
  if (!navigator.mediaDevices) return
  window.cameraFeed = feed

  /** `mouth` is 1 when it is wide open. */
  function drawFace(context: CanvasRenderingContext2D, eyesShut: boolean, mouth: number) {
    function oval(colour: string, x: number, y: number, width: number, height: number) {
      context.fillStyle = colour
      context.beginPath()
      context.ellipse(x, y, width, height, 0, 0, 2 * Math.PI)
      context.fill()
    }
    oval('#c9dcee', 240, 320, 500, 500)
    oval('#2f5d94', 240, 650, 220, 150)
    oval('#d9a583', 240, 470, 50, 70)
    oval('#2b211c', 240, 240, 128, 130)
    oval('#e8b896', 240, 310, 112, 150)
    for (const x of [193, 287]) {
      oval('#3a2a20', x, 248, 29, 5)
      oval('#d9a583', x, 276, 29, 17)
      if (eyesShut) oval('#3a2a20', x, 284, 27, 7)
      else {
        oval('#3a2a20', x, 277, 25, 13)
        oval('#ffffff', x, 279, 23, 11)
        oval('#4a2f1c', x, 278, 11, 11)
        oval('#000000', x, 278, 5, 5)
      }
    }
    // The jaw pulls the cheeks down.
    for (const x of [178, 302]) oval('#dd9c85', x, 338 + 8 * mouth, 26, 14)
    oval('#d9a583', 240, 325, 15, 27)
    for (const x of [229, 251]) oval('#9a6a50', x, 345, 6, 4)
    oval('#b9595a', 240, 388 + 10 * mouth, 40, 12 + 21 * mouth)
    oval('#3d1013', 240, 388 + 10 * mouth, 38 - 7 * mouth, 1.5 + 22.5 * mouth)
  }

  const query = navigator.permissions.query.bind(navigator.permissions)
  navigator.permissions.query = async (permission) =>
    permission.name === 'camera'
      ? ({ state: window.cameraFeed === 'refused' ? 'denied' : 'granted' } as PermissionStatus)
      : query(permission)

  navigator.mediaDevices.getUserMedia = async (request) => {
    window.cameraRequest = request?.video
    if (window.cameraFeed === 'refused') throw new DOMException('Permission denied', 'NotAllowedError')
    const canvas = Object.assign(document.createElement('canvas'), { width: 480, height: 640 })
    const context = canvas.getContext('2d', { willReadFrequently: true })!
    const stream = canvas.captureStream()

    /** Tilted, turned, slid half out of the picture and shaken, a second of each. */
    function movePhoto(frame: number) {
      const swing = Math.sin((frame * Math.PI) / 10)
      const movement = Math.floor(frame / 20) % 4
      context.translate(240, 320)
      if (movement === 0) context.transform(1, swing * 0.08, 0, 1 - Math.abs(swing) * 0.3, 0, 0)
      if (movement === 1) context.rotate((swing * Math.PI) / 2)
      if (movement === 2) context.translate(swing * 220, 0)
      if (movement === 3) {
        context.translate(Math.sin(frame * 2) * 20, Math.sin(frame * 3) * 30)
        context.filter = `blur(${frame % 4}px)`
      }
      context.translate(-240, -320)
    }

    // Paced by frames and not by the clock, so that a slow tracker misses nothing.
    let frames = 0
    function paint() {
      if (!stream.active) return
      const prompt = document.querySelector<HTMLElement>('[data-prompt]')?.dataset.prompt
      const asked = window.cameraFeed === 'blinking' && prompt
      context.reset()
      if (window.cameraFeed === 'still' && prompt) movePhoto(frames)
      frames++
      const opening = Math.sin((frames * Math.PI) / 10) ** 2
      drawFace(context, asked === 'Eye' && frames % 10 < 4, asked === 'Mouth' ? opening : 0)
      setTimeout(paint, 50)
    }
    paint()
    return stream
  }
}

/** Puts a drawn face before the phone's camera. Call it before the app opens, and again to change the feed. */
export async function feedCamera(page: Page, feed: CameraFeed = 'blinking') {
  await page.addInitScript(installCamera, feed)
  await page.evaluate((now) => (window.cameraFeed = now), feed)
}

/** Switches an open check to its web camera. No control does that, so this finds the page's own operation. */
export function startWebCamera(page: Page) {
  return page.evaluate(() => {
    function visit({ component, children }: VNode) {
      component?.exposed?.startH5?.()
      if (component) visit(component.subTree)
      else if (Array.isArray(children)) for (const child of children) if (child) visit(child as VNode)
    }
    visit((document.getElementById('app') as unknown as { _vnode: VNode })._vnode)
  })
}

/** Camera pages that open from now on hear no command, so the web camera stays until something else ends it. */
export function jamShutter(page: Page) {
  return page.addInitScript(() => {
    if (window !== top) addEventListener('hashchange', (event) => event.stopImmediatePropagation())
  })
}
