import { readonly, ref, watch } from 'vue'
import { t, useOnce } from '@/core'
import type { MessageKey } from '@/locales/zh-Hans'
import { showToast } from '@/platform'
import { signWhenSlow } from './signWhenSlow'

type Toasts = Partial<Record<'on' | 'off' | 'onFailed' | 'offFailed', MessageKey>>

export const COLLECT_TOASTS: Toasts = {
  on: 'global.collect.success',
  off: 'global.cancelcollect.success',
  onFailed: 'global.collect.fail',
  offFailed: 'global.cancelcollect.fail',
}

interface ToggleOptions {
  /** The state as it was loaded. */
  value: () => boolean | null | undefined
  /** Rejects when the server refuses. */
  save: (on: boolean) => Promise<unknown>
  /** The id of what is marked, where one toggle serves one thing after another. */
  subject?: () => unknown
  toasts?: Toasts
  onChange?: (on: boolean) => void
}

/** A like or collect mark: one request at a time, and it flips only when that has succeeded. */
export function useToggle({ value, save, subject = () => null, toasts = {}, onChange }: ToggleOptions) {
  const on = ref(false)
  watch([value, subject], ([loaded]) => (on.value = !!loaded), { immediate: true })

  const tell = (key?: MessageKey) => key && showToast(t(key))

  const { run, busy } = useOnce(async () => {
    const next = !on.value
    const marked = subject()
    try {
      await signWhenSlow(save(next))
    } catch {
      tell(next ? toasts.onFailed : toasts.offFailed)
      return
    }
    tell(next ? toasts.on : toasts.off)
    if (marked !== subject()) return
    on.value = next
    onChange?.(next)
  })

  return { on: readonly(on), toggle: run, busy }
}
