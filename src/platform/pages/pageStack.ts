import { computed, nextTick, ref, shallowRef, type Component, type Ref } from 'vue'
import { appInForeground } from '../foreground'
import type { PageLocation } from './address'

export type PageMotion = 'slide' | 'fade' | 'none'

export interface PageDefinition extends PageLocation {
  /** Missing when its code could not be fetched. */
  component?: Component
  /** The page below shows through. */
  transparent?: boolean
  swipeBack?: boolean
  /** A reload has opened it again; no tap has. */
  resumed?: boolean
}

export interface Page extends PageDefinition {
  id: number
  /** How it came. */
  motion: PageMotion
  /** The top page of the stack. */
  inFront: Readonly<Ref<boolean>>
  /** Told to hide. A page that is closed is never told: it only unloads. */
  covered: Ref<boolean>
  /** In front, and the app in the foreground. */
  visible: Readonly<Ref<boolean>>
  /** An element over the page's content, for popups to teleport into. They come and go with the page. */
  layer: HTMLElement
  backHandlers: (() => unknown)[]
}

const stack = shallowRef<Page[]>([])
let lastId = 0

export const pages = computed<readonly Page[]>(() => stack.value)
export const topPage = computed(() => stack.value.at(-1))
/** How the last change of the stack is to be drawn. */
export const lastChange = shallowRef<{ motion: PageMotion; back: boolean }>({ motion: 'none', back: false })

function createPage(definition: PageDefinition, motion: PageMotion): Page {
  const id = ++lastId
  const covered = ref(false)
  return {
    ...definition,
    id,
    motion,
    covered,
    inFront: computed(() => topPage.value?.id === id),
    visible: computed(() => appInForeground.value && !covered.value),
    layer: document.createElement('div'),
    backHandlers: [],
  }
}

/** Opens a page after closing the topmost `replacing` ones. */
export function openPage(definition: PageDefinition, replacing: number, motion: PageMotion): void {
  const kept = stack.value.slice(0, Math.max(0, stack.value.length - replacing))
  // Hide hooks run here, before the new page loads. A page that is closed while covered never shows again.
  for (const page of kept) page.covered.value = true
  lastChange.value = { motion, back: false }
  stack.value = [...kept, createPage(definition, motion)]
}

/** Closes the topmost pages, but never the last one. False when nothing could be closed. */
export function closePages(count: number): boolean {
  const kept = stack.value.slice(0, Math.max(1, stack.value.length - count))
  if (kept.length === stack.value.length) return false
  lastChange.value = { motion: topPage.value?.motion === 'fade' ? 'fade' : 'slide', back: true }
  stack.value = kept
  // The closed pages unload first: what they store on leaving is there when the page below shows.
  void nextTick(() => topPage.value && (topPage.value.covered.value = false))
  return true
}

/** Asks the top page about the system's back, its latest handler first. True when it keeps itself. */
export function topPageKeepsItself(): boolean {
  return topPage.value?.backHandlers.toReversed().some((handler) => handler() === true) ?? false
}
