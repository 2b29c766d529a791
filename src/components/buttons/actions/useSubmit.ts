import { promiseTimeout } from '@vueuse/core'
import { toValue } from 'vue'
import {
  insist,
  isRefusal,
  mayHaveActed,
  t,
  toastError,
  useInFrontAgain,
  useOnce,
  type KeptForm,
} from '@/core'
import { showToast } from '@/platform'
import { UploadError } from '../../media/kv-image-uploader/uploads'
import { signWhenSlow } from './signWhenSlow'
import { useBusyBox } from './useBusyBox'
import { useLeftBehind } from './useLeftBehind'

/** A function where the language can change while the page is open. */
type Text = string | (() => string)

interface SubmitOptions<Args extends unknown[], Result> {
  /** The text of the loading box, which keeps the learner from the page. Without one, only a slow save shows a sign. */
  loading?: Text
  success?: string | ((result: Result) => string)
  /** The server's message unless given; `false` keeps a failure silent. */
  failure?: Text | false
  /**
   * Asks the server for what a save has left there, when it got no answer: its result, or false when the server has
   * nothing of it. Without this the learner is told that it may have gone through.
   */
  ask?: (...args: Args) => Promise<Result | false>
  /** Of `useKeptForm`: what is sent. It is dropped once the server has it. */
  kept?: KeptForm
  /** How the page is left after a success. It stays busy until then. */
  leave?: () => unknown
  /** Milliseconds between the success and `leave`. */
  delay?: number
  /** A name for a write that several pages can send. */
  subject?: string
}

/** For a save to return after a failed check. */
export function refuse(reason: string): false {
  showToast(reason)
  return false
}

const cannotAsk = () => Promise.reject<never>({ State: 'Error', Message: '' })

/** A form's save, once at a time, also across visits of its page. `save` returns `false` to stop without a success. */
export function useSubmit<Args extends unknown[], Result>(
  save: (...args: Args) => Promise<Result | false>,
  {
    loading,
    success,
    failure,
    ask = cannotAsk,
    kept,
    leave,
    delay = 0,
    subject,
  }: SubmitOptions<NoInfer<Args>, Result> = {},
) {
  const inFrontAgain = useInFrontAgain()
  const whileBusy = useBusyBox()
  const { track, underWay } = useLeftBehind(subject)

  function report(error: unknown): false {
    // The uploader has told of its own failure.
    if (error instanceof UploadError || failure === false) return false
    if (failure) return refuse(toValue(failure))
    toastError(error)
    return false
  }

  /** Whether the last try has gone through is not known: the next one asks first. */
  let inDoubt = !!kept?.restored

  async function write(...args: Args): Promise<Result | false> {
    let lost: unknown
    if (!inDoubt) {
      try {
        return await save(...args)
      } catch (error) {
        if (!mayHaveActed(error)) return report(error)
        lost = error
      }
    }
    inDoubt = true
    let found: Result | false = false
    try {
      found = await insist(() => ask(...args))
    } catch (error) {
      // Where nothing can be asked, that must not bar a further try.
      if (lost || !isRefusal(error)) return refuse(t('global.submit.unanswered'))
    }
    inDoubt = false
    if (found !== false) return found
    return lost ? report(lost) : write(...args)
  }

  const { run, busy } = useOnce(async (...args: Args) => {
    if (underWay()) return showToast(t('global.submit.underWay'))
    const saving = () => track(() => write(...args))
    if (kept) kept.sending = true
    const result = await (loading ? whileBusy(toValue(loading), saving) : signWhenSlow(saving()))
    if (kept) kept.sending = inDoubt
    if (result === false) return
    kept?.drop()
    if (success) showToast(typeof success === 'function' ? success(result) : success)
    if (!leave) return
    await promiseTimeout(delay)
    if (await inFrontAgain()) await leave()
  })

  return { submit: run, busy }
}
