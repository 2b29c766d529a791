import { systemStore } from './systemStore'

/** The server's time in ms, as well as the device knows it. */
export function serverNow(): number {
  return Date.now() + (systemStore.servertimediff ?? 0)
}
