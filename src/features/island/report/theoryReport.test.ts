/*
 * Runs whole reports through `theoryReport` on one small template and a handful of users, then
 * checks the grading texts on their own. `reportOf` builds the same input each time and lets a
 * test replace top-level fields, so the expected numbers all go back to the cells and links below.
 */
import { expect, it } from 'vitest'
import type { TemplateCell, UserTheoryReport } from '@/api/island'
import { comparison, gradeOf, suggestion } from './summary'
import { theoryReport } from './theoryReport'

/**
 * One string serves as cell id, text id and name, so a link's `KnowledgeId` can name a cell
 * directly.
 */
const cell = (CellId: string, ParentId: string | null, CellIndex = 0): TemplateCell => ({
  CellId,
  ParentId,
  CellIndex,
  TextId: CellId,
  TextContent: CellId,
})

// Key node A holds k1 and k2; B, listed first but ordered second, holds k3 and the unlinked k4.
const Cells = [
  cell('k1', 'a'),
  cell('B', 'chapter', 2),
  cell('A', 'chapter', 1),
  cell('chapter', null),
  cell('a', 'A'),
  cell('b', 'B'),
  cell('k2', 'a'),
  cell('k3', 'b'),
  cell('k4', 'b'),
]

/** User 4 has trained but no longer holds the position; user 5 holds it but has not trained. */
const reportOf = (UserId: number, changes: UserTheoryReport = {}) =>
  theoryReport({
    Template: { Cells },
    CurrentUser: { UserId },
    PositionUsers: [1, 2, 3, 5].map((id) => ({ UserId: id })),
    TrainedUsers: [1, 2, 3, 4],
    KnowledgeCourses: [
      { KnowledgeId: 'k1', CourseId: 'twice' },
      { KnowledgeId: 'k2', CourseId: 'twice' },
      { KnowledgeId: 'k3', CourseId: 'once' },
    ],
    KnowledgeQuestions: [{ KnowledgeId: 'k2', QuestionId: 7 }],
    CourseTrainResults: [
      { CourseId: 'twice', PassUsers: [1, 2, 4] },
      { CourseId: 'once', PassUsers: [2, 5] },
      { CourseId: 'unlinked', PassUsers: [1] },
    ],
    QuestionTrainResults: [{ QuestionId: 7, CorrectUsers: [2] }],
    ...changes,
  })

// Course "twice" hangs on k1 and k2 and so counts twice: user 1 passes 2 of 3 links. k2 still
// lacks its question and k3 its course, but k4 has no links and counts as passed, which makes 2 of
// 4.
it('counts links, and knowledge whose links are all passed', () => {
  const { rates, knowledgeAverage, radars } = reportOf(1)
  expect(rates).toMatchObject({
    course: { passed: 2, total: 3 },
    question: { passed: 0, total: 1 },
    knowledge: { passed: 2, total: 4, value: 50 },
  })
  // The three trained users have passed 2, 4 and 1 of the 4 knowledge points.
  expect(knowledgeAverage).toBeCloseTo(58.333)
  // Under A the trained users 1, 2 and 3 pass 2, 2 and 0 of 2 links each, so the average is 4 of
  // 6.
  expect(radars.course).toEqual([
    { name: 'A', user: 100, average: 200 / 3 },
    { name: 'B', user: 0, average: 100 / 3 },
  ])
  // No question hangs under B, and an empty total reads as 0 on a radar.
  expect(radars.question[1]).toEqual({ name: 'B', user: 0, average: 0 })
})

// Users 1 and 3 both have no question passed. The course order, 3 before 1 before 2, decides the
// tie: the next above user 3 is user 1, a gap of 0, and the next above user 1 is user 2, a gap of
// 1.
it.each([
  ['is tied, but ranked above the other by the courses', 1, { course: 1, question: 1, knowledge: 2 }],
  ['is tied, and ranked below the other', 3, { course: 2, question: 0, knowledge: 1 }],
  ['leads', 2, { course: 0, question: 0, knowledge: 0 }],
  ['has not trained', 5, undefined],
])('tells the gaps of a user who %s', (_, user, gaps) => {
  expect(reportOf(user).gaps).toEqual(gaps)
})

// User 5 passes k3 through course "once" and k4 for want of links, hence 2.
it('rates a user who has not trained, but leaves them out of the average', () => {
  const { rates, knowledgeAverage } = reportOf(5)
  expect([rates.knowledge.passed, knowledgeAverage]).toEqual([2, reportOf(1).knowledgeAverage])
})

// Only the number 7 has passers, so k2 with the text "7" stays unmet. "gone" is met and counts in
// the totals, yet appears on neither radar axis.
it('tells a text id from a number, and counts unknown knowledge under no key node', () => {
  const { rates, radars } = reportOf(2, {
    KnowledgeQuestions: [
      { KnowledgeId: 'k2', QuestionId: '7' },
      { KnowledgeId: 'gone', QuestionId: 7 },
    ],
  })
  expect(rates).toMatchObject({ question: { passed: 1, total: 2 }, knowledge: { passed: 4, total: 5 } })
  expect(radars.knowledge.map(({ user }) => user)).toEqual([50, 100])
})

// Without cells the whole report is dropped and both sides are 0. Without knowledge points the
// rate is 0 but the average of trained users is 100. In the last case both sides divide 1 by 3, so
// they must be exactly equal.
it.each([
  ['no cells', { Template: null }, 'equal'],
  [
    'no knowledge points',
    { Template: { Cells: Cells.slice(1, 4) }, KnowledgeCourses: [], KnowledgeQuestions: [] },
    'under',
  ],
  ['nobody trained', { TrainedUsers: null }, 'above'],
  ['one trained user at a third', { TrainedUsers: [1], Template: { Cells: Cells.slice(0, -1) } }, 'equal'],
])('compares with the average given %s', (_, changes, expected) => {
  const { rates, knowledgeAverage } = reportOf(1, changes)
  expect(comparison(rates.knowledge.value, knowledgeAverage)).toBe(expected)
})

it('grades at 60, 90 and 100, and names the weakest key nodes', () => {
  expect([59.99, 60, 90, 100].map(gradeOf)).toEqual(['bujige', 'jige', 'youxiu', 'wanmei'])

  // B and D tie at 20, and the stable sort keeps B first, so D is cut off after C and B.
  const axes = [80, 20, 0, 20].map((user, index) => ({ name: 'ABCD'[index]!, user, average: 0 }))
  expect(suggestion(30, axes)).toContain('你在「C」、「B」方面')
  expect(suggestion(30, axes.slice(0, 1))).toContain('你在「A」方面')
  expect(suggestion(100, axes)).not.toContain('「')
  expect(suggestion(0, [])).toBe('')
})
