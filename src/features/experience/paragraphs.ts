/*
 * Reads stored contents for display, where repeated numbers, numbers out of range and unreadable
 * picture lists leave items out instead of failing.
 */
import type { ExperienceContent } from '@/api/experience'

/** Each position shows the first paragraph that claims it. */
export const paragraphsToShow = (contents: ExperienceContent[]) =>
  contents.flatMap((_, position) => contents.find(({ OrderIndex }) => OrderIndex === position) ?? [])

export function picturesOf({ Picture }: ExperienceContent): string[] {
  try {
    const ids: unknown = JSON.parse(Picture ?? '')
    return Array.isArray(ids) ? ids.filter((id) => typeof id === 'string') : []
  } catch {
    return []
  }
}
