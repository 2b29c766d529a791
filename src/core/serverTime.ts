import { shallowRef, triggerRef } from 'vue'
import { systemStore } from './systemStore'

/** Whatever shows the time follows each new measurement. */
const difference = shallowRef({})

/** The server's time in ms, as well as the device knows it. */
export function serverNow(): number {
  void difference.value
  return Date.now() + (systemStore.servertimediff ?? 0)
}

export function setServerTime(time: number): void {
  systemStore.servertimediff = time - Date.now()
  triggerRef(difference)
}
