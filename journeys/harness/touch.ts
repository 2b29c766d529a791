import type { Locator } from '@playwright/test'

export interface Drag {
  /** How far the finger goes, in px. */
  x?: number
  y?: number
  /** Where it starts, as fractions of the element's width and height. */
  from?: [number, number]
  /** The finger stops before it lifts. Otherwise it flings, and the next tap may only stop that. */
  rest?: boolean
}

const STEPS = 10
const REST = 200

/** A finger's drag as the browser itself sees it: it scrolls, and fires touch and pointer events. */
export async function drag(element: Locator, { x = 0, y = 0, from = [0.5, 0.5], rest }: Drag) {
  await element.waitFor()
  const page = element.page()
  await page.locator('.tap-shield').waitFor({ state: 'detached' })
  const box = (await element.boundingBox())!
  const session = await page.context().newCDPSession(page)
  const at = (part: number) => [
    { x: box.x + box.width * from[0] + x * part, y: box.y + box.height * from[1] + y * part },
  ]

  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) })
  for (let step = 1; step <= STEPS; step++) {
    await session.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(step / STEPS) })
  }
  if (rest) await page.waitForTimeout(REST)
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await session.detach()
}
