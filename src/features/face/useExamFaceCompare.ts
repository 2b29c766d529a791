import { onScopeDispose, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { t } from '@/core'
import { showToast } from '@/platform'
import type { FaceCheckRequest } from './faceRecord'
import { isFaceCheckOpen, useFacePopup, type FaceOutcome } from './useFacePopup'

interface FaceCompareOptions {
  request: MaybeRefOrGetter<FaceCheckRequest>
  /** Random checks run while this is true. */
  randomCompare: MaybeRefOrGetter<boolean>
  /** The seconds within which a random check may fall; read whenever one is scheduled. */
  remainTimes: MaybeRefOrGetter<number>
  /** Hears how each random check ended. */
  onRandomCheck?(outcome: 'pass' | 'error'): unknown
}

const MIN_FACE_COMPARE_TICKS = 300
const NOTIFICATION_SECONDS = 5

/** Face checks while the learner works: at random times after a countdown, and on demand. */
export function useExamFaceCompare({
  request,
  randomCompare,
  remainTimes,
  onRandomCheck,
}: FaceCompareOptions) {
  const launcher = useFacePopup(request)
  let timer: ReturnType<typeof setTimeout> | undefined
  let running: Promise<FaceOutcome> | undefined

  function setNextCompare() {
    clearTimeout(timer)
    const leeway = toValue(remainTimes) - MIN_FACE_COMPARE_TICKS
    if (!toValue(randomCompare) || !(leeway >= 0)) return
    const seconds = MIN_FACE_COMPARE_TICKS + Math.random() * leeway
    timer = setTimeout(() => countDown(NOTIFICATION_SECONDS), seconds * 1000)
  }

  function countDown(seconds: number) {
    if (isFaceCheckOpen()) return setNextCompare()
    if (seconds < 0) return void randomCheck()
    const tip = 'pages.exam.components.examFaceCompare.compareTip'
    showToast(t(`${tip}1`) + seconds + t(`${tip}2`))
    timer = setTimeout(() => countDown(seconds - 1), 1000)
  }

  async function randomCheck() {
    const outcome = await dialogCompare()
    if (outcome !== 'none') onRandomCheck?.(outcome)
  }

  /** Opens a check now. While one is open already, that one's outcome is the answer. */
  function dialogCompare(fixed = false): Promise<FaceOutcome> {
    clearTimeout(timer)
    running ??= launcher.open(fixed).finally(() => {
      running = undefined
      setNextCompare()
    })
    return running
  }

  watch(() => toValue(randomCompare), setNextCompare, { immediate: true })
  onScopeDispose(() => clearTimeout(timer))

  return { dialogCompare }
}
