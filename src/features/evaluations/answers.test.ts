import { expect, test } from 'vitest'
import { AnswerType } from '@/api/evaluations'
import { isAnswered } from './answers'

test.each([
  [AnswerType.onlyInput, 0, ' ', true],
  [AnswerType.onlyInput, 5, null, false],
  [AnswerType.onlyScore, 1, '', true],
  [AnswerType.onlyScore, 0, 'good', false],
  [AnswerType.both, 5, '', false],
  [AnswerType.both, null, 'good', false],
  [AnswerType.both, 5, 'good', true],
  [4, 5, 'good', false],
])('type %i with the score %j and the text %j is answered: %j', (type, AnswerScore, Answer, answered) => {
  expect(isAnswered({ QuestionName: '', Score: 5, AnswerType: type, AnswerScore, Answer })).toBe(answered)
})
