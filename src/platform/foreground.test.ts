/*
 * Opens the chooser for album and then camera, hiding and showing the page each time, to see that
 * only the camera sets the flag and that return clears it.
 */
import { expect, test } from 'vitest'
import { chooseImages } from './files'
import { atCamera, watchForeground } from './foreground'

function setVisibility(state: DocumentVisibilityState) {
  // Unless configurable, the property could not be redefined by the next call.
  Object.defineProperty(document, 'visibilityState', { value: state, configurable: true })
  document.dispatchEvent(new Event('visibilitychange'))
}

test('the app knows when its own camera has sent it to the background, until it is back', () => {
  watchForeground()
  const seen = (['album', 'camera'] as const).map((source) => {
    void chooseImages({ source })
    setVisibility('hidden')
    const own = atCamera.value
    setVisibility('visible')
    return [own, atCamera.value]
  })
  expect(seen).toEqual([
    [false, false],
    [true, false],
  ])
})
