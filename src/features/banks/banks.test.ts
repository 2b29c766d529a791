/*
 * Tests the rules behind the bank pages without a server: counting, price lines, practice amounts
 * and list reading. The list tests run against a small fake fetch that cuts an array into pages
 * and records its calls.
 */
import { expect, test, vi } from 'vitest'
import type { QuestionBankEntry, QuestionStatistic } from '@/api/banks'
import type { GoodsInfo } from '@/api/purchase'
import type { PageInfo } from '@/api/records'
import { refreshEntry, searchAllPages } from './bankList'
import { countQuestions } from './counts'
import { amountsOf, isInRange } from './practiceChoices'
import { mustBuy, priceLineOf } from './sale'

test('what waits for its judging counts as wrong, and what needs no answer only as done', () => {
  // Of these 30 questions, Wrong and OnJudge make 1 + 5 = 6 wrong. All but the 20 unanswered are
  // done, and 10 of 30 rounds to 33 per cent.
  const numbers = { NoAnswer: 20, Right: 3, NoNeed: 1, Wrong: 1, OnJudge: 5 }
  const statistics = Object.entries(numbers).map(
    ([LastState, Number]) => ({ QuestionType: 1, LastState, Number }) as QuestionStatistic,
  )
  expect(countQuestions(statistics)).toEqual({ total: 30, wrong: 6, progress: 33 })
  expect(countQuestions([])).toEqual({ total: 0, wrong: 0, progress: 0 })
})

// The price line and the need to buy are decided apart: an expired purchase at price 0 reads as
// free and must still be bought.
test.each([
  ['NoBought', 0, 30, 0, 'free', false],
  ['PurchaseExpired', 0, 30, 0, 'free', true],
  ['NoBought', 9.9, -1, 0, 'price', true],
  ['PurchaseExpired', 9.9, 30, 0, 'price', true],
  ['Bought', 9.9, -1, 0, 'validForever', false],
  ['Bought', 9.9, 30, 12, 'daysLeft', false],
  ['Bought', 9.9, 30, 0, undefined, false],
] as const)(
  '%s at %d for %d days, %d left: shows %s',
  (State, Price, EffectiveTime, RemainTime, line, buy) => {
    const goods: GoodsInfo = { GoodsId: 'g', EnablePayment: true, State, Price, EffectiveTime, RemainTime }
    expect([priceLineOf(goods), mustBuy(goods)]).toEqual([line, buy])
  },
)

// A round amount is offered only below the total. For 10 that leaves out 10 itself, which "all"
// already covers, while 101 gets all four.
test.each([
  [0, []],
  [1, ['all']],
  [10, ['user', 'all']],
  [11, ['user', 10, 'all']],
  [101, ['user', 10, 30, 50, 100, 'all']],
])('%d matching questions offer %j', (total, amounts) => {
  expect(amountsOf(total)).toEqual(amounts)
})

test('a typed number is whole and within the total', () => {
  // `Number('1e1')` is 10 and would be within range; it is the digits-only pattern that turns it
  // down, as it does 2.5.
  expect(['1', '12', '', '0', '13', '2.5', '1e1', '五'].filter((text) => isInRange(text, 12))).toEqual([
    '1',
    '12',
  ])
})

const twentyBanks = () =>
  Array.from(
    { length: 20 },
    (_, index) =>
      ({ QuestionBank: { QuestionBankId: `${index}`, Name: `Bank ${index}` } }) as QuestionBankEntry,
  )

const serving = (all: QuestionBankEntry[]) =>
  vi.fn(async ({ CurrentPageIndex: index = 0 }: PageInfo) => ({
    List: all.slice(index * 9, index * 9 + 9),
    TotalCount: all.length,
  }))

test('a search finds a bank on the last page', async () => {
  const fetch = serving(twentyBanks())
  const { List } = await searchAllPages(fetch, {}, '9')
  expect(List.map((entry) => entry.QuestionBank.Name)).toEqual(['Bank 9', 'Bank 19'])
  expect(fetch).toHaveBeenCalledTimes(3)
})

test('one entry is refreshed from its own page, and stays as it is when it has moved away', async () => {
  const shown = twentyBanks()
  const changed = twentyBanks().map((entry) => ({ ...entry, HasCollection: true }))
  await refreshEntry(shown, '9', serving(changed))
  // Reversed, bank 0 sits at index 19 on page 2, while its shown index 0 leads to page 0. It is
  // not found there and stays unchanged.
  await refreshEntry(shown, '0', serving(changed.toReversed()))
  expect(shown.filter((entry) => entry.HasCollection)).toEqual([changed[9]])
})
