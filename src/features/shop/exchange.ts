import type { PrizeGoods } from '@/api/shop'
import { useSubmit } from '@/components'
import { t } from '@/core'
import { emitEvent, onEvent, showToast } from '@/platform'
import { addExchangeRecord, exchangePrize, getGoodsList } from './requests'

/** What the goods page leaves for the exchange page. A reload forgets it. */
export const handOver: { good?: PrizeGoods } = {}
onEvent('loginEnd', () => delete handOver.good)

interface Terms {
  prize: boolean
  winnerId?: string
  addressId?: string
}

/** Buys a good with points, or records it as a winner's choice. */
export function useExchange(terms: () => Terms, leave?: () => unknown) {
  function tell({ GoodsId }: PrizeGoods) {
    emitEvent('goodExchanged', GoodsId)
    return true
  }

  async function exchange(good: PrizeGoods) {
    const { prize, winnerId, addressId: AddressId } = terms()
    const { GoodsId, GradeId, GoodsName } = good
    if (!prize) return !!(await exchangePrize({ GoodsId, AddressId })) && tell(good)
    if (!winnerId) return showToast(t('pages.integralShop.award.award.dataFailed'))
    await addExchangeRecord({ GoodsId, GradeId, WinnerId: winnerId, GoodsName, AddressId })
    return tell(good)
  }

  async function hasOneMore(good: PrizeGoods) {
    const now = (await getGoodsList(good.GradeId)).List.find(({ GoodsId }) => GoodsId === good.GoodsId)
    return Number(now?.ExchangeCount) > Number(good.ExchangeCount) && tell(good)
  }

  return useSubmit(exchange, {
    ask: hasOneMore,
    failure: t('pages.integralShop.award.award.redeemFailed'),
    leave,
    subject: 'exchange',
  })
}
