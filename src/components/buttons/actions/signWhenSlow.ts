import { ref, shallowReactive, watchEffect } from 'vue'
import { onEvent, overlays, topPage } from '@/platform'

const SLOW = 500

const openPopups = ref(0)
onEvent('popup-open', () => openPopups.value++)
onEvent('popup-close', () => openPopups.value--)

interface Job {
  page?: number
  popups: number
}
const slowJobs = shallowReactive(new Set<Job>())
// What its login's end has cut off never ends.
onEvent('loginEnd', () => slowJobs.clear())

/** A job behind a dialog or a page that has opened since waits for the learner, not the learner for it. */
const isAwaited = ({ page, popups }: Job) =>
  page === topPage.value?.id && openPopups.value <= popups && !overlays.modals.length

watchEffect(() => (overlays.slowWork.value = [...slowJobs].some(isAwaited)))

/** Shows that something is under way once it has taken half a second. The way back stays open. */
export async function signWhenSlow<Result>(work: Promise<Result>): Promise<Result> {
  const job = { page: topPage.value?.id, popups: openPopups.value }
  const timer = setTimeout(() => slowJobs.add(job), SLOW)
  try {
    return await work
  } finally {
    clearTimeout(timer)
    slowJobs.delete(job)
  }
}
