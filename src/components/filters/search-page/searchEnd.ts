import { createEventHook, type EventHookOn } from '@vueuse/core'
import { inject, provide, type InjectionKey } from 'vue'

const SEARCH_END: InjectionKey<EventHookOn<void>> = Symbol('searchEnd')

export function provideSearchEnd() {
  const { on, trigger } = createEventHook<void>()
  provide(SEARCH_END, on)
  return trigger
}

/** Runs in a search page's content when the search view has closed. */
export function onSearchEnd(handler: () => unknown) {
  inject(SEARCH_END, undefined)?.(handler)
}
