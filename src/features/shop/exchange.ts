import type { PrizeGoods } from '@/api/shop'
import { refuse, useSubmit } from '@/components'
import { t } from '@/core'
import { emitEvent, onEvent } from '@/platform'
import { addExchangeRecord, exchangePrize, getGoodsList } from './requests'

/** What the goods page leaves for the exchange page. A reload forgets it. */
export const handOver: { good?: PrizeGoods } = {}
onEvent('loginEnd', () => delete handOver.good)

interface Terms {
  prize: boolean
  winnerId?: string
  addressId?: string
}

/** Buys a good with points, or records it as a winner's choice. `leave` closes a page that is there for that alone. */
export function useExchange(terms: () => Terms, leave?: () => unknown) {
  async function exchange(good: PrizeGoods) {
    const { prize, winnerId, addressId: AddressId } = terms()
    const { GoodsId, GradeId, GoodsName } = good
    if (!prize) return !!(await exchangePrize({ GoodsId, AddressId }))
    if (!winnerId) {
      void leave?.()
      return refuse(t('pages.integralShop.award.award.dataFailed'))
    }
    await addExchangeRecord({ GoodsId, GradeId, WinnerId: winnerId, GoodsName, AddressId })
    return true
  }

  async function hasOneMore(_: unknown, good: PrizeGoods) {
    const now = (await getGoodsList(good.GradeId)).List.find(({ GoodsId }) => GoodsId === good.GoodsId)
    return Number(now?.ExchangeCount) > Number(good.ExchangeCount)
  }

  return useSubmit(exchange, {
    costly: true,
    find: hasOneMore,
    done(_, good) {
      // The next exchange is measured by it, perhaps before the list has come anew.
      good.ExchangeCount = Number(good.ExchangeCount) + 1
      emitEvent('goodExchanged', good.GoodsId)
    },
    failure: t('pages.integralShop.award.award.redeemFailed'),
    next: leave,
    subject: ({ GoodsId }) => `exchange ${GoodsId}`,
  })
}
