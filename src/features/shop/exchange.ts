import type { PrizeGoods } from '@/api/shop'
import { t } from '@/core'
import { onEvent, showToast } from '@/platform'
import { addExchangeRecord, exchangePrize } from './requests'

/** What the goods page leaves for the exchange page. A reload forgets it. */
export const handOver: { good?: PrizeGoods } = {}
onEvent('loginEnd', () => delete handOver.good)

interface Terms {
  prize: boolean
  winnerId?: string
  addressId?: string
}

/** Buys a good with points, or records it as a winner's choice. It tells the user of a failure itself. */
export async function exchangeGoods(good: PrizeGoods, { prize, winnerId, addressId: AddressId }: Terms) {
  const { GoodsId, GradeId, GoodsName } = good
  try {
    if (!prize) return (await exchangePrize({ GoodsId, AddressId })) ? 'done' : 'failed'
    if (!winnerId) {
      showToast(t('pages.integralShop.award.award.dataFailed'))
      return 'no-win'
    }
    await addExchangeRecord({ GoodsId, GradeId, WinnerId: winnerId, GoodsName, AddressId })
    return 'done'
  } catch {
    showToast(t('pages.integralShop.award.award.redeemFailed'))
    return 'failed'
  }
}
