/*
 * Stubs sending and fakes the clock, so a transfer moves only by the progress events dispatched
 * here.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { httpDownload, httpUpload, NETWORK_TIMEOUT } from './http'

afterEach(() => vi.useRealTimers())

test.each([
  ['download', () => httpDownload('/a.zip')],
  ['upload', () => httpUpload('/files', new FormData(), () => {})],
])('a slow %s goes on for as long as it moves, and fails after a silence', async (kind, start) => {
  vi.useFakeTimers()
  const send = vi
    .spyOn(XMLHttpRequest.prototype, 'send')
    .mockClear()
    .mockImplementation(() => {})
  const failed = vi.fn()
  start().catch(failed)
  // Clearing the spy's calls above makes this the current case's request, not the previous one's.
  const request = send.mock.contexts[0] as XMLHttpRequest
  const moving = kind === 'upload' ? request.upload : request

  for (let loaded = 1; loaded < 5; loaded++) {
    // Four waits of 59,999 ms come to 239,996, far past the limit, but each event restarts the
    // count.
    await vi.advanceTimersByTimeAsync(NETWORK_TIMEOUT - 1)
    moving.dispatchEvent(new ProgressEvent('progress', { loaded, total: 10 }))
  }
  expect(failed).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(NETWORK_TIMEOUT)
  expect(failed.mock.lastCall).toMatchObject([{ name: 'TimeoutError' }])
})
