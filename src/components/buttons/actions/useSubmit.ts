import { promiseTimeout } from '@vueuse/core'
import { computed, onScopeDispose, shallowReactive, toValue } from 'vue'
import {
  insist,
  isApiError,
  mayHaveActed,
  serverNow,
  t,
  toastError,
  useAlive,
  useInFrontAgain,
  type KeptForm,
} from '@/core'
import { showToast } from '@/platform'
import { UploadError } from '../../media/kv-image-uploader/uploads'
import { signWhenSlow } from './signWhenSlow'
import { useBusyBox } from './useBusyBox'
import { newSince, noteRecord, useWrites, type IsNew, type Write } from './useWrites'

/** A function where the language can change while the page is open. */
type Text = string | (() => string)

/** `true` where a save has no result to find. */
type Found<Result> = Result | false | (Result extends void ? true : never)

interface SubmitOptions<Args extends unknown[], Result> {
  /** The text of the loading box, which keeps the learner from the page. Without one, only a slow save shows a sign. */
  loading?: Text
  success?: string | ((result: Result) => string)
  /** The server's message unless given; `false` keeps a failure silent. */
  failure?: Text | false
  /**
   * Looks on the server for what a save without an answer has left there. A record that could as well be an earlier
   * one counts only if `isNew`; the save then returns its id. Without this the learner is asked to look.
   */
  find?: (isNew: IsNew, ...args: Args) => Promise<Found<Result>>
  /** In place of `find`: sent twice it does no harm, so it is simply sent again. */
  repeatable?: boolean
  /** Another try costs what cannot be had back, so it waits until the server can tell of the last one. */
  costly?: boolean
  /** Once the server has it, however that became known. */
  done?: (result: Result, ...args: Args) => unknown
  /** Of `useKeptForm`: what is sent. It is dropped once the server has it. */
  kept?: KeptForm
  /** Opens the page that follows, once nothing covers this one. It stays busy until then. */
  next?: (result: Result, ...args: Args) => unknown
  /** Milliseconds between the success and `next`. */
  delay?: number
  /** What is written, by a name or as a row, where several pages or rows can send it. Others are written beside it. */
  subject?: (...args: Args) => string | object
}

/** For a save to return after a failed check. */
export function refuse(reason: string): false {
  showToast(reason)
  return false
}

/** As long as a request may take. A write that waits for a dialog of its closed page never ends. */
const PATIENCE = 60_000

/** Only the server knows whether the write has gone through, and it does not tell. */
const IN_DOUBT = new Error('in doubt')

/** A form's save, once at a time, also across visits of its page. `save` returns `false` to stop without a success. */
export function useSubmit<Args extends unknown[], Result>(
  save: (...args: Args) => Promise<Result | false>,
  options: NoInfer<SubmitOptions<Args, Result>> = {},
) {
  const {
    loading,
    success,
    failure,
    find,
    repeatable,
    costly,
    done,
    kept,
    next,
    delay = 0,
    subject,
  } = options
  const inFrontAgain = useInFrontAgain()
  const whileBusy = useBusyBox()
  const alive = useAlive()
  const writeOf = useWrites(kept?.name)
  const running = shallowReactive(new Set<Write>())

  // A blank form has never been sent.
  if (kept && !kept.restored) writeOf().sentAt = undefined

  const release = () => running.forEach((write) => (write.running = false))
  onScopeDispose(() => running.size && setTimeout(release, PATIENCE))

  function report(error: unknown): false {
    if (error === IN_DOUBT) return refuse(t('global.submit.unanswered'))
    // The uploader has told of its own failure.
    if (error instanceof UploadError || failure === false) return false
    if (failure) return refuse(toValue(failure))
    toastError(error)
    return false
  }

  const lookUp = async ({ sentAt = 0 }: Write, args: Args) =>
    !!find && ((await insist(() => find(newSince(sentAt), ...args))) as Result | false)

  /** What an earlier try without an answer has left. Where that cannot be told, it holds up a further try only once. */
  async function findEarlier(write: Write, args: Args) {
    if (!find || write.sentAt === undefined) return false
    try {
      const found = await lookUp(write, args)
      // What follows a save may fail yet, and leaves it open then.
      if (found === false) write.sentAt = undefined
      return found
    } catch (error) {
      const unanswered = isApiError(error) && !!error.Unanswered
      if (!costly && (write.heldUp || !unanswered)) return false
      write.heldUp = true
      throw IN_DOUBT
    }
  }

  async function send(write: Write, args: Args) {
    if (find) write.sentAt ??= serverNow()
    try {
      return await save(...args)
    } catch (error) {
      if (!mayHaveActed(error)) throw error
      if (repeatable) return insist(() => save(...args))
      if (!find) throw IN_DOUBT
      const found = await lookUp(write, args).catch(() => Promise.reject(IN_DOUBT))
      if (found === false) throw error
      return found
    }
  }

  async function settle(write: Write, args: Args): Promise<Result | false> {
    if (kept) kept.outlivesPage = true
    /** What this try leaves open. */
    let doubt: number | undefined
    try {
      const earlier = await findEarlier(write, args)
      doubt = write.sentAt
      const result = earlier === false ? await send(write, args) : earlier
      if (result === false) return false
      // Where what follows fails, the next visit has to find what is saved.
      doubt = write.sentAt
      await done?.(result, ...args)
      kept?.drop()
      // A form that has been opened again meanwhile still shows what was sent, so it will have to ask.
      doubt = kept && !alive() ? write.sentAt : undefined
      if (!doubt) noteRecord(result)
      return result
    } catch (error) {
      if (error === IN_DOUBT || mayHaveActed(error)) doubt = write.sentAt
      return report(error)
    } finally {
      write.sentAt = doubt
      write.running = false
      if (kept) kept.outlivesPage = !!doubt
    }
  }

  async function submit(...args: Args) {
    const write = writeOf(subject?.(...args))
    if (running.has(write)) return
    if (write.running) return showToast(t('global.submit.underWay'))
    write.running = true
    running.add(write)
    try {
      const saving = () => settle(write, args)
      const result = await (loading ? whileBusy(toValue(loading), saving) : signWhenSlow(saving()))
      if (result === false) return
      if (success) showToast(typeof success === 'function' ? success(result) : success)
      if (!next) return
      await promiseTimeout(delay)
      if (await inFrontAgain()) await next(result, ...args)
    } finally {
      running.delete(write)
    }
  }

  return { submit, busy: computed(() => running.size > 0) }
}
