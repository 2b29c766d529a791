/*
 * Checks how the scores of a judged paper are brought onto its exam's scale, sub-questions
 * included.
 */
import { expect, test } from 'vitest'
import type { QuestionRecord } from '@/api/answering'
import { rescaleScores } from './rescaleScores'

/**
 * Children make the question a combo.
 */
const question = (QuestionScore: number, Score: number, ...Children: QuestionRecord[]): QuestionRecord => ({
  QuestionBasicInfo: { QuestionRecordId: '', QuestionId: 0, QuestionType: 1, QuestionScore },
  Question: { Title: '', BaseType: Children.length ? 'Combo' : 'Essay' },
  AnswerState: { AnswerState: 'Right', Score },
  Children,
})

const plain = { MaxScore: 100, IsLoop: false, FirstRate: 0.5 }
/**
 * The marks add up to 40, so full marks of 100 give the factor 2.5. The combo then counts 50, and
 * its sub-questions, which add up to 10, are raised by 5 to fill it. The deduction of -1 stays in
 * every row.
 */
const paper = [question(10, 4), question(10, -1), question(20, 0, question(5, 5), question(5, 0))]

test.each([
  [
    'to the full marks',
    plain,
    [question(25, 10), question(25, -1), question(50, 0, question(25, 25), question(25, 0))],
  ],
  [
    'sub-questions even when the paper adds up',
    { MaxScore: 40, IsLoop: true, FirstRate: 0 },
    [question(10, 4), question(10, -1), question(20, 0, question(10, 10), question(10, 0))],
  ],
  [
    'a loop exam by its factor',
    { ...plain, IsLoop: true },
    [question(5, 2), question(5, -1), question(10, 0, question(2.5, 2.5), question(2.5, 0))],
  ],
])('rescales %s', (_, scale, expected) => {
  expect(rescaleScores(paper, scale)).toEqual(expected)
})

test('a paper stays as it is where it has no marks, or its exam tells none', () => {
  // With a total of 0 the factor is 1, which avoids a division by zero.
  expect(rescaleScores([question(0, 0)], plain)).toEqual([question(0, 0)])
  expect(rescaleScores(paper, { ...plain, MaxScore: null as never })).toEqual(paper)
})
