import { promiseTimeout } from '@vueuse/core'
import { toValue } from 'vue'
import { insist, mayHaveActed, t, toastError, useInFrontAgain, useOnce } from '@/core'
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

/** A form's save, once at a time, also across visits of its page. `save` returns `false` to stop without a success. */
export function useSubmit<Args extends unknown[], Result>(
  save: (...args: Args) => Promise<Result | false>,
  { loading, success, failure, ask, leave, delay = 0, subject }: SubmitOptions<NoInfer<Args>, Result> = {},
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

  /** It is not known yet what has become of the last save, so the next try begins with the question. */
  let unsettled = false

  /** A save that got no answer has gone through or not: the server knows. */
  async function lookUp(args: Args, otherwise: () => Promise<Result | false> | false) {
    if (!ask) return refuse(t('global.submit.unanswered'))
    unsettled = true
    try {
      const found = await insist(() => ask(...args))
      unsettled = false
      return found === false ? otherwise() : found
    } catch {
      return refuse(t('global.submit.unanswered'))
    }
  }

  const send = (...args: Args) =>
    save(...args).catch((error) => (mayHaveActed(error) ? lookUp(args, () => report(error)) : report(error)))

  const write = (...args: Args) => (unsettled ? lookUp(args, () => send(...args)) : send(...args))

  const { run, busy } = useOnce(async (...args: Args) => {
    if (underWay()) return showToast(t('global.submit.underWay'))
    const saving = () => track(() => write(...args))
    const result = await (loading ? whileBusy(toValue(loading), saving) : signWhenSlow(saving()))
    if (result === false) return
    if (success) showToast(typeof success === 'function' ? success(result) : success)
    if (!leave) return
    await promiseTimeout(delay)
    if (await inFrontAgain()) await leave()
  })

  return { submit: run, busy }
}
