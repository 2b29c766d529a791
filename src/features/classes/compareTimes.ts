/*
 * Compares two times for a sort in either direction; a missing one counts as the start of 1970.
 */
import type { SortType } from '@/api/records'
import { dayjs } from '@/core'

export function compareTimes(
  a: string | null | undefined,
  b: string | null | undefined,
  direction: SortType,
) {
  const order = dayjs(a ?? 0).diff(b ?? 0)
  return direction === 'ASC' ? order : -order
}
