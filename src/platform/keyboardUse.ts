import { useEventListener } from '@vueuse/core'

/** Marks the document while somebody moves by the keyboard. Typing, and the enter key of a phone, are no such moves. */
export function markKeyboardUse(): void {
  const { dataset } = document.documentElement
  useEventListener(
    'keydown',
    ({ key, target }) => {
      const moves =
        key === 'Tab' || (key.startsWith('Arrow') && !(target as Element).matches('input, textarea'))
      if (moves) dataset.keys = ''
    },
    { capture: true },
  )
  useEventListener('pointerdown', () => delete dataset.keys, { capture: true })
}
