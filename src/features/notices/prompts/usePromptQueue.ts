import { promiseTimeout } from '@vueuse/core'
import { onScopeDispose, ref, shallowRef } from 'vue'
import { onHide, onShow } from '@/platform'

interface PromptSource<Item> {
  load: () => Promise<Item[]>
  /** Asked when the item's turn has come. */
  admit: (item: Item) => boolean | Promise<boolean>
}

const PAUSE = 100

/**
 * Items that pop up one after the other. The queue starts afresh at each show of the page, and ends when the
 * page hides or a request fails.
 */
export function usePromptQueue<Item>({ load, admit }: PromptSource<Item>) {
  const current = shallowRef<Item>()
  const open = ref(false)
  let waiting: Item[] = []
  let run = 0

  function stop() {
    run++
    waiting = []
    open.value = false
  }

  async function offerFirstOf(pending: Promise<Item[]>) {
    const mine = ++run
    try {
      const items = await pending
      for (const [index, item] of items.entries()) {
        if (mine !== run) return
        if (!(await admit(item)) || mine !== run) continue
        waiting = items.slice(index + 1)
        current.value = item
        open.value = true
        return
      }
    } catch {
      // Nobody asked for a prompt, so nobody is told that it failed.
    }
  }

  function next() {
    open.value = false
    void offerFirstOf(promiseTimeout(PAUSE).then(() => waiting))
  }

  onShow(() => offerFirstOf(load()))
  onHide(stop)
  onScopeDispose(stop)
  return { current, open, next }
}
