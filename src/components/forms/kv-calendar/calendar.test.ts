/*
 * Tests the month grid on its own, then the mounted calendar: the month it opens on and the events
 * it emits. The clock is fixed at the end of March 2024, since the opening month is reckoned from
 * today.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { dayjs } from '@/core'
import { monthCells } from './calendar'
import KvCalendar from './KvCalendar.vue'

beforeEach(() => void vi.setSystemTime('2024-03-31T10:00'))
afterEach(() => void vi.useRealTimers())

it.each([
  ['2024-01', 'Monday to Wednesday', [7, 31, 5]],
  ['2024-09', 'Sunday to Monday', [6, 30, 0]],
  ['2024-03', 'Friday to Sunday', [4, 31, 1]],
])('%s runs from %s', (month, _, counts) => {
  // A month that begins on a Monday still gets a full week before it, hence the 7 for January.
  const cells = monthCells(dayjs(month))
  expect(['up', 'current', 'down'].map((type) => cells.filter((cell) => cell.type === type).length)).toEqual(
    counts,
  )
  expect(dayjs(cells[0]!.Data).day()).toBe(1)
})

// May 2027 gives `monthsBack` -36 + 2 - 4 = -38, a future month that is shown only with
// `nextFlag`.
it.each<[{ defaultDate: string | string[]; nextFlag?: boolean }, string]>([
  [{ defaultDate: '2023-10-15' }, '2023年10月'],
  [{ defaultDate: ['2024-02-01', '2024-03-02'] }, '2024年02月'],
  [{ defaultDate: [] }, '2024年03月'],
  [{ defaultDate: 'soon' }, '2024年03月'],
  [{ defaultDate: '2027-05-01' }, '2024年03月'],
  [{ defaultDate: '2027-05-01', nextFlag: true }, '2027年05月'],
])('with %j it opens on %s', (props, title) => {
  expect(mount(KvCalendar, { props }).get('.title').text()).toBe(title)
})

it('orders a range, begins anew at the third tap, and stays on its page when the owner echoes', async () => {
  const calendar = mount(KvCalendar, { props: { mode: 'range', defaultDate: [] } })
  const tap = (date: string) => calendar.get(`[aria-label="${date}"]`).trigger('click')
  await tap('2024-03-10')
  // The March page begins on Monday 26 February, so this day can be tapped without turning the
  // page.
  await tap('2024-02-27')
  await calendar.setProps({ defaultDate: ['2024-02-27', '2024-03-10'] })
  await tap('2024-03-20')
  expect(calendar.emitted('change')).toEqual([
    [['2024-03-10']],
    [['2024-02-27', '2024-03-10']],
    [['2024-03-20']],
  ])
  expect(calendar.emitted('changeMonth')).toBeUndefined()
})
