import { toValue, watch, type MaybeRefOrGetter } from 'vue'
import { guid, navigateTo } from '@/core'
import { onEvent, pages, showToast, usePage } from '@/platform'
import { clearFaceRecords, hasPassed, type FaceCheckRequest } from './faceRecord'

declare global {
  interface AppEvents {
    /** The face-check page has closed; it names the launcher that opened it. */
    'kv-face-popup-result': string
  }
}

/** "none": the check did not open, or the learner left it to register a photo and has come back. */
export type FaceOutcome = 'pass' | 'error' | 'none'

const CHECK_PAGE = '/pages/answer/facePopup/facePopup'

export const isFaceCheckOpen = () => pages.value.some(({ path }) => path === CHECK_PAGE)

/** The launcher of face checks. A check whose owner has gone never resolves. */
export function useFacePopup(request: MaybeRefOrGetter<FaceCheckRequest>) {
  const id = guid.newid()
  let waiting: ((outcome: FaceOutcome) => void) | undefined

  function settle(outcome: FaceOutcome) {
    waiting?.(outcome)
    waiting = undefined
  }

  onEvent('kv-face-popup-result', (launcher) => {
    if (launcher !== id) return
    const passed = hasPassed(toValue(request))
    if (passed) showToast('人脸识别已通过', { icon: 'success' })
    settle(passed ? 'pass' : 'error')
  })
  // After the render, in which a closing face-check page has sent its result.
  watch(usePage().inFront, (inFront) => inFront && settle('none'), { flush: 'post' })

  /** A `fixed` check cannot be left without passing. */
  async function open(fixed = false): Promise<FaceOutcome> {
    const { ModuleId: moduleId, ProjectId: projectId, RecordId: recordId } = toValue(request)
    if (!moduleId || !projectId || waiting || isFaceCheckOpen()) return 'none'

    clearFaceRecords()
    const outcome = new Promise<FaceOutcome>((resolve) => (waiting = resolve))
    const query = { moduleId, projectId, recordId, id, isFixed: fixed ? '1' : '' }
    if (!(await navigateTo(CHECK_PAGE, query, { wait: true }))) settle('none')
    return outcome
  }

  return { open }
}
