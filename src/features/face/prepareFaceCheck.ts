import { whenever } from '@vueuse/core'
import { loadFaceModels } from '@/platform'

/** Starts the tracker's download as soon as the page knows that it will need a check. */
export function prepareFaceCheck(needed: () => unknown): void {
  // The check itself tries again, and tells of a failure.
  whenever(needed, () => loadFaceModels().catch(() => {}), { immediate: true })
}
