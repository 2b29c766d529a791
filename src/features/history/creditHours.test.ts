/*
 * Tests the choice of month, the yearly sums with their conversion, and the monthly differences.
 * The last two work on one shared reply, whose earlier half lacks tag B and the external hours.
 */
import { expect, it } from 'vitest'
import { archiveQuery, creditHours, studyHourDetail } from './creditHours'

/**
 * Months count from 0 in Date, so 5 is June and the first row expects Month 6.
 */
const june = new Date(2025, 5, 10)
const tag = (TagName: string, hours: Record<string, number>) => ({
  TagName,
  List: Object.entries(hours).map(([ProjType, Hours]) => ({ ProjType, Hours })),
})
const reply = {
  ThisData: {
    TrainingHours: 10,
    ExternalSystemHours: 4,
    StudyHours: 3.5,
    Study: [tag('A', { Course: 1, Question: 2 }), tag('B', { Course: 0.5 })],
  },
  LastData: { TrainingHours: 7, StudyHours: 1.25, Study: [tag('A', { Course: 1.25 })] },
}

it.each([
  [2025, undefined, { Month: 6, IsSum: true }],
  [2024, undefined, { Month: 12, IsSum: true }],
  [2025, 9, { Month: 9, IsSum: false }],
])('asks for year %s, month %s', (Year, month, expected) => {
  expect(archiveQuery(Year, month, june)).toEqual({ Year, ...expected })
})

it('adds up a year and converts it by the rules that apply', () => {
  // LastData is ignored for a whole year, so training is 10 - 4 = 6.
  const year = creditHours(reply, archiveQuery(2025, undefined))
  expect(year).toMatchObject({ training: 6, remote: 4, study: 3.5, tags: [{ Total: 3 }, { Total: 0.5 }] })
  const rules = [
    { ResourceType: 1, Modules: ['Class'], CalculateValue: 60 },
    { ResourceType: 1, Modules: ['Course'], CalculateValue: 45 },
    { ResourceType: 2, CalculatePattern: 0, CalculateValue: 30 },
  ]
  // Courses add up to 1 + 0.5 = 1.5 hours, and 1.5 × 45 gives 67.50. The 'Class' rule is passed
  // over, and a CalculatePattern of 0 converts nothing.
  expect(studyHourDetail(year.total, rules)).toEqual({ course: '67.50', question: '0', simExercise: '0' })
  expect(studyHourDetail(undefined, rules).course).toBe('0')
})

it('shows nothing for a month that the server has no record of', () => {
  expect(creditHours({ ThisData: null }, archiveQuery(2025, 3))).toMatchObject({ study: 0, tags: [] })
})

it('takes a month as the difference from the month before, never below zero', () => {
  // Training rose by 3 but external hours by 4, so it stops at 0. Tag B has no earlier record and
  // keeps its full 0.5.
  expect(creditHours(reply, archiveQuery(2025, 3))).toMatchObject({
    training: 0,
    remote: 4,
    study: 2.25,
    tags: [
      { Course: 0, Question: 2, Total: 1.75 },
      { Course: 0.5, Total: 0.5 },
    ],
    total: { Course: 0.25, Total: 2.25 },
  })
})
