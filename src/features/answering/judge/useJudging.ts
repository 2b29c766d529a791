/*
 * Runs two polls one after the other, unless the rule starts them together, and derives what a
 * judge screen shows from their results. Replies and refusals land in a few refs; the state,
 * figures and status are computed from these, so no poll callback sets them directly. Whether
 * points are asked for is settled before the first poll starts. After a refusal the judging is
 * asked again, up to a limit, but the points are not.
 */
import { useTimeoutFn } from '@vueuse/core'
import { computed, ref, shallowRef } from 'vue'
import type { JudgeProgress } from '@/api/answering'
import { errorMessage, navigateTo, t, usePoll } from '@/core'
import { getRecordIntegral } from '../requests'
import { isPointsTaskOff } from './points'
import type { JudgeRecord, StatusLine } from './records'

const POLL_MS = 1000
/** So many refusals in a row, some seconds apart, end the asking. A busy server refuses now and then. */
const LASTING = 5
const AFTER_A_REFUSAL = 3000
/** The longest that the points are said to be counted: a server without any for a work never settles them. */
const COUNTING_MS = 3000

/** Polls a work's judging, then its points; `JudgeScreen` shows it. */
export function useJudging<Reply extends JudgeProgress>(record: JudgeRecord<Reply>) {
  const { points: rule, tiles = ['right', 'wrong', 'time'] } = record
  const reply = shallowRef<Reply>()
  const refusal = ref<string>()
  let refusals = 0
  /** Null while the server has none, missing until it has answered. */
  const points = ref<number | null>()
  const pointsOff = ref(false)
  const counting = ref(true)
  const stopCounting = () => (counting.value = false)
  // Not started at set-up: the limit runs from the moment the work is judged, not from the opening
  // of the page.
  const { start: limitCounting } = useTimeoutFn(stopCounting, COUNTING_MS, { immediate: false })

  const state = computed(() => reply.value?.State ?? 'Wait')
  const judged = computed(() => (state.value === 'Complete' ? reply.value : undefined))
  const canLook = computed(() => !!judged.value && (record.canLook?.(judged.value) ?? true))

  /** Missing until the work is judged. */
  const figures = computed(() => {
    if (!judged.value) return undefined
    const { right, wrong, score, seconds, mode } = record.figures(judged.value)
    return { right, wrong, score: score ?? 0, seconds: seconds ?? record.seconds, mode: mode ?? 'Paper' }
  })

  // The order decides: a refusal hides even an earlier reply, and points that arrive late still
  // replace the line that there are none.
  function standardStatus(): StatusLine | undefined {
    if (refusal.value) return { kind: 'noscore', text: refusal.value }
    if (state.value === 'Error') return { kind: 'noscore', text: reply.value?.Message ?? '' }
    if (!figures.value) return { kind: 'noscore', text: t('pages.exam.judge.components.status.waiting') }
    if (figures.value.mode === 'Secrecy')
      return { kind: 'secrecy', text: t('pages.exam.judge.components.status.unseen') }
    if (points.value && points.value > 0) return { kind: 'scored' }
    if (rule && !rule.quiet && !pointsOff.value) {
      if (counting.value && points.value == null)
        return { kind: 'noscore', text: t('pages.exam.judge.components.status.counting') }
      // No answer is not a no.
      if (points.value === undefined) return undefined
    }
    return { kind: 'unscored', text: t('pages.exam.judge.components.status.noPoint') }
  }

  const status = computed(() => {
    // Only a judged work loses its line; waiting and errors are still told.
    if (judged.value && pointsOff.value && rule?.whenOff !== 'noPoint') return undefined
    const standard = standardStatus()
    return standard && record.status ? record.status(standard, state.value) : standard
  })

  const pointsPoll = usePoll(
    async () => {
      const earned = await getRecordIntegral({ RecordId: record.workId })
      // A null reply stays null and is asked again, while a reply without a number counts as 0 and
      // ends the poll.
      points.value = earned && (earned.Integral ?? 0)
      return !!earned
    },
    POLL_MS,
    stopCounting,
  )

  const statePoll = usePoll(
    async (current) => {
      reply.value = await record.getState(record.workId)
      refusal.value = undefined
      refusals = 0
      // A reply may arrive after the page has gone; then nothing further may start.
      if (judged.value && current()) {
        record.onComplete?.(judged.value)
        limitCounting()
        if (rule && !rule.fromStart && !pointsOff.value) pointsPoll.start()
      }
      return state.value !== 'Wait' && state.value !== 'Doing'
    },
    POLL_MS,
    (error) => {
      refusal.value = errorMessage(error)
      // A success sets the count back to 0, so only refusals in a row add up: the first four ask
      // again, and the fifth fails 5 < 5 and ends it. askAgain is declared below, which works
      // because this runs only after set-up.
      if (++refusals < LASTING) askAgain()
    },
  )
  const { start: askAgain } = useTimeoutFn(statePoll.start, AFTER_A_REFUSAL, { immediate: false })

  async function start() {
    // Must be known before the judging is polled, since a first reply of Complete reads it at once
    // to decide on the points.
    if (rule?.module !== undefined) pointsOff.value = await isPointsTaskOff(rule.module)
    statePoll.start()
    if (rule?.fromStart && !pointsOff.value) pointsPoll.start()
  }

  function openReview() {
    const [path, query] = record.review
    return navigateTo(path, query)
  }

  void start()
  const { keepOnFrom, errorTitle } = record
  return { state, judged, figures, points, status, canLook, openReview, tiles, keepOnFrom, errorTitle }
}

export type Judging = ReturnType<typeof useJudging<JudgeProgress>>
