import { whenever } from '@vueuse/core'
import { navigateBack, t, useOnce } from '@/core'
import { closeTopOverlay, onBackPress, showModal } from '@/platform'
import type { Answering } from './useAnswering'

/** Puts the system's back under the record's rule, and returns the same for the page's own back button. */
export function useLeaving({ record, submitted }: Answering) {
  const rule = record.leave ?? (record.submit ? 'ask' : 'free')
  const isFree = () => rule === 'free' || submitted.value

  const { run: ask, busy: asking } = useOnce(async () => {
    const confirmed = await showModal({ content: t('pages.exam.practice.exitTip') })
    if (confirmed) await navigateBack()
  })
  // A countdown may submit while the question is still open.
  whenever(submitted, () => asking.value && closeTopOverlay())
  const hold = typeof rule === 'function' ? rule : ask

  onBackPress(() => {
    if (isFree()) return false
    hold()
    return true
  })
  return () => (isFree() ? navigateBack() : hold())
}
