/*
 * Checks how drafts become the list of answers that is sent. The list is rebuilt step by step, as
 * when a learner fills in a survey, and then compared as a whole.
 */
import { expect, test } from 'vitest'
import type { SurveyAnswer, SurveyQuestion } from '@/api/questionnaires'
import { choose, emptyDraft, withAnswer, type Draft } from './answerList'

/**
 * The kind doubles as the id, so two questions of one kind are the same question.
 */
const question = (BaseTx: SurveyQuestion['BaseTx'], more = {}): SurveyQuestion => ({
  SubjectId: BaseTx,
  SurveyId: 's',
  Title: '',
  BaseTx,
  Score: 2,
  ...more,
})

/**
 * Every step starts from an empty draft and not from the one before, so a step must name all that
 * it holds.
 */
const answer = (...steps: [SurveyQuestion, Partial<Draft>][]) =>
  steps.reduce<SurveyAnswer[]>(
    (list, [asked, draft]) => withAnswer(list, asked, { ...emptyDraft(), ...draft }),
    [],
  )

test('each kind sends its own fields', () => {
  // The note on the unchosen option b is dropped. Ticks keep the order in which they were made,
  // and a score of 0 is an answer, not a gap.
  const answers = answer(
    [question('Radio'), { chosen: ['a'], notes: { b: 'kept, not sent' } }],
    [question('Checkbox', { text: 't' }), { chosen: ['b', 'a'], notes: { a: 'why' } }],
    [question('Question'), { text: ' ' }],
    [question('Score'), { score: 0 }],
  )
  const ticked = [
    { AnswerId: 'b', AnswerContent: '' },
    { AnswerId: 'a', AnswerContent: 'why' },
  ]
  expect(answers).toEqual([
    { AnswerOption: [{ AnswerId: 'a', AnswerContent: '' }], SurveyId: 's', PScore: 2, SubjectId: 'Radio' },
    { AnswerOption: ticked, SurveyId: 's', PScore: 2, SubjectId: 'Checkbox', Content: 't' },
    { AnswerOption: [], SurveyId: 's', PScore: 2, SubjectId: 'Question', Content: ' ' },
    { AnswerOption: [], SurveyId: 's', PScore: 0, SubjectId: 'Score', Content: '' },
  ])
})

test('a changed answer keeps its place, and an emptied one loses it', () => {
  const [single, multi, text] = [question('Radio'), question('Checkbox'), question('Question')]
  // The empty text adds nothing, then Checkbox, Radio and Question enter in turn. Choosing a again
  // unticks it, which removes Checkbox; with b it returns at the end. The last step replaces the
  // Radio option in place.
  const answers = answer(
    [text, { text: '' }],
    [multi, { chosen: ['a'] }],
    [single, { chosen: ['a'] }],
    [text, { text: 'x' }],
    [multi, { chosen: choose(multi, ['a'], 'a') }],
    [multi, { chosen: ['b'] }],
    [single, { chosen: choose(single, ['a'], 'b') }],
  )
  expect(answers.map(({ SubjectId }) => SubjectId)).toEqual(['Radio', 'Question', 'Checkbox'])
  expect(answers[0]?.AnswerOption).toEqual([{ AnswerId: 'b', AnswerContent: '' }])
})
