/*
 * Checks which state a good gets from its price, its exchange count and the points at hand,
 * including which rule wins when several apply.
 */
import { expect, test } from 'vitest'
import type { PrizeGoods } from '@/api/shop'
import { exchangeState } from './exchangeState'

const GOOD = { GoodsIntegral: 50, ExchangeCount: 0, LimitPerUser: 3, CanExchange: true } as PrizeGoods

// A good at its limit is 'exchanged' even when it is also too dear, and a prize ignores the price.
test.each([
  [{}, false, 'exchangeImmediately'],
  [{ GoodsIntegral: 80 }, false, 'noExchange'],
  [{ GoodsIntegral: 80 }, true, 'exchangeImmediately'],
  [{ ExchangeCount: 2 }, false, 'exchangeAgain'],
  [{ ExchangeCount: 3, GoodsIntegral: 80 }, false, 'exchanged'],
  [{ CanExchange: false }, false, undefined],
])('with 50 points, %o (prize: %s) is %s', (fields, prize, state) => {
  expect(exchangeState({ ...GOOD, ...fields }, prize, 50)).toBe(state)
})

test('without known points no good is beyond them', () => {
  expect(exchangeState({ ...GOOD, GoodsIntegral: 80 }, false)).toBe('exchangeImmediately')
})
