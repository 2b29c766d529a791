/*
 * Checks the rate of a study period and the timeline made from its two lists of records.
 */
import { expect, test } from 'vitest'
import { periodRate, timelineOf } from './periods'

const period = { Id: '', PeriodIndex: 0, StudyTime: 0, TotalQuestionCount: 0, CorrectQuestionCount: 0 }
const at = (hour: string) => `2025-03-01T${hour}:00:00`

// The colour follows the rounded figure: 59999 of 100000 is 59.999%, shows as 60.00% and is
// therefore orange, while 59.99% stays red. No questions at all count as 100%.
test.each([
  [0, 0, '100%', 'green'],
  [8, 8, '100.00%', 'green'],
  [5999, 10000, '59.99%', 'red'],
  [59999, 100000, '60.00%', 'orange'],
])('%i right of %i is %s in %s', (CorrectQuestionCount, TotalQuestionCount, text, tone) => {
  expect(periodRate({ ...period, CorrectQuestionCount, TotalQuestionCount })).toEqual({ text, tone })
})

test('study and practice are one timeline, each entry titled by the first rule that holds', () => {
  // The hours are out of order on purpose. The promised record also has a study time, and the
  // first one a time of 0, so the order of the title rules matters.
  const entries = timelineOf({
    ...period,
    StudyRecords: [
      { BeginTime: at('09'), WareName: '甲', StudyTime: 0 },
      { BeginTime: at('11'), StudyTime: 60, IsPromised: true },
      { BeginTime: at('07'), EndTime: at('08'), StudyTime: null, ImportResult: 0 },
    ],
    PracticeRecords: [
      { BeginTime: at('10'), WareName: '乙', TotalQuestionCount: 8, CorrectQuestionCount: 7 },
    ],
  })
  expect(entries.map(({ title, rate }) => [title, rate?.text])).toEqual([
    ['完成培训承诺', undefined],
    ['参与【乙】课后答题', '87.50%'],
    ['学习【甲】0.00分钟', undefined],
    ['培训课时 60.00分钟', undefined],
  ])
})
