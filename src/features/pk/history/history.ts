import type { PkPeriodItem, PkPeriodRecord, PkRecordQuery } from '@/api/pk'
import { dayjs } from '@/core'

const EARLIEST = '1970-02-01'

/** From the start of the first day to the end of the last, or else to now. */
export function recordSpan(now: Date, first = EARLIEST, last?: string): PkRecordQuery['PKTime'] {
  const start = dayjs(first)
  const openEnd = start.isAfter(now) ? start : now
  return { Start: start.toISOString(), End: (last ? dayjs(last).endOf('day') : openEnd).toISOString() }
}

/** A record whose period is unknown goes last. */
export function newestFirst(records: PkPeriodRecord[], periods: PkPeriodItem[]) {
  const startOf = ({ PeriodId }: PkPeriodRecord) =>
    dayjs(periods.find((period) => period.PeriodId === PeriodId)?.DateStart ?? 0).valueOf()
  return [...records].sort((a, b) => startOf(b) - startOf(a))
}
