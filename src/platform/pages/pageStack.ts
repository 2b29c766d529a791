import { computed, nextTick, ref, shallowRef, type Component, type Ref } from 'vue'
import { appInForeground } from '../foreground'
import type { PageLocation } from './address'

export type PageMotion = 'slide' | 'fade' | 'none'

export interface PageDefinition extends PageLocation {
  component: Component
  /** The page below shows through. */
  transparent?: boolean
  swipeBack?: boolean
}

export interface Page extends PageDefinition {
  id: number
  /** The top page of the stack. */
  inFront: Readonly<Ref<boolean>>
  /** In front, and the app in the foreground. */
  visible: Readonly<Ref<boolean>>
  /** An element over the page's content, for popups to teleport into. They come and go with the page. */
  layer: HTMLElement
  backHandlers: (() => unknown)[]
}

const stack = shallowRef<Page[]>([])
/** The ids of the pages that have been told to hide. A closed page is never told: it only unloads. */
const covered = ref(new Set<number>())
let lastId = 0

export const pages = computed<readonly Page[]>(() => stack.value)
export const topPage = computed(() => stack.value.at(-1))
/** How the last change of the stack is to be drawn. */
export const lastChange = shallowRef<{ motion: PageMotion; back: boolean }>({ motion: 'none', back: false })

function createPage(definition: PageDefinition): Page {
  const id = ++lastId
  return {
    ...definition,
    id,
    inFront: computed(() => topPage.value?.id === id),
    visible: computed(() => appInForeground.value && !covered.value.has(id)),
    layer: document.createElement('div'),
    backHandlers: [],
  }
}

/** Opens a page after closing the topmost `replacing` ones. */
export function openPage(definition: PageDefinition, replacing: number, motion: PageMotion): void {
  const kept = stack.value.slice(0, Math.max(0, stack.value.length - replacing))
  // Hide hooks run here, before the new page loads.
  covered.value = new Set(kept.map((page) => page.id))
  lastChange.value = { motion, back: false }
  stack.value = [...kept, createPage(definition)]
}

/** Closes the topmost pages, but never the last one. False when nothing could be closed. */
export function closePages(count: number): boolean {
  const kept = stack.value.slice(0, Math.max(1, stack.value.length - count))
  if (kept.length === stack.value.length) return false
  lastChange.value = { motion: topPage.value?.transparent ? 'fade' : 'slide', back: true }
  stack.value = kept
  // The closed pages unload first: what they store on leaving is there when the page below shows.
  void nextTick(() => topPage.value && covered.value.delete(topPage.value.id))
  return true
}

/** Asks the top page about the system's back, its latest handler first. True when it keeps itself. */
export function topPageKeepsItself(): boolean {
  return topPage.value?.backHandlers.toReversed().some((handler) => handler() === true) ?? false
}
