import { useThrottleFn } from '@vueuse/core'
import { watch } from 'vue'
import { onEvent, onUnload, toAddress, usePage } from '@/platform'
import { getValue, storeValue } from './jsonStorage'
import { recordsAreHeld } from './storedRecords'

const KEY = 'kv-kept-forms'
const WRITE_EVERY = 300

/** What `useSubmit` needs of it. */
export interface KeptForm {
  /** The form holds what was typed at an earlier visit. It may have been sent without an answer. */
  readonly restored: boolean
  /** A hand-in runs or got no answer. Leaving the page then gives nothing up: the server may not have taken it. */
  sending: boolean
  /** For a form that has been sent. */
  drop(): void
}

/**
 * Keeps what has been typed until it has been sent, or its page is left on purpose. An expired login, a closed app
 * and a refused hand-in are not leaving: when the page opens again, the same user finds it in the form.
 * `name` takes the place of the page's address.
 */
export function useKeptForm<Form extends object>(form: Form, name?: string) {
  const { path, query } = usePage()
  const key = name ?? toAddress(path, query)
  const keptForms = () => getValue<Record<string, object>>(KEY) ?? {}
  // While it is not known whose the records are, nobody sees them.
  const earlier = recordsAreHeld() ? undefined : keptForms()[key]
  if (earlier) Object.assign(form, earlier)

  const text = () => JSON.stringify(form)
  let untouched = earlier ? '' : text()
  let over = false

  function write(value?: object) {
    const { [key]: _, ...others } = keptForms()
    storeValue(KEY, value ? { ...others, [key]: value } : others)
  }
  const update = () => over || write(text() === untouched ? undefined : form)
  watch(text, useThrottleFn(update, WRITE_EVERY, true))

  const kept = {
    restored: !!earlier,
    sending: false,
    drop() {
      untouched = text()
      write()
    },
    /** What the server has goes into the form, but not over what was typed at an earlier visit. */
    fill(stored: Partial<Form>) {
      if (earlier) return
      Object.assign(form, stored)
      untouched = text()
    },
  }

  onEvent('loginEnd', () => {
    // After a logout nothing may be written any more.
    if (recordsAreHeld()) update()
    over = true
  })
  onUnload(() => {
    if (!over) write(kept.sending ? form : undefined)
    over = true
  })
  return kept
}
