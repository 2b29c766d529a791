/*
 * Gives the points ranking and the learning time ranking one common shape, so that a caller can
 * pick an entry of RANK_TYPES and treat both alike. Each entry turns the chosen scope into a
 * query, fetches the list and the learner's own place, and formats the figures. The gap to the
 * place above needs an extra request for learning time, since it is worked out here.
 */
import type { MyRankingInfo, RankingEntry } from '@/api/points'
import type { ListResult, PageInfo } from '@/api/records'
import { MISSING, t, serverNow } from '@/core'
import { getCurrentPeriod, getMyRanking, pointsText } from '@/features/points'
import { rankingQuery, type RankingScope } from './rankingQuery'
import { getLearnTimeRanking, getMyLearnTimeRanking, getPointsRanking } from './requests'

export type RankTypeId = 'integral' | 'hour'

export interface RankType {
  list(scope: RankingScope, page: PageInfo): Promise<ListResult<RankingEntry>>
  mine(scope: RankingScope): Promise<MyRankingInfo | null>
  figures(
    entry: Partial<RankingEntry>,
    mine: boolean,
  ): { score: string | number; unit: string; note?: string }
  /** Which texts surround the gap to the place above. */
  gapUnit: 'integral' | 'minute'
}

/**
 * An absent time counts as zero: 90 seconds give "1.50", undefined gives "0.00".
 */
const minutes = (seconds = 0) => (seconds / 60).toFixed(2)

/**
 * A page of one entry holds exactly one place. The index counts from zero, so place 5 is page 4.
 */
const onlyPlace = (place: number): PageInfo => ({
  CurrentPageIndex: place - 1,
  IsPage: true,
  PageSize: 1,
  SortType1: 'desc',
  sortField1: 'StudyTime',
})

async function pointsQuery(scope: RankingScope) {
  const period = await getCurrentPeriod()
  // The period id goes along for a yearly ranking only; month and week are told by the dates in
  // the query.
  return { ...rankingQuery(scope, serverNow()), PeriodId: scope.timeType === 'year' ? period?.Id : undefined }
}

export const RANK_TYPES: Record<RankTypeId, RankType> = {
  integral: {
    // Only this request takes the company as a number.
    list: async (scope, page) =>
      getPointsRanking(
        { ...(await pointsQuery(scope)), Company: scope.companyId && Number(scope.companyId) },
        page,
      ),
    mine: async (scope) => getMyRanking(await pointsQuery(scope)),
    // The learner's own zero is shown as missing, while anyone else's stays a zero. Quality is a
    // fraction: 0.256 becomes "25.60%".
    figures: ({ Integral, QualityValue }, mine) => ({
      score: Integral || !mine ? pointsText(Integral ?? 0) : MISSING,
      unit: t('pages.rank.content.item.integral'),
      note: `${((QualityValue ?? 0) * 100).toFixed(2)}%${t('pages.rank.content.item.quality')}`,
    }),
    gapUnit: 'integral',
  },
  hour: {
    list: (scope, page) => getLearnTimeRanking(rankingQuery(scope, serverNow()), page),
    async mine(scope) {
      const query = rankingQuery(scope, serverNow())
      const mine = await getMyLearnTimeRanking(query, onlyPlace(1))
      // Written as a negation so that an absent rank number ends here too, as does the first
      // place, which has nobody above it.
      if (!mine || !(mine.RankNumber > 1)) return mine
      // A failed lookup costs only the gap; the learner's own ranking is still returned.
      const reply = await getLearnTimeRanking(query, onlyPlace(mine.RankNumber - 1)).catch(() => undefined)
      const above = reply?.List?.[0]
      // With 5400 seconds above and 3600 of one's own, the gap is "30.00" minutes. It is undefined
      // when no entry above was found.
      return { ...mine, IntegralDisparity: above && minutes((above.StudyTime ?? 0) - (mine.StudyTime ?? 0)) }
    },
    figures: ({ StudyTime }) => ({ score: minutes(StudyTime), unit: t('pages.rank.content.item.minute') }),
    gapUnit: 'minute',
  },
}
