import {
  inject,
  onBeforeUnmount,
  onMounted,
  onScopeDispose,
  toValue,
  watch,
  type InjectionKey,
  type Ref,
} from 'vue'
import type { Page } from './pageStack'

export const PAGE: InjectionKey<Page> = Symbol('page')

export function usePage(): Page {
  const page = inject(PAGE)
  if (!page) throw new Error('This component must stand inside a page')
  return page
}

function onVisibility(wanted: boolean, hook: () => unknown, immediate: boolean) {
  const { visible } = usePage()
  onMounted(() => watch(visible, (now) => now === wanted && hook(), { immediate, flush: 'sync' }))
}

/** When the component has mounted on a visible page, and each time the page comes back. */
export function onShow(hook: () => unknown): void {
  onVisibility(true, hook, true)
}

/** Each time the page comes back, from under another page or from the background. */
export function onReturn(hook: () => unknown): void {
  onVisibility(true, hook, false)
}

/** When the page is covered or the app goes to the background; not when the page is closed. */
export function onHide(hook: () => unknown): void {
  onVisibility(false, hook, false)
}

export function onUnload(hook: () => unknown): void {
  onBeforeUnmount(hook)
}

function addBackHandler({ backHandlers }: Page, handler: () => unknown) {
  const entry = () => handler()
  backHandlers.push(entry)
  return () => void backHandlers.splice(backHandlers.indexOf(entry), 1)
}

/** Hears the system's back. Returning `true` (not a promise) keeps the page. */
export function onBackPress(handler: () => boolean | void): void {
  onScopeDispose(addBackHandler(usePage(), handler))
}

/** While `open`, the system's back closes this instead of the page; whatever opened last closes first. */
export function useBackToClose(open: Ref<boolean>): void
export function useBackToClose(open: Readonly<Ref<boolean>> | (() => boolean), close: () => unknown): void
export function useBackToClose(open: Ref<boolean> | (() => boolean), close?: () => unknown): void {
  const page = usePage()
  const handler = () => {
    if (close) close()
    else if (typeof open !== 'function') open.value = false
    return true
  }
  watch(
    () => toValue(open),
    (isOpen, _, onCleanup) => isOpen && onCleanup(addBackHandler(page, handler)),
    { immediate: true, flush: 'sync' },
  )
}
