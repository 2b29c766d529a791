/*
 * Tests the question pool, the judging and the life of a work from its paper to its points. The
 * clock is frozen and the stores are reset before each test, so time passes only where a test
 * moves it.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { moveClock, SECOND } from '../../frame/clock'
import { reset } from '../../frame/store'
import {
  account,
  allQuestions,
  answerHistory,
  judgeAnswer,
  partsOf,
  pickQuestions,
  pointsOf,
  works,
} from '..'

const questions = pickQuestions({ subjects: ['fire'] })
const ofType = (type: string) => questions.find(({ Question }) => Question.BaseType === type)!

// Time stands still, however busy the machine is.
beforeEach(() => {
  // Fakes only `Date`; real timers go on running.
  vi.useFakeTimers({ toFake: ['Date'] })
  reset()
})
afterEach(() => void vi.useRealTimers())

it('has a pool whose every solution fits its question', () => {
  // Combos are replaced by their sub-questions, since a combo itself is never judged right.
  const parts = allQuestions.flatMap(partsOf)
  expect(new Set(parts.map(({ id }) => id)).size).toBe(parts.length)
  for (const part of parts)
    expect(judgeAnswer(part, part.solution.Answer).AnswerState).toMatch(/Right|OnJudge/)
})

// The score of 2 is half of 4, for one right blank of two; the empty first part keeps the second
// in place.
it.each([
  ['MultipleChoose', 'C;A;B', 'Right', 4],
  ['MultipleChoose', 'A;B', 'Wrong', 0],
  ['FillInTheBlanks', ' 预防;防消', 'Right', 4],
  ['FillInTheBlanks', ';防消', 'Wrong', 2],
  ['Essay', '先拔保险销', 'OnJudge', 0],
  ['Essay', ' ', 'NoAnswer', 0],
])('judges a %s answered "%s"', (type, answer, AnswerState, Score) => {
  expect(judgeAnswer(ofType(type), answer)).toEqual({ AnswerState, Score })
})

it('keeps solutions back until the submission, which counts once', () => {
  const user = account('newcomer')
  const [single, combo] = [ofType('SingleChoose'), ofType('Combo')]
  const spec = {
    module: 'Test',
    projectId: 'p',
    title: '',
    questions: [single, combo],
    earns: { task: 'Test' },
  }
  const work = works.create(user, spec)
  // Looks through the whole text, so a solution nested in a sub-question would be found too.
  expect(JSON.stringify(work.paper())).not.toContain('RightAnswer')
  expect(() => work.result()).toThrow()
  expect(() => works.ownedBy(account('learner'), work.id)).toThrow()

  work.save([{ QuestionRecordId: single.id, Answer: 'D' }])
  // Adds to the answer saved before, which still counts.
  work.submit([{ QuestionRecordId: combo.children[0]!.id, Answer: 'B' }])
  const late = [{ QuestionRecordId: single.id, Answer: single.solution.Answer }]
  expect(() => work.submit(late)).toThrow('已交卷')
  expect(() => work.save(late)).toThrow('已交卷')
  expect(work.judgeResult()).toEqual({ State: 'Wait' })
  // A work is complete two seconds after its submission.
  moveClock(2 * SECOND)
  // The single choice is wrong, the first sub-question right and the second unanswered, so one
  // point is earned.
  expect(work.judgeResult().StateNumber).toEqual({ Right: 1, Wrong: 1, NoAnswer: 1 })
  expect(pointsOf(user, { task: 'Test' })).toBe(1)
  expect(answerHistory(user, { module: 'Test' }).get(single.id)).toMatchObject({ answered: 1, wrong: 1 })
})
