/*
 * Checks how a question list is prepared, answered, marked and parsed, on small questions built by
 * aQuestion. Lists come from prepareQuestionList, and answers go in through setQuestionUserAnswer,
 * which changes the prepared list itself. The outcome is then read back with collectUserAnswers or
 * the look functions. Ids are single letters, so an expected order can be written as a short
 * string.
 */
import { describe, expect, it } from 'vitest'
import type { UserAnswer } from '@/api/answering'
import {
  collectUserAnswers,
  countUnanswered,
  isAnsweredRight,
  joinBlanks,
  setQuestionUserAnswer,
  toggleLetter,
} from './answers'
import { aQuestion } from './fixtures'
import { bubbleLook, countJudged, optionMark, showsSolution } from './looks'
import { parseMarkup } from './markup'
import { idOf, prepareQuestionList, remapAnswer } from './questionList'

/**
 * The sub-questions are out of order on purpose: only top-level questions get sorted, so z stays
 * before y.
 */
const combo = aQuestion('c', { BaseType: 'Combo', Options: '', Children: [aQuestion('z'), aQuestion('y')] })

describe('the prepared list', () => {
  it('follows the type order, sorts within a type and keeps sub-questions behind their parent', () => {
    const received = [
      aQuestion('e', { type: 2 }),
      aQuestion('d'),
      combo,
      aQuestion('x', { type: '3', Title: '选（）或()' }),
    ]
    // A deep copy, since a shallow one would miss a change inside a question or its sub-questions.
    const before = structuredClone(received)
    // Type 9 has no questions and leaves no gap in the numbers; type 2 is not named, so e comes
    // last. In the strings below, z21 is question z, number 2, sub-question 1.
    const list = prepareQuestionList(received, { typeArray: [3, 9, 1] })

    expect(list.map((q) => [idOf(q), q.QuestionNumber, q.SubQuestionNumber].join(''))).toEqual([
      'x1',
      'c2',
      'z21',
      'y22',
      'd3',
      'e4',
    ])
    expect(list[0]!.Question.Title).toBe('选（ ）或( )')
    expect(list[1]!.Question.Options).toEqual([])
    // Parent and flat list share one object, so an answer set through the list also shows in the
    // parent's Children.
    expect(list[1]!.Children[0]).toBe(list[2])
    setQuestionUserAnswer(list, 'z', { Answer: 'A' })
    expect(received).toEqual(before)
  })

  it.each([
    ['abcd', 'cdab'],
    ['abcdef', 'dfbeca'],
  ])('shuffles %s to %s with the seed 8f3c', (ids, shuffled) => {
    const received = [...ids].map((id) => aQuestion(id))
    const list = prepareQuestionList(received, { randomQuestion: true, randomSeed: '8f-3c' })
    expect(list.map(idOf).join('')).toBe(shuffled)
  })

  it('shuffles options on screen only, and never those of a judgment', () => {
    const list = prepareQuestionList(
      [aQuestion('a', { RightAnswer: { Answer: 'D;C' } }), aQuestion('b', { BaseType: 'Judgment' })],
      { randomOption: true, randomSeed: '8f3c' },
    )
    const [choice, judgment] = list.map((q) => q.Question.Options)
    // Each string is shown letter, stored letter, text: stored C now stands at A. It is the same
    // order as abcd to cdab above.
    expect(choice!.map((o) => o.show + o.value + o.text)).toEqual(['ACc', 'BDd', 'CAa', 'DBb'])
    expect(judgment!.map((o) => o.value).join('')).toBe('ABCD')

    // The right answer D;C was sorted to C;D on preparation, so it matches the stored letters
    // given here.
    setQuestionUserAnswer(list, 'a', { Answer: 'C;D' })
    expect(isAnsweredRight(list[0]!)).toBe(true)
    expect(remapAnswer('C;D', choice!, 'show')).toBe('A;B')
  })
})

