/*
 * Pins down the date arithmetic of the ranking query and the three ways in which a company chain
 * ends.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { companyChain } from './companyChain'
import { rankingQuery } from './rankingQuery'

// February has no 31st, so a month back from 31 March lands on the 28th; a week back is plainly
// seven days.
test.each([
  ['month', false, '2025-03-31'],
  ['month', true, '2025-02-28'],
  ['week', true, '2025-03-24'],
] as const)('on 31 March, the %s (last: %s) is asked for by %s', (timeType, last, date) => {
  const query = rankingQuery({ timeType, last, companyId: null }, '2025-03-31T12:00:00')
  expect(query).toMatchObject({ DateType: timeType, Year: null, Date: dayjs(`${date} 12:00`).toISOString() })
})

test.each([
  ['three companies at most', {}, [3, 4, 5]],
  ["up to the customer's top", { top: 4 }, [4, 5]],
  ['up to a failed lookup', { broken: 4 }, [5]],
])('the chain holds %s', async (_, { top, broken }: { top?: number; broken?: number }, ids) => {
  // Each company's parent is the id below its own, so a chain from 5 climbs to 4 and 3, and is
  // expected highest first.
  const chain = await companyChain(5, async (id) => {
    if (id === broken) throw new Error('offline')
    return { CompanyId: id, CompanyName: '', ParentId: id - 1, CustomerEnd: Number(id === top) }
  })
  expect(chain.map((company) => company.CompanyId)).toEqual(ids)
})
