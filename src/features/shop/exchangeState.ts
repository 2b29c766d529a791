import { GradeType, type PrizeGoods } from '@/api/shop'

export type ExchangeState = 'exchanged' | 'noExchange' | 'exchangeAgain' | 'exchangeImmediately'

export const isPrizeGrade = (gradeType: number = GradeType.Prize) => Number(gradeType) === GradeType.Prize

/** What a good's card says; nothing when the server withholds it for reasons of its own. */
export function exchangeState(good: PrizeGoods, prize: boolean, points?: number): ExchangeState | undefined {
  const count = Number(good.ExchangeCount)
  if (count >= Number(good.LimitPerUser)) return 'exchanged'
  if (!prize && points !== undefined && Number(points) < Number(good.GoodsIntegral)) return 'noExchange'
  if (good.CanExchange) return count ? 'exchangeAgain' : 'exchangeImmediately'
}
