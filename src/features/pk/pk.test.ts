/*
 * Checks the helpers that work out what the pages show: the right to join, rates and stars, equal
 * answers, record spans and the order of milestones. They get the present moment as an argument
 * where they need it, so no clock is faked. The expected reasons are translated text, so a change
 * of wording breaks them.
 */
import { expect, it } from 'vitest'
import type { PkPeriod } from '@/api/pk'
import { isSameChoice, rateText, starsFor } from './figures'
import { newestFirst, recordSpan } from './history/history'
import { checkJoin } from './home/joinCheck'

/**
 * Without a zone this is local time, which is what checkJoin reads through getHours.
 */
const at = (time: string) => new Date(`2025-03-10T${time}`)
const period = (fields: Partial<PkPeriod>) =>
  ({ TimesLimit: 0, StartTime: 0, EndTime: 86400, ...fields }) as PkPeriod
const daytime = { StartTime: 8 * 3600, EndTime: 22 * 3600 }

// Five battles are already played: a limit of 6 leaves 1, and a limit of 3 leaves 0, not -2. Both
// ends of the opening hours still count as open.
it.each([
  [{}, '23:59:59', true, []],
  [{ TimesLimit: 6, StartTime: 1800 }, '12:00:00', true, ['今日剩余：1次', '00:30-24:00']],
  [{ TimesLimit: 3 }, '12:00:00', false, ['今日剩余：0次']],
  [daytime, '07:59:59', false, ['08:00-22:00']],
  [daytime, '08:00:00', true, ['08:00-22:00']],
  [daytime, '22:00:00', true, ['08:00-22:00']],
  [daytime, '22:00:01', false, ['08:00-22:00']],
])('checks a sixth battle under %o at %s', (fields, time, canJoin, reasons) => {
  expect(checkJoin(period(fields), 5, at(time))).toEqual({
    canJoin,
    reasons: ['匹配在线同学', ...reasons],
  })
})

it('gives stars by the whole part of the rounded rate', () => {
  // 99.99 keeps five stars, while 99.996 is shown as 100.00 and earns the sixth.
  const rates = [59.99, 60.99, 61, 70.5, 71, 81, 91, 99.99, 99.996]
  expect(rates.map((rate) => starsFor(rateText(rate, 100)))).toEqual([0, 1, 2, 2, 3, 4, 5, 5, 6])
  expect(rateText(0, 0)).toBe('0.00')
})

it('compares choices as sets', () => {
  expect(['C;A', 'A;C', 'A', ''].map((answer) => isSameChoice(answer, 'A;C'))).toEqual([
    true,
    true,
    false,
    false,
  ])
})

// In the last row the start lies after now, so the span ends where it begins instead of running
// backwards.
it.each([
  ['2025-03-01', '2025-03-01', '2025-03-01T00:00', '2025-03-01T23:59:59.999'],
  [undefined, undefined, '1970-02-01T00:00', '2025-03-10T12:00'],
  ['2025-04-01', undefined, '2025-04-01T00:00', '2025-04-01T00:00'],
])('spans the records from %s to %s', (first, last, start, end) => {
  expect(recordSpan(at('12:00'), first, last)).toEqual({
    Start: new Date(start).toISOString(),
    End: new Date(end).toISOString(),
  })
})

it('orders milestones by their periods, an unknown one last', () => {
  // 'lost' has no period, so its start falls back to 1970.
  const records = ['lost', 'january', 'april'].map((PeriodId) => ({
    PeriodId,
    PeriodName: '',
    Combat: 0,
    Count: 0,
    WinCount: 0,
  }))
  const periods = [
    { PeriodId: 'january', DateStart: '2025-01-01T00:00:00' },
    { PeriodId: 'april', DateStart: '2025-04-01T00:00:00' },
  ]
  expect(newestFirst(records, periods).map(({ PeriodId }) => PeriodId)).toEqual(['april', 'january', 'lost'])
})
