/*
 * Checks how a certificate record becomes a form and when that form counts as complete, above all
 * with missing, blank and malformed values.
 */
import { expect, test } from 'vitest'
import { customFieldsOf, endsBeforeStart, fileIdsOf, formOf, isComplete } from './certificateForm'

const filled = {
  JobCertificateCode: 'T1',
  JobCertificateTypeId: 'type',
  JobCertificateProjectId: 'project',
  IssuingAuthorityName: '应急管理局',
  StarTime: '2025-03-02T08:00:00',
}

test('empty and broken texts of a record count as nothing', () => {
  expect(['', null, 'a,,b,'].map(fileIdsOf)).toEqual([[], [], ['a', 'b']])
  for (const text of [null, '', 'null', '{"a":']) {
    expect(formOf({ ExData: text }).ExData).toEqual({})
    expect(customFieldsOf(text)).toEqual([])
  }
})

test.each([
  [{ ExData: '{"score":0}' }, true],
  [{ ExData: '{"note":"x"}' }, false],
  [{ ExData: '{"score":1}', JobCertificateCode: ' ' }, false],
  [{ ExData: '{"score":1}', StarTime: '' }, false],
])('a form with %o is complete: %s', (change, complete) => {
  // A score of 0 satisfies the required field, while `note` may stay empty because of `IsNull`.
  const fields = [
    { ShowName: '成绩', DataKey: 'score', DataType: 'int' },
    { ShowName: '备注', DataKey: 'note', DataType: 'string', IsNull: true },
  ]
  expect(isComplete(formOf({ ...filled, ...change }), fields)).toBe(complete)
})

test('the validity may end on its first day, or never', () => {
  // The start is 08:00 on March 2, yet an end at midnight of that day passes, because the form
  // keeps days without times.
  const ends = ['2025-03-01', '2025-03-02T00:00:00', null]
  expect(ends.map((EndTime) => endsBeforeStart(formOf({ ...filled, EndTime })))).toEqual([true, false, false])
})
