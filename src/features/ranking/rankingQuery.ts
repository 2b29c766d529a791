import dayjs, { type ConfigType } from 'dayjs'
import type { RankingQuery } from '@/api/points'

export type TimeType = 'year' | 'month' | 'week'

/** All that the user has chosen of a ranking's extent. */
export interface RankingScope {
  timeType: TimeType
  /** The month or week before the current one. */
  last: boolean
  companyId: string | null
}

export function rankingQuery({ timeType, last, companyId }: RankingScope, now: ConfigType): RankingQuery {
  const time = dayjs(now)
  const dates =
    timeType === 'year'
      ? { DateType: null, Year: time.year(), Date: null }
      : { DateType: timeType, Year: null, Date: time.subtract(last ? 1 : 0, timeType).toISOString() }
  return { ReRanking: 1, SearchText: '', Company: companyId, ...dates }
}
