/*
 * Checks in one table which evaluation questions must be answered and which count as answered.
 */
import { expect, test } from 'vitest'
import { AnswerType } from '@/api/evaluations'
import { isAnswered, isRequired } from './answers'

// A score of 0 is no answer, yet a single space is a text. With no points to give, `both` needs
// only its text and `onlyScore` is not required, like the unknown type 4.
test.each([
  [AnswerType.onlyInput, 0, 0, ' ', true],
  [AnswerType.onlyInput, 5, 5, null, false],
  [AnswerType.onlyScore, 5, 1, '', true],
  [AnswerType.onlyScore, 5, 0, 'good', false],
  [AnswerType.both, 5, 5, '', false],
  [AnswerType.both, 5, null, 'good', false],
  [AnswerType.both, 5, 5, 'good', true],
  [AnswerType.both, 0, null, 'good', true],
  [AnswerType.onlyScore, 0, 0, '', 'not required'],
  [4, 5, 0, '', 'not required'],
])(
  'type %i of %i points with the score %j and the text %j is answered: %j',
  (type, Score, AnswerScore, Answer, answered) => {
    const question = { QuestionName: '', Score, AnswerType: type, AnswerScore, Answer }
    expect(isRequired(question) ? isAnswered(question) : 'not required').toBe(answered)
  },
)
