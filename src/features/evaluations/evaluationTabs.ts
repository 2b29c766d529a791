/*
 * Selects and orders the evaluations for one tab. Records are narrowed by name and id, then kept
 * if their state at `now` belongs to the tab, and finally sorted by time.
 */
import type { EvaluationRecord } from '@/api/evaluations'
import type { SortType } from '@/api/records'
import { dayjs } from '@/core'

export const TABS = ['underway', 'completed', 'pastdue'] as const
export type EvaluationTab = (typeof TABS)[number]

interface View {
  searchText?: string
  /** Only the first record with this `AssessId`. */
  id?: string
  direction: SortType
  now: number
}

/** None for an evaluation that has not begun. A missing time sets no limit. */
function tabOf(
  { WriteResult, BeginTime, EndTime }: EvaluationRecord,
  now: number,
): EvaluationTab | undefined {
  // A written result outweighs both times, so it is completed even after its end.
  if (WriteResult) return 'completed'
  // An end equal to `now` is already past due.
  if (EndTime && !dayjs(EndTime).isAfter(now)) return 'pastdue'
  return !BeginTime || dayjs(BeginTime).isBefore(now) ? 'underway' : undefined
}

export function recordsOfTab(tab: EvaluationTab, records: EvaluationRecord[], view: View) {
  const { searchText, id, direction, now } = view
  const hits = records.filter(({ Name }) => !searchText || Name?.includes(searchText))
  // The first match is taken before the tabs are told apart, so if it belongs to another tab, this
  // one stays empty.
  const asked = id ? hits.filter(({ AssessId }) => AssessId === id).slice(0, 1) : hits
  // Completed ones are ordered by their beginning, the others by their end. An absent time counts
  // as 0 and comes first in ascending order.
  const timeOf = (record: EvaluationRecord) =>
    +dayjs((tab === 'completed' ? record.BeginTime : record.EndTime) ?? 0)
  return asked
    .filter((record) => tabOf(record, now) === tab)
    .sort((a, b) => (timeOf(a) - timeOf(b)) * (direction === 'ASC' ? 1 : -1))
}
