import { useThrottleFn } from '@vueuse/core'
import { toValue, watch, type MaybeRefOrGetter } from 'vue'
import { onUnload, toAddress, usePage } from '@/platform'
import { getValue, storeValue } from './jsonStorage'
import { systemStore } from './systemStore'

const KEY = 'kv-kept-forms'
const WRITE_EVERY = 300

type KeptForms = Record<string, object>

interface KeptFormOptions {
  /** While a hand-in runs, the learner may leave: the server can still refuse it. */
  sending?: MaybeRefOrGetter<boolean>
  /** In place of the page's address, for several forms on one page. */
  name?: string
}

/**
 * Keeps what has been typed until it has been sent, or its page is left on purpose. An expired login, a closed app
 * and a refused hand-in are not leaving: when the page opens again, the same user finds it in the form.
 */
export function useKeptForm<Form extends object>(form: Form, { sending, name }: KeptFormOptions = {}) {
  const { path, query } = usePage()
  const key = name ?? toAddress(path, query)
  const kept = getValue<KeptForms>(KEY)?.[key] as Partial<Form> | undefined
  if (kept) Object.assign(form, kept)

  function write(value?: object) {
    const { [key]: _, ...others } = getValue<KeptForms>(KEY) ?? {}
    storeValue(KEY, value ? { ...others, [key]: value } : others)
  }

  let ended = false
  watch(
    () => JSON.stringify(form),
    useThrottleFn(() => ended || write(form), WRITE_EVERY, true),
  )

  /** For a form that has been sent. */
  function drop() {
    ended = true
    write()
  }
  onUnload(() => {
    // The end of the login has taken the token before it closes the pages.
    if (ended || !systemStore.userToken) return
    if (toValue(sending)) write(form)
    else drop()
  })

  return {
    /** The form holds what was typed at an earlier visit, which what the server has must not replace. */
    restored: !!kept,
    drop,
  }
}
