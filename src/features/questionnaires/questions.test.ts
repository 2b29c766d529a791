/*
 * Checks the rules for shares, numbering and answerability, each on plain objects cast to the
 * question type.
 */
import { expect, test } from 'vitest'
import type { SurveyQuestion } from '@/api/questionnaires'
import { canBeAnswered, numbered, voteShare } from './questions'

// A share of 0 or 100 carries no decimals, and zero people give 0 instead of a division by zero.
test.each([
  [2, 3, '66.67'],
  [1, 2, '50.00'],
  [3, 3, '100'],
  [0, 3, '0'],
  [1, 0, '0'],
])('%i votes of %i are %s per cent', (votes, people, share) => {
  expect(voteShare(votes, people)).toBe(share)
})

// Numbers are given before the filter runs, so dropping the second question leaves 1 and 3.
test('a question of an unknown kind is left out, and the others keep their numbers', () => {
  const questions = ['Radio', 'Matrix', 'Score'].map((BaseTx) => ({ BaseTx }) as SurveyQuestion)
  expect(numbered(questions).map(({ number }) => number)).toEqual([1, 3])
})

test.each([
  [{ BaseTx: 'Radio', Subject_Options: null }, false],
  [{ BaseTx: 'Checkbox', Subject_Options: [{}] }, true],
  [{ BaseTx: 'Score', ScoreOption: [{ Score: null }] }, false],
  [{ BaseTx: 'Question' }, true],
])('%o can be answered: %j', (question, possible) => {
  expect(canBeAnswered(question as unknown as SurveyQuestion)).toBe(possible)
})
