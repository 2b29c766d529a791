import { getValue, storeValue, useStored } from '@/core'

const KEY = 'kv-island-student-overview-noOpen'

const dismissals = () => getValue<Record<string, { value: boolean } | undefined>>(KEY)

/** Whether the position's brief no longer opens by itself. */
export const isBriefDismissed = (positionId: string) => dismissals()?.[positionId]?.value === true

export function setBriefDismissed(positionId: string, value: boolean) {
  storeValue(KEY, { ...dismissals(), [positionId]: { value } })
}

/** The text that a brief hands to the duties page. */
export const usePositionDuties = () => useStored('kv-island-student-overview-position-explain', '')
