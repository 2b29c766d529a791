/*
 * Turns the answer records of a learner into what a calendar cell shows. A day is matched to its
 * record by calendar day, the record's state is translated into a look, and the marks give icon
 * and text for the looks that have them.
 */
import type { Dayjs } from 'dayjs'
import { DayState, type DayAnswerInfo } from '@/api/daily-answer'
import { dayjs, mondayOf } from '@/core'

export const DAY_MARKS = {
  passed: { icon: '/static/practice/icon_hege.svg', text: 'pages.practice.index.components.explain.pass' },
  failed: {
    icon: '/static/practice/icon_buhege.svg',
    text: 'pages.practice.index.components.explain.unpass',
  },
  missed: {
    icon: '/static/practice/icon_weicanjia.svg',
    text: 'pages.practice.index.components.explain.notJoin',
  },
} as const

/**
 * 'rewarded' and 'later' have no entry in `DAY_MARKS`, so a look must be narrowed before it is
 * used as a key there.
 */
type DayLook = keyof typeof DAY_MARKS | 'rewarded' | 'later'

const LOOKS: Record<number, DayLook | undefined> = {
  [DayState.NotAnswered]: 'missed',
  [DayState.Passed]: 'passed',
  [DayState.Rewarded]: 'rewarded',
  [DayState.Failed]: 'failed',
}

/**
 * The time of day is ignored, and of several records on one day the first in the list wins.
 */
export const recordOn = (day: Dayjs, records: DayAnswerInfo[]) =>
  records.find(({ AnswerDate }) => day.isSame(AnswerDate, 'day'))

/** How the calendar draws a day. An unknown state has no look; without the records, no day counts as missed. */
export function describeDay(day: Dayjs, records: DayAnswerInfo[] | undefined, now: Dayjs) {
  // No records yet gives 'later' for each day, whereas an empty list makes past days and today
  // 'missed'. A day after `now` is 'later' even if it has a record.
  const record = recordOn(day, records ?? [])
  return {
    look: !records || day.isAfter(now, 'day') ? 'later' : LOOKS[record?.State ?? DayState.NotAnswered],
    amount: record?.Amount ?? 0,
    today: day.isSame(now, 'day'),
    inMissedWeek: !!records?.some(
      ({ WeeklyNotParticipating, AnswerDate }) =>
        WeeklyNotParticipating && mondayOf(dayjs(AnswerDate)).isSame(mondayOf(day)),
    ),
  }
}
