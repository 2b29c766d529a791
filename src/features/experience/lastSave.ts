import { ExperienceState } from '@/api/experience'
import { getValue, storeValue, t } from '@/core'
import { showToast } from '@/platform'

// The editor closes as soon as it has saved, and leaves its toast to the page that shows next.
const KEY = 'kv-experience-operation-cache'
const NOTHING = -1

export const rememberSave = (state: number) => storeValue(KEY, state)

export function announceLastSave() {
  const state = getValue<number>(KEY) ?? NOTHING
  if (state === NOTHING) return
  const outcome = state === ExperienceState.Unpublished ? 'saveSuccess' : 'submitSuccess'
  showToast(t(`pages.experience.operate.operate.${outcome}`))
  storeValue(KEY, NOTHING)
}
