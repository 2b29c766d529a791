import { tryOnScopeDispose } from '@vueuse/core'
import mitt from 'mitt'

declare global {
  /** Event name -> payload. Whoever sends an event adds it to this interface. */
  interface AppEvents {
    appShow: void
    appHide: void
  }
}

const bus = mitt<Record<string, unknown>>()

export function emitEvent<Name extends keyof AppEvents>(
  name: Name,
  ...[payload]: AppEvents[Name] extends void ? [] : [AppEvents[Name]]
): void {
  bus.emit(name, payload)
}

/** Listens until the calling component ends, or until the returned function is called. */
export function onEvent<Name extends keyof AppEvents>(
  name: Name,
  handler: (payload: AppEvents[Name]) => unknown,
): () => void {
  const listener = (payload: unknown) => void handler(payload as AppEvents[Name])
  const stop = () => bus.off(name, listener)
  bus.on(name, listener)
  tryOnScopeDispose(stop)
  return stop
}
