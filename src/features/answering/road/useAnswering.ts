import { promiseTimeout } from '@vueuse/core'
import { markRaw, reactive, ref, toRaw, watch } from 'vue'
import type { UserAnswer } from '@/api/answering'
import { signWhenSlow } from '@/components'
import {
  insist,
  isRefusal,
  mayHaveActed,
  redirectTo,
  t,
  toastError,
  useAlive,
  useInFrontAgain,
  useKeptForm,
  useLoad,
  useOnce,
} from '@/core'
import { showToast } from '@/platform'
import { collectUserAnswers } from '../questions/answers'
import { rememberedPosition } from './position'
import type { AnswerRecord, Destination, Paper, ReviewRecord } from './records'
import { useClock } from './useClock'
import { usePaper } from './usePaper'

/** Between the tries of a hand-in at time-up. */
const RETRY_MS = 5000
/** How often, a second apart, a work is asked for that may be waiting for its judging. */
const ASKED_IN_QUEUE = 10

/** Everything behind an answering page; `AnswerShell` shows it. */
export function useAnswering(record: AnswerRecord) {
  const { clock: clockKind = 'up', mode = 'Doing' } = record
  const position = record.position && rememberedPosition(...record.position)
  const alive = useAlive()
  const inFrontAgain = useInFrontAgain()
  const paper = usePaper(mode)
  const clock = useClock(record.onTimeUp ?? timeUp)
  const submitted = ref(false)
  const canPaste = ref(false)
  const answers = () => collectUserAnswers(paper.questions)
  let { workId } = record
  /** What a reload finds again. `mayBeThrough`: a hand-in has got no answer, or none yet. */
  const progress = reactive({ answers: [] as UserAnswer[], mayBeThrough: false })
  const kept = record.submit && workId ? useKeptForm(progress, `answers ${workId}`) : undefined

  const { loading, failed, reload } = useLoad(async () => record.load(), {
    onData: (reply) => open(toRaw(reply)),
    onError: record.onLoadError,
  })

  function open(loaded: Paper) {
    workId = loaded.WorkId ?? workId
    canPaste.value = !!loaded.canPaste
    paper.open(loaded.List ?? loaded.QuestionList ?? [], loaded.order)
    if (!paper.total) return record.onEmpty?.()
    paper.setAnswers(progress.answers)
    if (clockKind === 'up') clock.countUp()
    paper.jumpTo(position?.read() ?? 0)
    if (paper.current) showToast('已为您跳转至上次浏览位置')
    record.onLoaded?.()
    // The time ran out while there was nothing to submit yet.
    if (paper.closed) void submit()
  }

  function secondsUsed() {
    if (typeof clockKind === 'string') return clock.getTime()
    return Math.max(0, (clockKind.downFrom ?? 0) - clock.getTime())
  }

  function timeUp() {
    paper.close()
    return submit()
  }

  /** After a hand-in without an answer. Only a judging proves that it is there: "Wait" is said of any work. */
  async function hasArrived() {
    if (!progress.mayBeThrough || !record.getState) return false
    for (let asked = 0; asked < ASKED_IN_QUEUE && alive(); asked++) {
      const state = await record.getState(workId!).then(
        ({ State }) => State,
        () => undefined,
      )
      if (state !== 'Wait') return state === 'Doing' || state === 'Complete'
      await promiseTimeout(1000)
    }
    return false
  }

  async function send(seconds: number) {
    if (await hasArrived()) return
    const { mayBeThrough } = progress
    // The app may be closed before the answer comes.
    progress.mayBeThrough = true
    try {
      await record.submit!({ WorkId: workId!, Answers: answers() }, seconds)
    } catch (error) {
      progress.mayBeThrough = mayBeThrough || mayHaveActed(error)
      // It says nothing about an earlier try.
      if (isRefusal(error) && (await hasArrived())) return
      throw error
    }
  }

  /** At time-up it ends only once the answers are there. Until then a failure leaves them open for another try. */
  async function handIn(seconds: number): Promise<boolean> {
    try {
      await insist(() => send(seconds))
      return true
    } catch (error) {
      toastError(error)
      if (!paper.closed) return false
    }
    await promiseTimeout(RETRY_MS)
    return alive() && handIn(seconds)
  }

  const { run: submit, busy: submitting } = useOnce(async () => {
    if (!record.submit || !workId || !paper.total) return
    const seconds = secondsUsed()
    submitted.value ||= await signWhenSlow(handIn(seconds))
    if (submitted.value) kept?.drop()
    if (submitted.value && record.next) await replaceBy(record.next(workId, seconds))
  })

  async function replaceBy([path, query]: Destination) {
    if (await inFrontAgain()) await redirectTo(path, query, { wait: true })
  }

  if (typeof clockKind === 'object' && clockKind.downFrom != null) void clock.allow(clockKind.downFrom)
  watch(
    () => paper.questions,
    () => (progress.answers = markRaw(answers())),
  )
  watch(
    () => paper.current,
    (index) => position?.write(index),
  )
  watch(
    () => paper.revealed,
    (revealed) => revealed.length && record.onReveal?.(revealed),
  )

  return { record, paper, clock, loading, failed, reload, canPaste, answers, submit, submitting, submitted }
}

export type Answering = ReturnType<typeof useAnswering>

/** Everything behind a review page; `AnswerShell` shows it. */
export function useReview({ title = t('global.checkStudyResult'), mode = 'Show', ...record }: ReviewRecord) {
  return useAnswering({ ...record, title, mode, clock: 'none', guide: false })
}
