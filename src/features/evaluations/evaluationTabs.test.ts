/*
 * Checks the sorting of evaluations into tabs, with noon on the 5th as the present.
 */
import { expect, test } from 'vitest'
import { recordsOfTab, TABS } from './evaluationTabs'

const at = (day: number) => `2025-03-0${day}T12:00:00`
const record = (Name: string, begin: number, end: number, WriteResult = false, AssessId = Name) => ({
  AssessId,
  AssessmentId: 'form',
  Name,
  BeginTime: at(begin),
  EndTime: at(end),
  WriteResult,
})

/**
 * The borders are covered: 'Just over' ends exactly now and is past due, 'Not begun' begins
 * exactly now and is in no tab. 'Early' is completed although its time is still to come.
 */
const records = [
  record('Soon', 1, 6),
  record('Later', 2, 9),
  record('Twin', 2, 8, false, 'Later'),
  record('Not begun', 5, 9),
  record('Just over', 1, 5),
  record('Early', 7, 8, true),
  record('Written', 1, 9, true),
]

// An id shared by 'Later' and 'Twin' yields only the first, and the search respects case, so
// 'soon' finds nothing.
test.each([
  [{}, ['Later,Twin,Soon', 'Early,Written', 'Just over']],
  [{ direction: 'ASC' as const }, ['Soon,Twin,Later', 'Written,Early', 'Just over']],
  [{ id: 'Later' }, ['Later', '', '']],
  [{ searchText: 'soon' }, ['', '', '']],
  [{ searchText: 'n' }, ['Twin,Soon', 'Written', '']],
])('the tabs under %j', (view, names) => {
  const shown = TABS.map((tab) =>
    recordsOfTab(tab, records, { direction: 'DESC', now: Date.parse(at(5)), ...view }),
  )
  expect(shown.map((rows) => rows.map(({ Name }) => Name).join())).toEqual(names)
})
