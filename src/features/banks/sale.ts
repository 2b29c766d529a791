import { PERMANENT, type GoodsInfo } from '@/api/purchase'

export const mustBuy = ({ State, Price }: GoodsInfo) =>
  State === 'PurchaseExpired' || (State === 'NoBought' && Price !== 0)

/** What the price line of a bank that is sold tells. */
export function priceLineOf({ State, Price, EffectiveTime, RemainTime }: GoodsInfo) {
  if (Price === 0) return 'free'
  if (State !== 'Bought') return 'price'
  if (EffectiveTime === PERMANENT) return 'validForever'
  return RemainTime > 0 ? 'daysLeft' : undefined
}
