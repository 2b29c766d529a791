import { useThrottleFn } from '@vueuse/core'
import { watch } from 'vue'
import { onEvent, onUnload, toAddress, usePage } from '@/platform'
import { getValue, storeValue } from './jsonStorage'
import { recordsAreHeld } from './storedRecords'

const KEY = 'kv-kept-forms'
const WRITE_EVERY = 300
/** A form that nobody has returned to makes room for later ones. */
const KEPT_FORMS = 20

/** What `useSubmit` needs of it. */
export interface KeptForm {
  readonly name: string
  /** The form holds what was typed at an earlier visit. */
  readonly restored: boolean
  /** Leaving the page gives nothing up, as while a hand-in runs or has got no answer. */
  outlivesPage: boolean
  /** While it was on its way, the next text has been begun in the same form: that stays. */
  holdsNext: boolean
  /** For a form that has been sent. */
  drop(): void
}

function pageAddress() {
  const { path, query } = usePage()
  return toAddress(path, query)
}

/**
 * Keeps what has been typed until it has been sent, or its page is left on purpose. An expired login, a closed app
 * and a refused hand-in are not leaving: when the page opens again, the same user finds it in the form.
 * `name` takes the place of the page's address.
 */
export function useKeptForm<Form extends object>(form: Form, name = pageAddress()) {
  const keptForms = () => getValue<Record<string, object>>(KEY) ?? {}
  // While it is not known whose the records are, nobody sees them.
  const earlier = recordsAreHeld() ? undefined : keptForms()[name]
  // A category chooser reports the stored category by itself, which nobody has typed.
  const text = () => JSON.stringify({ ...form, category: undefined })
  let untouched = text()
  if (earlier) Object.assign(form, earlier)
  let over = false
  /** As this visit has found or left it. */
  let written = JSON.stringify(earlier)

  function write(value?: object) {
    written = JSON.stringify(value)
    const others = Object.entries(keptForms()).filter(([other]) => other !== name)
    const latest = Object.fromEntries(others.slice(1 - KEPT_FORMS))
    storeValue(KEY, value ? { ...latest, [name]: value } : latest)
  }

  function update() {
    const value = text() === untouched ? undefined : form
    // Where nothing has changed here, another tab may have kept more.
    const isKept = JSON.stringify(value) === written && keptForms()[name]
    if (!over && !isKept) write(value)
  }
  watch(() => JSON.stringify(form), useThrottleFn(update, WRITE_EVERY, true))

  const kept = {
    name,
    restored: !!earlier,
    outlivesPage: false,
    holdsNext: false,
    drop() {
      if (kept.holdsNext) return void (kept.holdsNext = false)
      untouched = text()
      // By now a later visit may have kept its own text.
      if (JSON.stringify(keptForms()[name]) === written) write()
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
    if (kept.outlivesPage) update()
    else if (!over) write()
    over = true
  })
  return kept
}
