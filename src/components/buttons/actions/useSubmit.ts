import { promiseTimeout } from '@vueuse/core'
import { toastError, useInFrontAgain, useOnce } from '@/core'
import { showToast } from '@/platform'
import { UploadError } from '../../media/kv-image-uploader/uploads'
import { useBusyBox } from './useBusyBox'

interface SubmitOptions<Result> {
  /** The text of the loading box, if one is to show. */
  loading?: string
  success?: string | ((result: Result) => string)
  /** The server's message unless given; `false` keeps a failure silent. */
  failure?: string | false
  /** How the page is left after a success. It stays busy until then. */
  leave?: () => unknown
  /** Milliseconds between the success and `leave`. */
  delay?: number
}

/** For a save to return after a failed check. */
export function refuse(reason: string): false {
  showToast(reason)
  return false
}

/** A form's save. `save` returns `false` to stop without a success. */
export function useSubmit<Args extends unknown[], Result>(
  save: (...args: Args) => Promise<Result | false>,
  { loading, success, failure, leave, delay = 0 }: SubmitOptions<Result> = {},
) {
  const inFrontAgain = useInFrontAgain()
  const whileBusy = useBusyBox()

  function report(error: unknown): false {
    // The uploader has told of its own failure.
    if (error instanceof UploadError || failure === false) return false
    if (failure) return refuse(failure)
    toastError(error)
    return false
  }

  const { run, busy } = useOnce(async (...args: Args) => {
    const saving = loading ? whileBusy(loading, () => save(...args)) : save(...args)
    const result = await saving.catch(report)
    if (result === false) return
    if (success) showToast(typeof success === 'function' ? success(result) : success)
    if (!leave) return
    await promiseTimeout(delay)
    if (await inFrontAgain()) await leave()
  })

  return { submit: run, busy }
}
