import type { App } from '../harness'

/** Lets an on-screen keyboard cover this many pixels; 0 puts it away. */
export const setKeyboardHeight = (app: App, height: number) =>
  app.page.evaluate((covered) => {
    const viewport = window.visualViewport!
    Object.defineProperty(viewport, 'height', { value: innerHeight - covered, configurable: true })
    viewport.dispatchEvent(new Event('resize'))
  }, height)
