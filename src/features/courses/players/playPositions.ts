import type { StudyWare } from '@/api/courses'
import { getValue, storeValue } from '@/core'

// Stored under this spelling since the first release.
const KEY = 'kv-courseware-play-kye'

const read = () => getValue<Record<string, { value?: number } | undefined>>(KEY)

/** By a file's id the second or the page reached; by a project's key the chapter last started. */
export function getCoursewarePlayValue(key: string): number | undefined {
  const value = read()?.[key]?.value
  return typeof value === 'number' ? value : undefined
}

export function setCoursewarePlayValue(key: string, value: number): void {
  storeValue(KEY, { ...read(), [key]: { value } })
}

/** What was not credited is played again, so that the video's end still completes the chapter. */
export function rewindVideo({ ResType, Fid }: StudyWare, seconds: number): void {
  if (ResType === 6 || ResType === 7)
    setCoursewarePlayValue(Fid, Math.max(0, (getCoursewarePlayValue(Fid) ?? 0) - seconds))
}
