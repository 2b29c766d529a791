/*
 * Answers the rankings by points and by study time, both built by ranking with a different figure
 * to sort by. A user's own place is looked up in the full ranking and not in a page of it, and is
 * null for a user who isn't in it.
 */
import { pointsRankingApi } from '../../src/api/points'
import { learnTimeRankingApi } from '../../src/api/ranking'
import { listOf, now, serve } from '../frame'
import { ranking } from './standings'

serve(pointsRankingApi.GetPeriodList, () => {
  const thisYear = new Date(now()).getFullYear()
  return {
    List: [thisYear - 1, thisYear].map((year) => ({
      Id: String(year),
      Name: `${year}年度`,
      BeginTime: `${year}-01-01T00:00:00`,
      EndTime: `${year}-12-31T23:59:59`,
      Current: year === thisYear,
    })),
  }
})

serve(pointsRankingApi.GetRanking, ({ data, page }) => listOf(ranking('Integral', data), page))

serve(pointsRankingApi.GetMyRanking, ({ user, data }) => {
  const entries = ranking('Integral', data)
  const mine = entries.find(({ UserId }) => UserId === user.UserId)
  if (!mine) return null
  // Ranks start at 1 and places at 0, so the entry above rank 3 is at place 1. For rank 1 the
  // place is -1, which gives undefined and leaves the gap undefined too.
  const above = entries[mine.RankNumber - 2]
  return { ...mine, IntegralDisparity: above && Number((above.Integral - mine.Integral).toFixed(2)) }
})

serve(learnTimeRankingApi.GetRanking, ({ data, page }) => listOf(ranking('StudyTime', data), page))

serve(
  learnTimeRankingApi.GetMyRanking,
  ({ user, data }) => ranking('StudyTime', data).find(({ UserId }) => UserId === user.UserId) ?? null,
)