describe('answers', () => {
  // A semicolon separates the blanks, so one typed by the learner becomes full-width. All blanks
  // empty give an empty answer, not ";;". Done needs text in each blank, and a single space
  // counts.
  it.each([
    [['iron', '', 'oxygen'], 'iron;;oxygen', false],
    [['', 'x', ''], ';x;', false],
    [['', '', ''], '', false],
    [['a;b', '', 'c'], 'a；b;;c', false],
    [['a', ' ', 'c'], 'a; ;c', true],
  ])('encodes the blanks %j as "%s"', (texts, Answer, Done) => {
    const list = prepareQuestionList([
      aQuestion('f', { BaseType: 'FillInTheBlanks', Title: '___、___和___' }),
    ])
    setQuestionUserAnswer(list, 'f', { Answer: joinBlanks(texts) })
    expect(collectUserAnswers(list)).toEqual([{ QuestionRecordId: 'f', Answer, Done }])
  })

  it('keeps chosen letters sorted', () => {
    expect([toggleLetter('C', 'A'), toggleLetter('A;C', 'A'), toggleLetter('C', 'C')]).toEqual([
      'A;C',
      'C',
      '',
    ])
  })

  it('names the question in a mark without an answer, and keeps the mark when it is answered', () => {
    const list = prepareQuestionList([aQuestion('a')])
    setQuestionUserAnswer(list, 'a', { IsMark: 1 })
    // An id that is not in the list is ignored and adds nothing to what is collected.
    setQuestionUserAnswer(list, 'unknown', { Answer: 'A' })
    expect(collectUserAnswers(list)).toEqual([{ QuestionRecordId: 'a', IsMark: 1, Done: false }])
    expect(countUnanswered(list)).toBe(1)
    setQuestionUserAnswer(list, 'a', { Answer: 'B' })
    expect(collectUserAnswers(list)).toEqual([{ QuestionRecordId: 'a', IsMark: 1, Answer: 'B', Done: true }])
  })

  it('sends an earlier answer back under the id of its question', () => {
    // It has no QuestionRecordId: prepareQuestionList fills it in from the question.
    const UserAnswer = { Answer: 'A' } as UserAnswer
    expect(collectUserAnswers(prepareQuestionList([aQuestion('a', { UserAnswer })]))).toEqual([
      { QuestionRecordId: 'a', Answer: 'A' },
    ])
  })

  it('derives the look of a combo from its sub-questions and sends nothing for it', () => {
    const list = prepareQuestionList([combo])
    // Two, not three: the combo itself is not counted.
    expect(countUnanswered(list)).toBe(2)
    for (const id of ['z', 'y']) setQuestionUserAnswer(list, id, { Answer: 'A' })
    expect(bubbleLook(list[0]!, true)).toBe('answered')
    expect(collectUserAnswers(list).map((answer) => answer.QuestionRecordId)).toEqual(['z', 'y'])
    setQuestionUserAnswer(list, 'y', { Answer: '' })
    expect(bubbleLook(list[0]!, true)).toBe('unanswered')
  })
})

describe('looks', () => {
  const judged = { AnswerState: 'Wrong' } as const

  // The marks are for A, B and C, where A is chosen, B is right and C is neither. Doing hides even
  // a known judgment, Practice waits for one, and Custom marks the options without showing the
  // solution.
  it.each([
    ['Doing', judged, 'selected,,', false],
    ['Practice', null, 'selected,,', false],
    ['Practice', judged, 'error,right,', true],
    ['Show', null, 'error,right,', true],
    ['View', null, 'selected,right,', true],
    ['Custom', judged, 'error,right,', false],
  ] as const)('marks options in %s with the state %j', (mode, AnswerState, marks, solution) => {
    const question = prepareQuestionList([aQuestion('a', { RightAnswer: { Answer: 'B' }, AnswerState })])[0]!
    expect([...'ABC'].map((letter) => optionMark(mode, question, 'A', letter)).join()).toBe(marks)
    expect(showsSolution(mode, question)).toBe(solution)
  })

  it('leaves a combo out of the result counts', () => {
    // Parent and sub-question are both judged wrong, yet the count must be 1.
    const Children = [aQuestion('z', { AnswerState: judged })]
    const list = prepareQuestionList([{ ...combo, AnswerState: judged, Children }])
    expect(countJudged(list, 'Wrong')).toBe(1)
    expect(list.map((question) => bubbleLook(question, false))).toEqual(['combo', 'wrong'])
  })
})

// Splitting leaves an empty text where a marker begins or ends the string, and none may appear
// here. In the last row "[!]" is empty, "<b>" is no known tag and "[!open" is never closed, so it
// all stays one text.
it.each([
  ['H<sub>2</sub>O m<sup>3</sup>', 'text:H sub:2 text:O m sup:3'],
  ['看[!f1|图一]和[!f2]', 'text:看 image:f1 text:和 image:f2'],
  ['[$x^2]等于', 'formula:x^2 text:等于'],
  ['[!] <b>x</b> [!open', 'text:[!] <b>x</b> [!open'],
])('reads the markup of %s', (text, expected) => {
  const pieces = parseMarkup(text).map((piece) => `${piece.kind}:${piece.text}`)
  expect(pieces.join(' ')).toBe(expected)
})
